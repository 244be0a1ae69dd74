#pragma once

namespace quenbrook {

// What a panel beside the board takes from the screen's edges, in stage units.
struct PanelMargins {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
};

}

#pragma once

namespace quenbrook {

// Blurs the screen below the windows: one picture of it, which stands still.
struct ScreenBlur {
    // A new picture each time.
    static void show();
    static void hide();
};

}

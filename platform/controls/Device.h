#pragma once

namespace quenbrook {

// By the screen's diagonal or as the launch settings say; false before there is a native stage.
bool isPhone();

}

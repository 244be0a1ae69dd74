#pragma once

#include <string>

namespace quenbrook {

// Saves what the window shows as build/scenes/NAME.png, for people to look at. The run needs a window:
// `facts.isHeadless = false`.
void saveScreenshot(const std::string& name);

}

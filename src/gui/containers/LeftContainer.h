#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

// Keeps its place between the screen and the HUD, and holds nothing.
class LeftContainer : public Sprite {};

}

#pragma once

#include "platform/base/Geometry.h"

#include <string>

namespace quenbrook {

class EffectsContent;

// Shoots an effect, drawn to the right from its own place, from one point of the layer to another.
void playBeam(EffectsContent& effects, const std::string& anim, Point from, Point to);

}

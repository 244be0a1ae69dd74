#pragma once

#include "platform/display/TextField.h"

#include <string>
#include <vector>

namespace quenbrook {

// What somebody who looks at the screen sees and reaches.

// Not hidden, and nothing around it.
bool isShown(const DisplayObject& object);
// The topmost field below the object that shows this text, or none.
TextField* findText(DisplayObject& object, const std::string& text);
// The texts on screen that don't show all of their letters.
std::vector<std::string> cutTexts(const DisplayObject& object);
// Whether a touch of `hit` goes to the object, or to the button that it is a part of.
bool reaches(const DisplayObject* hit, const DisplayObject& object);
// The names from the screen down to it.
std::string describe(const DisplayObject* object);

}

#pragma once

#include "gui/components/ShadeWindow.h"

namespace quenbrook {

class UserMap;

// A beginner taps a place that no main quest names: here, or there?
class StrayfenWindow : public ShadeWindow {
public:
    static void of(UserMap& questMap, UserMap& tappedMap);
};

}

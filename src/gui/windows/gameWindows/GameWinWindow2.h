#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class GameStats;
class UserMap;
class Value;

class GameWinWindow2 : public CommonWindow {
public:
    static void of(UserMap& userMap, GameStats& stats, const Value& dataFromServer, Callback<> playCallback);
};

}

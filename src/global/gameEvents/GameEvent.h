#pragma once

#include "platform/base/Event.h"

namespace quenbrook {

// A switch of screens or another step of the game, sent on `Game` by `GameEventController`.
class GameEvent : public Event {
public:
    using Event::Event;
};

struct GameEventTypes {
    static constexpr auto TO_AREA = "GameEvent.TO_AREA";
    static constexpr auto TO_PVP_AREA = "GameEvent.TO_PVP_AREA";
    static constexpr auto TO_GAME = "GameEvent.TO_GAME";
    static constexpr auto UPDATE_FRIENDS_PANEL = "GameEvent.UPDATE_FRIENDS_PANEL";
    static constexpr auto ON_BOOST_USED = "GameEvent.ON_BOOST_USED"; // BoostUse
    static constexpr auto UPDATE_OFFERS = "GameEvent.UPDATE_OFFERS";
    static constexpr auto UPDATE_REQUESTS = "GameEvent.UPDATE_REQUESTS";
};

}

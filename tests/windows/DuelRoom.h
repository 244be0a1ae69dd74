#pragma once

#include "global/Settings.h"
#include "gui/containers/MainContainer.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/kit/WindowTest.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

struct Screen {
    const char* name;
    int width;
    int height;
};

// The player is "7", in the second league on step 4, in a room of fifteen.
class DuelRoom : public WindowTest {
protected:
    explicit DuelRoom(const Screen& screen = {"phone", 1600, 720}) : WindowTest(screen.width, screen.height)
    {
        Social::setAdapter(make<AbstractAdapter>("msrv", Value::record({{"uid", "7"}})));
        Value league = Value::record({{"id", 2}, {"st", 4}, {"tm", NOW + 600}});
        for (int step = 1; step <= 7; ++step)
            league.set("rwrd:" + std::to_string(step), "1:" + std::to_string(step * 20) + "|101:1");
        league.set("room_data", room({3, 1, 8, 5, 6, 7, 4, 2, 9, 10, 11, 12, 13, 14, 15}));
        patch({{"level", 20}, {"league", league}});
    }

    static Value room(const std::vector<int>& order)
    {
        static const char* const names[] = {"Ada", "Björn", "Clementine", "Dmitri", "Eloise"};
        Value room = Value::record({{"tm", NOW + 4000}});
        std::string uids;
        for (int uid : order) {
            const std::string id = std::to_string(uid);
            uids += (uids.empty() ? "" : ",") + id;
            room.set("fn:" + id, names[uid % 5]);
            room.set("ln:" + id, uid % 2 ? "Oak" : "Rosenthalerova");
            room.set("avt:" + id, Settings::getAvaUrl(uid));
            room.set("sc:" + id, 40 - static_cast<int>(uids.size()));
        }
        room.set("order", uids);
        return room;
    }
    static UserPVPData& pvp() { return *Game::getUser()->getPVP(); }
};

}

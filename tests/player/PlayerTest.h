#pragma once

#include "core/buildSettings/BuildType.h"
#include "staticData/items/Items.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/GameTest.h"
#include "userData/UserData.h"

namespace quenbrook {

// The player's state as replies change it. What it sends goes to a server that only says yes.
class PlayerTest : public GameTest {
protected:
    static constexpr int NOW = 1'000'000;

    explicit PlayerTest(int buildType = BuildType::MOBILE_LOCAL);

    static void load(std::initializer_list<ValueEntry> user)
    {
        Game::initUser(Value::record({{"tm", NOW}, {"user", Value::record(user)}}));
    }
    static UserData& player() { return *Game::getUser(); }
    static const Items& items() { return *Game::getStaticData()->getItems(); }
    static void reply(std::initializer_list<ValueEntry> entries)
    {
        player().changeUserDataFromServer(Value::record(entries));
    }
    static void patch(std::initializer_list<ValueEntry> user) { reply({{"user", Value::record(user)}}); }

    // By item id, with an id that no item has.
    using Counts = std::initializer_list<std::pair<const Item*, int>>;
    static Value bag(Counts counts);
    static void own(const Item* item, int count) { patch({{"items", bag({{item, count}})}}); }
    static int count(const Item* item);

    // The variables of each request with this action, those of its address first.
    std::vector<std::string> sent(const std::string& action) const;
    // How the server answers an action from now on.
    void answer(const std::string& action, const Value& reply);

    FakeTransport* server;
};

}

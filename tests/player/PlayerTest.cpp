/*
 * Starts a game whose requests end in a fake transport, and gives tests the means to change the
 * player and read what was sent. The constructor sets the build type, starts the game, installs
 * the transport and a default answer, and then loads static data before a player of level 5.
 */
#include "tests/player/PlayerTest.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "server/content/Content.h"
#include "social/Social.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

PlayerTest::PlayerTest(int buildType)
{
    facts.actAs(buildType);
    startGame();
    server = &FakeTransport::install();
    Social::init({.domain = "http://game/",
                  .mainEntryPoint = "api.php",
                  .requestKey = "key",
                  .flashVars = Value::record({{"sn", "msrv"}, {"sn_type", "and"}})},
                 {});
    answer("", Value::record());
    // Being static, the content is read once and shared by the fixtures that follow.
    static const server::Content content(PROJECT_ROOT "/content");
    Game::initStaticData(content.staticData("en"));
    load({{"level", 5}});
}

Value PlayerTest::bag(Counts counts)
{
    Value bag = Value::record({{"987654", 3}});
    for (auto [item, number] : counts)
        bag.set(item->getId(), number);
    return bag;
}

int PlayerTest::count(const Item* item)
{
    return player().getItems()->getCount(item, true);
}

std::vector<std::string> PlayerTest::sent(const std::string& action) const
{
    std::vector<std::string> found;
    for (const FakeTransport::Sent& request : server->sent)
        if ((request.address + "&").find("action=" + action + "&") != std::string::npos)
            found.push_back(
                unescape(request.address.substr(request.address.find('?') + 1) + "&" + request.body));
    return found;
}

void PlayerTest::answer(const std::string& action, const Value& reply)
{
    server->answer("action=" + action, {.body = std::string(textOf(Amf3::encode(reply)))});
}

}

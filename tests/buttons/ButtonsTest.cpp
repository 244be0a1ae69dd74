#include "core/buildSettings/BuildType.h"
#include "server/actions/Actions.h"
#include "tests/buttons/Tables.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// What takes nothing from the player and gives him nothing, and why.
const std::map<std::string_view, const char*> FREE = {
    {"server", "tells where the game's server is"},
    {"info", "brings what the player has"},

    {"uname", "keeps who he is"},
    {"setnotif", "keeps when he may be called"},
    {"frnd", "shows other players"},
    {"flash", "keeps his settings"},
    {"infokeyprofile", "shows a code for his other device"},
    {"infobank", "shows what is sold"},
    {"online", "tells that he is there"},

    {"questinit", "offers quests"},
    {"questact", "takes a quest"},
    {"questprs", "counts what was seen of a task"},
    {"questnull", "passes over a quest that is gone"},

    {"cmmntupd", "changes the form of a guild"},
    {"cmmntinfo", "shows a guild"},
    {"cmmntlist", "searches guilds"},
    {"cmmntchat", "says something"},
    {"cmmntenter", "joins a guild"},
    {"cmmntexit", "leaves it"},
    {"cmmntsndrqst", "asks to join"},
    {"cmmntrqst", "answers who asks"},
    {"cmmntsndinvt", "invites somebody"},
    {"cmmntinvt", "answers an invitation"},
    {"cmmntrole", "gives a member another rank"},
    {"cmmntfinduid", "finds a player by his code"},
    {"cmmntgetscode", "shows the player's own code"},

    {"cmmntraceinit", "enters a race"},
    {"cmmntraceinfo", "shows who runs"},
    {"cmmnttskinit", "takes a task"},
    {"cmmnttskdel", "drops it"},
    {"cmmnttskend", "reports it; the guild gets its stars"},
    {"cmmnttskgldel", "takes a task off the board"},
    {"cmmntgenrwrd", "counts a race that is over"},

    {"joinpvproom", "enters a room of duels"},
    {"top", "shows a board"},
    {"actiontest", "starts an offer, for testers"},
};

using Buttons = Customer;

// Loading a game takes longer than pressing many buttons.
TEST_F(Buttons, OfDuelsQuestsAndLevels)
{
    // Levels come last: on the way they may end quests of the day, whose prizes come by themselves.
    pressAll({duelButtons(), questButtons(), levelButtons()});
}

TEST_F(Buttons, OfTheBankOffersAndTheShop)
{
    pressAll({bankButtons(), offerButtons(), shopButtons(), boardButtons()});
}

TEST_F(Buttons, OfGuildsAndPets)
{
    constexpr int64_t BETWEEN_RACES = 1'801'569'600;
    pressAll({guildButtons()}, BETWEEN_RACES);
}

TEST_F(Buttons, OfTheBankOnIos)
{
    facts.actAs(BuildType::MOBILE_IOS);
    pressAll({iosButtons()});
}

TEST(AllButtons, LeaveNoActionOut)
{
    std::set<std::string_view> pressed;
    const Tables tables = {bankButtons(),  boardButtons(), duelButtons(),  guildButtons(), iosButtons(),
                           levelButtons(), offerButtons(), questButtons(), raceButtons(),  shopButtons()};
    for (const std::vector<Button>& buttons : tables)
        for (const Button& button : buttons)
            pressed.insert(button.action);

    const std::vector<std::string_view> actions = server::allActions();
    for (const std::string_view action : actions) {
        EXPECT_TRUE(pressed.contains(action) || FREE.contains(action))
            << action << " needs a button in one of the tables, or the reason why it is free";
        EXPECT_FALSE(pressed.contains(action) && FREE.contains(action)) << action << " is not free";
    }
    for (const auto& [action, reason] : FREE)
        EXPECT_THAT(actions, testing::Contains(action));
}

}
}

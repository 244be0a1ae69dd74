/*
 * Presses the buttons of all the shops, prizes and quests against a server, grouped so that each
 * test loads the game for several tables at once. pressAll does the work; a test only picks the
 * tables, their order and the content they need. The last test needs no game: it compares the
 * actions the server knows with those in the tables and in FREE, so that a new action can't be
 * added without a button or a reason.
 */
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
    // The bank goes first, since its first offer needs a player who hasn't paid for anything yet,
    // and pressAll keeps the order.
    pressAll({bankButtons(), offerButtons(), shopButtons(), boardButtons()});
}

TEST_F(Buttons, OfGuildsAndPets)
{
    // In seconds since 1970. A fixed moment makes the result independent of the day on which the
    // test runs.
    constexpr int64_t BETWEEN_RACES = 1'801'569'600;
    // Guilds look for members who are as far on as their leader.
    changeContent("replies/players", [](Value players) {
        // Setting a field changes the shared record and not a copy, so the list returned below
        // carries the new levels.
        for (const Value& player : players.values())
            player.set("level", LAST_LEVEL);
        return players;
    });
    // Comes after the change of content, because it starts the server and loads the game.
    pressAll({guildButtons()}, BETWEEN_RACES);
}

TEST_F(Buttons, OfDailyQuestsHelpAndGuests)
{
    pressAll({dailyButtons(), helpButtons(), guestButtons()});
}

// Packs for single places of the game, which the bank doesn't list.
TEST_F(Buttons, OfLevelsThatSellForMoney)
{
    // Adds two packs, 55 and 56, which the two changes below refer to by id. The three have to
    // agree, or a place would ask for a pack that isn't there.
    changeContent("replies/bank", [](Value packs) {
        packs.set("55",
                  Value::record({{"id", 55}, {"tier", 1}, {"item", 124}, {"val", 1}, {"soc_val", 0.99}}));
        packs.set("56",
                  Value::record({{"id", 56}, {"tier", 1}, {"item", 111}, {"val", 4}, {"soc_val", 0.99}}));
        return packs;
    });
    changeContent("replies/map_lose", [](Value ways) {
        ways.set("lose1_item2", "bank:55");
        return ways;
    });
    changeContent("shop", [](Value offers) {
        // Only the first offer of more than one piece of this item is sold for money; the others
        // keep their price.
        for (const Value& offer : offers.values())
            if (offer["item"].toInt() == 111 && offer["cnt"].toInt() > 1) {
                offer.set("bank", "56");
                break;
            }
        return offers;
    });
    pressAll({moneyButtons()});
}

TEST_F(Buttons, OfTheBankOnIos)
{
    // Replaces the platform set by the constructor, and has to come before the game is loaded.
    facts.actAs(BuildType::MOBILE_IOS);
    pressAll({iosButtons()});
}

// Only builds the tables; the functions in them aren't run.
TEST(AllButtons, LeaveNoActionOut)
{
    std::set<std::string_view> pressed;
    const Tables tables = {bankButtons(),  boardButtons(), dailyButtons(), duelButtons(),  guestButtons(),
                           guildButtons(), helpButtons(),  iosButtons(),   moneyButtons(), levelButtons(),
                           offerButtons(), questButtons(), raceButtons(),  shopButtons()};
    for (const std::vector<Button>& buttons : tables)
        for (const Button& button : buttons)
            pressed.insert(button.action);

    const std::vector<std::string_view> actions = server::allActions();
    for (const std::string_view action : actions) {
        // Together with the next check this asks for exactly one of the two: a button or a reason.
        EXPECT_TRUE(pressed.contains(action) || FREE.contains(action))
            << action << " needs a button in one of the tables, or the reason why it is free";
        EXPECT_FALSE(pressed.contains(action) && FREE.contains(action)) << action << " is not free";
    }
    // Catches the opposite case, a reason left behind for an action that the server no longer has.
    for (const auto& [action, reason] : FREE)
        EXPECT_THAT(actions, testing::Contains(action));
}

}
}

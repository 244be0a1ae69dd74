/*
 * Reads server replies with AMF::read and configurations with Settings::init, and checks what they
 * leave in the game. The first fixture has no loaded player and looks mainly at errors, versions,
 * texts and settings. The second starts from a loaded game with a session key and counts in calls
 * how often the player's data is announced as updated. Time and key outlive a reply there, so the
 * order of the replies matters.
 */
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/GlobalSettings.h"
#include "gui/components/CommonWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/data/Amf3.h"
#include "social/Social.h"
#include "tests/core/LoadedGameTest.h"
#include "userData/UserData.h"

namespace quenbrook {
namespace {

class Replies : public GameTest {
protected:
    Replies()
    {
        // The version has to be set before the game starts; the "fv" of the replies is measured
        // against it.
        facts.version = "1.9.9";
        startGame();
    }

    // Takes the reply through real AMF3 bytes and back. A reply without an error gives an empty
    // text.
    std::string errorOf(const Value& reply)
    {
        return AMF::read(Amf3::encode(reply))["error"].text().value_or("");
    }
};

TEST_F(Replies, BrokenOnesAreErrors)
{
    // The bytes open an AMF3 object and break off inside it.
    EXPECT_EQ(AMF::read(Bytes{0x0A, 0xFF})["error"].toText(), AMF::READ_ERROR);
    EXPECT_EQ(AMF::read(Bytes())["error"].toText(), AMF::READ_ERROR);
    EXPECT_EQ(errorOf(Value()), AMF::READ_ERROR);
    // The same bytes marked as coming from the socket give an empty record instead of an error.
    Value fromSocket = AMF::read(Bytes{0x0A, 0xFF}, true, true);
    EXPECT_TRUE(fromSocket.isRecord() && fromSocket.size() == 0);
}

TEST_F(Replies, AnnounceANewerClientByTheWeightOfEachPart)
{
    EXPECT_EQ(errorOf(Value::record({{"fv", "1.9.9"}})), "");
    EXPECT_EQ(errorOf(Value::record({{"fv", "2.0"}})), "") << "two parts never count";
    // The parts are compared as numbers: 10 outweighs 9 here, though as text "1.10.0" would sort
    // before "1.9.9".
    EXPECT_EQ(errorOf(Value::record({{"fv", "1.10.0"}})), AMF::VERSION_ERROR);
    EXPECT_EQ(*Game::serverVersion, "1.10.0");
    EXPECT_FALSE(*AMF::wasSskError) << "no window opens before the game has loaded";
}

TEST_F(Replies, BringTextsEvenWithAnError)
{
    Value reply = Value::record({{"error", "no money"}, {"lang_data", Value::record({{"hi", "Hello"}})}});
    EXPECT_EQ(errorOf(reply), "no money");
    EXPECT_EQ($("hi"), "Hello");
    EXPECT_NE(GlobalSettings::log->find("AMF ERROR: no money"), std::string::npos);
}

TEST_F(Replies, SettingsKeepOrLoseWhatIsMissing)
{
    Settings::init(
        Value::record({{"league_level", "12"},
                       {"ModePrice", Value::record({{"item1", 5}, {"item2", 6}, {"cnt1", 1}, {"cnt2", 2}})},
                       {"openGraph", Value::record({{"win:map", 1}, {"lose:map", 0}})},
                       {"pvp_disable_" + Social::network(), 1},
                       {"flashlog", 1}}));
    // A configuration without settings changes none.
    Settings::init(Value());
    EXPECT_EQ(*Settings::PVP_MIN_LEVEL, 12);
    EXPECT_TRUE(Settings::postOpenGraph("win", "map"));
    EXPECT_FALSE(Settings::postOpenGraph("lose", "map"));

    // An empty record, unlike the null above, is a configuration. The level and the log fall back
    // to 0 and off, while the prices for changing the mode keep the 5 and 6 of the first one.
    Settings::init(Value::record());
    EXPECT_EQ(*Settings::PVP_MIN_LEVEL, 0);
    EXPECT_FALSE(*Settings::FLASH_LOG);
    EXPECT_FALSE(*Settings::PVP_ENABLED) << "it stays off for the run";
    EXPECT_EQ(*Settings::CHANGE_MODE_ITEMS, (std::array{5, 6}));
    EXPECT_EQ(*Settings::LEVEL_NEED_COMMUNITY, 10);
}

TEST_F(Replies, AddressesOfArt)
{
    EXPECT_EQ(Settings::getResourceUrl("img/a.png"), "../swf/img/a.png");
    // A text with a web address in it is passed through unchanged; others get the folder in front.
    EXPECT_EQ(Settings::getResourceUrl("see http://x/a.png"), "see http://x/a.png");
    EXPECT_EQ(Settings::getAvaUrl(3), "img/avatars/3.png");
    *Settings::GLOBAL_PARTS_URL = std::nullopt;
    // With no address for the global parts, the avatar is looked for among the game's own
    // resources.
    EXPECT_EQ(Settings::getAvaUrl(3), "../swf/img/avatars/3.png");
    *Settings::LOCALE = "fr";
    EXPECT_EQ(Settings::getNoInternetBtnText(), "Try again");
}

class RepliesInAGame : public LoadedGameTest {
protected:
    RepliesInAGame()
    {
        // This reply sets the session key to "mine". The listener is added only afterwards, so the
        // reply itself isn't counted.
        AMF::read(Value::record({{"fstssk", "mine"}, {"user", Value::record()}}));
        EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                          Callback([this] { ++calls; }));
    }
};

TEST_F(RepliesInAGame, ChangeThePlayerAndTheTime)
{
    struct Case {
        Value reply;
        bool changeUserData;
        int changes;
        uint32_t time;
    };
    // The cases build on each other's time. The second sets the clock though it may not touch the
    // player. The third has no records under its keys and no time, so NOW + 5 stays. The fourth
    // counts in spite of its error and sets the clock to 0. The fifth announces a newer client and
    // is dropped whole: its 7 never reaches the clock.
    const Case cases[] = {
        {Value::record({{"item", Value::record()}, {"tm", NOW + 9}}), true, 1, NOW + 9},
        {Value::record({{"item", Value::record()}, {"tm", NOW + 5}}), false, 0, NOW + 5},
        {Value::record({{"item", ""}, {"user", 0}}), true, 0, NOW + 5},
        {Value::record({{"error", "no money"}, {"postdata", Value::list()}, {"tm", 0}}), true, 1, 0},
        {Value::record({{"fv", "99.0.0"}, {"user", Value::record()}, {"tm", 7}}), true, 0, 0},
    };
    for (const Case& given : cases) {
        SCOPED_TRACE(given.reply.dump());
        calls = 0;
        AMF::read(given.reply, given.changeUserData);
        EXPECT_EQ(calls, given.changes);
        EXPECT_EQ(GameTimer::get(), given.time);
    }
}

TEST_F(RepliesInAGame, TellOfASecondCopyOnce)
{
    AMF::read(Value::record({{"ssk", "mine"}}));
    // A reply that brings a new key in fstssk may already use it in ssk. From then on "new" is the
    // right key and "mine" is not.
    AMF::read(Value::record({{"ssk", "new"}, {"fstssk", "new"}, {"user", Value::record()}}));
    AMF::read(Value::record({{"ssk", "new"}}));
    EXPECT_FALSE(*AMF::wasSskError);

    calls = 0;
    AMF::read(Value::record({{"error", "Err ssk"}, {"ssk", "other"}, {"user", Value::record()}}));
    EXPECT_TRUE(*AMF::wasSskError);
    EXPECT_EQ(calls, 1) << "the reply counts nevertheless";
    // The window needs time to open. It offers no way back, as this copy can't go on playing.
    play(1);
    ASSERT_EQ(openWindows(), 1);
    EXPECT_FALSE(topWindow()->isBackBtnAvailable());
}

}
}

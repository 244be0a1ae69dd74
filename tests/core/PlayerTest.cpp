/*
 * Sends the player's data records shaped like server replies and checks what the getters say
 * afterwards. The fixture starts the game, gives it the static data and loads a player of level 5,
 * with the game's clock at NOW. From there a test patches single keys of the user and reads the
 * part of the player that they feed. Rewards are the exception: they come beside the user, under
 * the name of a window, and wait for checkDrop.
 */
#include "global/GameTimer.h"
#include "server/content/Content.h"
#include "social/Profile.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/userLevels/GameLevels.h"
#include "tests/kit/GameTest.h"
#include "userData/UserData.h"
#include "userData/UserMapLooseData.h"
#include "userData/UserPersonalData.h"
#include "userData/UserSettings.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/drops/DelayDrop.h"
#include "userData/items/UserItems.h"
#include "userData/lottery/UserLottery.h"
#include "userData/notifications/Notifications.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// The tests give moments as offsets from this value, which load also sends as the server's time.
constexpr int NOW = 1'000'000;

// The player's state as replies change it.
class PlayerState : public GameTest {
protected:
    PlayerState()
    {
        startGame();
        // Being static, the content is read once per run of the program, by the first test that
        // needs it, while the game's static data is set up from it anew for each test.
        static const server::Content content(PROJECT_ROOT "/content");
        Game::initStaticData(content.staticData("en"));
        load({{"level", 5}});
    }

    static void load(std::initializer_list<ValueEntry> user)
    {
        Game::initUser(Value::record({{"tm", NOW}, {"user", Value::record(user)}}));
    }
    static UserData& player() { return *Game::getUser(); }
    static const Items& items() { return *Game::getStaticData()->getItems(); }
    // Takes the same way as a reply during the game and names only the keys that change. Tests
    // patch several times in a row and count on the rest staying as it was.
    static void patch(std::initializer_list<ValueEntry> user)
    {
        player().changeUserDataFromServer(Value::record({{"user", Value::record(user)}}));
    }
    // Sets the number owned and doesn't add to it. The server keys items by their id as text.
    static void own(const Item* item, int count)
    {
        patch({{"items", Value::record({{std::to_string(item->getId()), count}})}});
    }
    static int count(const Item* item) { return player().getItems()->getCount(item, true); }
};

TEST_F(PlayerState, EnergyComesBackWithTime)
{
    struct Case {
        int emptySince, seconds, limit, bonus;
        int energy, timeLeft;
    };
    // Energy is worked out from the moment it was empty. 1250 seconds at 600 each give 2 points
    // and leave 550 to the next. The limit caps only the regained part: 3600 seconds give 6, cut
    // to 5, plus a bonus of 1. A moment 30 seconds ahead counts as -1 with 630 to go. With 0
    // seconds per point there is no division to do: a past moment means full, a future one means
    // 0.
    const Case cases[] = {{NOW - 1250, 600, 5, 0, 2, 550}, {NOW - 1250, 600, 5, 3, 5, 0},
                          {NOW - 3600, 600, 5, 1, 6, 0},   {NOW + 30, 600, 5, 0, -1, 630},
                          {NOW - 1200, 600, 5, 0, 2, 600}, {NOW - 10, 0, 5, 1, 6, 0},
                          {NOW + 10, 0, 5, 1, 0, 0}};
    for (const Case& state : cases) {
        SCOPED_TRACE(state.emptySince);
        patch({{"energy", state.emptySince},
               {"tmenrg", state.seconds},
               {"maxenrg", state.limit},
               {"addenrg", state.bonus}});
        EXPECT_EQ(player().getEnergy(), state.energy);
        EXPECT_EQ(player().getTimeLeftForEnergy(), state.timeLeft);
    }
}

TEST_F(PlayerState, RewardsWaitForTheirWindow)
{
    const Item* coins = items().getMoney1Item();
    const Item* boost = items().getBoostRow();
    const Item* gems = items().getMoney2Item();
    own(coins, 500);
    own(boost, 1);
    auto drop = [](std::initializer_list<std::pair<const Item*, int>> won) {
        // An id that none of the checks asks about travels with each reward and must not keep the
        // others from being paid.
        Value counts = Value::record({{"987654", 3}});
        for (auto [item, number] : won)
            counts.set(item->getId(), number);
        player().changeUserDataFromServer(
            Value::record({{"drop", Value::record({{"MonsterOutWindow", counts}})}}));
    };
    // Waiting is decided for each item and not for the whole reward: the boosts are added at once,
    // 1 + 2 = 3, while the coins stay at 500.
    drop({{coins, 100}, {boost, 2}});
    EXPECT_EQ(count(boost), 3) << "nothing to wait for";
    EXPECT_EQ(count(coins), 500);
    // A second reward for the same window, also of something new.
    drop({{coins, 10}, {gems, 7}});
    // Both waiting rewards are paid together, 500 + 100 + 10 = 610, and the boosts that were added
    // earlier aren't paid again.
    player().checkDrop("MonsterOutWindow");
    EXPECT_EQ(count(coins), 610);
    EXPECT_EQ(count(gems), 7);
    EXPECT_EQ(count(boost), 3);
    // Paying uses the reward up, so a window that reports its closing twice does no harm.
    player().checkDrop("MonsterOutWindow");
    EXPECT_EQ(count(coins), 610);
}

TEST_F(PlayerState, TheLevelShowsOnceItsWindowHasClosed)
{
    const Item* experience = items().getExpItem();
    const int needed = Game::getStaticData()->getGameLevels()->getGameLevelById(6)->getExp();
    // 30 more than the step to level 6 takes, so that something is left over after it.
    own(experience, needed + 30);
    EXPECT_EQ(player().getExpMax(), needed);
    Value held = Value::record(
        {{"LevelUpWindow_6", Value::record({{std::to_string(items().getMoney1Item()->getId()), 50}})}});
    // The level comes in the same reply as the reward for its window. getLevel() follows at once,
    // while getLevel(false) stays at 5 until checkDrop has paid that reward.
    player().changeUserDataFromServer(
        Value::record({{"drop", held}, {"user", Value::record({{"level", 6}})}}));
    EXPECT_EQ(player().getLevel(), 6);
    EXPECT_EQ(player().getLevel(false), 5);
    player().checkDrop("LevelUpWindow_6");
    EXPECT_EQ(player().getLevel(false), 6);
    // Reaching the level uses up its price: needed + 30 - needed leaves 30.
    EXPECT_EQ(count(experience), 30);
    EXPECT_EQ(count(items().getMoney1Item()), 50);
}

TEST_F(PlayerState, BuffsWorkUntilTheyRunOut)
{
    auto buff = [](const Item* item, int end, double value) {
        return Value::record({{"it", item->getId()}, {"tm", end}, {"val", value}, {"val5", 3}});
    };
    const std::vector<Ref<Item>> money = items().getByType("probability_game_money");
    // money[0] is used below, so an empty list has to end the test here.
    ASSERT_FALSE(money.empty());
    // Buff c has neither an end nor a value, and d is null. Neither may add anything or stop a and
    // b from being read.
    patch({{"buff", Value::record({{"a", buff(items().getVipGold(), NOW + 60, 0.1)},
                                   {"b", buff(money[0].get(), NOW + 10, 0.2)},
                                   {"c", Value::record({{"it", 987654}})},
                                   {"d", Value()}})}});
    const UserBuffs& buffs = *player().getBuffs();
    EXPECT_TRUE(buffs.isVip());
    // The gold VIP status and the money buff add up, 0.1 + 0.2. The sum of such doubles isn't
    // exactly 0.3, hence the tolerance.
    EXPECT_NEAR(buffs.getMoneyBonus(), 0.3, 1e-9);
    EXPECT_EQ(buffs.getBankBonus(false), 0);
    EXPECT_EQ(buffs.getBuffByType(UserBuffs::VIP)->getMoves(), 3);
    // Buff b ends at NOW + 10 and is already over in that very second, which leaves the 0.1 of a.
    GameTimer::update(NOW + 10);
    EXPECT_NEAR(buffs.getMoneyBonus(), 0.1, 1e-9);
}

TEST_F(PlayerState, TheWheelKnowsWhatItPays)
{
    const std::string gem = std::to_string(items().getMoney2Item()->getId()) + ":5";
    patch({{"lottery", Value::record({{"item:1", gem}, {"win_slot", 12}, {"in_row", 2}})}});
    const UserLottery& wheel = *player().getLottery();
    // The server numbers the slots from 1 and the client from 0, so 12 becomes 11.
    EXPECT_EQ(wheel.getLastWinSlot(), 11);
    EXPECT_EQ(wheel.getMoney2Reward1(), 5);
    EXPECT_TRUE(wheel.canWinJackpot());
    patch({{"lottery", Value::record({{"jackpot_time", NOW + 5}})}});
    EXPECT_FALSE(wheel.canWinOneDiamond());
    // The jackpot's time lies 5 seconds ahead; the time past since then is held at 0 and doesn't
    // become -5.
    EXPECT_EQ(wheel.getTimePast(), 0);
}

TEST_F(PlayerState, ALostLevelOffersWhatTheServerSays)
{
    const UserMapLooseData& offers = *player().getLoseData();
    auto plain = [&offers](bool timers, int lost) {
        auto offer = offers.getLooseItems(timers, lost).plain;
        // The offer is kept in a local because std::get_if needs the address of something that
        // outlives the call. It yields null when the offer holds no item, and the name is then
        // empty.
        Item** item = std::get_if<Item*>(&offer);
        return item ? (*item)->getModelId() : "";
    };
    // Nothing has come from the server yet, so this is the built-in offer.
    EXPECT_EQ(plain(false, 7), "AddMoves");
    const std::string boost = "item:" + std::to_string(items().getBoostRow()->getId());
    patch({{"map_lose", Value::record({{"lose1_item1", boost}, {"lose1_item2", "bank:none"}})}});
    EXPECT_EQ(plain(false, 0), items().getBoostRow()->getModelId());
    EXPECT_EQ(plain(false, 3), "") << "nothing is offered, and nothing breaks";
    // The patch named no offers for levels with timers, so these keep the built-in one.
    EXPECT_EQ(plain(true, 3), "AddTimes");
}

TEST_F(PlayerState, SettingsKeepTheirDefaultsUntilTheServerKnowsBetter)
{
    using Tutor = UserSettings::Tutor;
    const UserSettings& settings = *player().getSettings();
    EXPECT_TRUE(settings.isSound() && settings.isMusic());
    EXPECT_EQ(settings.getLastAreaId(), 1);
    // A VIP window that was never shown counts as shown at time 0, which makes the time past equal
    // to the clock itself.
    EXPECT_EQ(settings.getTimePastFromVIPShown(), NOW);
    // Flags may come as text or as numbers. The same 0 means "not yet" for the racing tutor but
    // "done" for the PVP one, and a 2 in racing_was_showed doesn't count as shown.
    patch({{"flash", Value::record({{"music", "0"},
                                    {"tutor_racing", 0},
                                    {"tutor_pvp", 0},
                                    {"racing_was_showed", 2},
                                    {"last_racing_positions", "7:120|9:80"}})}});
    EXPECT_FALSE(settings.isMusic());
    EXPECT_FALSE(settings.wasTutor(Tutor::RACING));
    EXPECT_TRUE(settings.wasTutor(Tutor::PVP));
    EXPECT_FALSE(settings.wasRacingShowed());
    // The text holds pairs of id and score, parted by bars: 9 has 80, and 8, which isn't in it,
    // gets 0.
    EXPECT_EQ(settings.getLastRacingScore("9"), 80);
    EXPECT_EQ(settings.getLastRacingScore("8"), 0);
}

TEST_F(PlayerState, NotificationsComeInTheirGroups)
{
    patch({{"notif_grp",
            Value::record({{"1", Value::record({{"order", 2}})}, {"2", Value::record({{"order", 1}})}})},
           {"notif", Value::record({{"5", Value::record({{"en", 1}, {"grp", 1}})},
                                    {"6", Value::record({{"en", 0}, {"grp", 9}})}})},
           {"notif_tm", Value::record({{"sh", 9}, {"eh", 21}})}});
    const Notifications& kinds = *player().getNotifications();
    ASSERT_EQ(kinds.getAllGroups().size(), 2u);
    // Groups are sorted by their order and not by id, so group 2 with order 1 stands first.
    // Notification 6 names group 9, which wasn't sent, and must not create it.
    EXPECT_EQ(kinds.getAllGroups()[0]->getId(), 2);
    EXPECT_TRUE(kinds.getGroupById(1)->getAll().at(0)->isEnabled());
    // A reply with nothing but the hours leaves the groups alone.
    patch({{"notif_tm", Value::record({{"sh", 8}, {"eh", 22}})}});
    EXPECT_EQ(kinds.getTimeBegin(), 8);
    EXPECT_EQ(kinds.getAllGroups().size(), 2u);
}

TEST_F(PlayerState, ValuesAreReadAsTheyAreMeant)
{
    patch({{"cmmnt", Value::record({{"id", 12}, {"rid", -1}})}, {"geo", "RU"}, {"fn", "Mia"}, {"sex", 0}});
    EXPECT_EQ(player().getCommunityId(), "12");
    // -1 means no racing community, just as "0" means no community further down; both read as an
    // empty id.
    EXPECT_EQ(player().getRacingId(), "");
    EXPECT_EQ(player().getGeo(), "ru");
    // Only rid is sent, so the id from the earlier patch must survive.
    patch({{"cmmnt", Value::record({{"rid", 5}})}});
    EXPECT_EQ(player().getCommunityId(), "12");
    patch({{"cmmnt", Value::record({{"id", "0"}})}});
    EXPECT_EQ(player().getCommunityId(), "");

    auto profile = make<Profile>("1", "Maria");
    player().getPersonalData()->setSocialProfile(profile);
    // The name from the server wins over that of the social profile. The server's sex of 0 is read
    // as 2.
    EXPECT_EQ(player().getPersonalData()->getName(), "Mia");
    EXPECT_EQ(player().getPersonalData()->getLastName(), "");
    EXPECT_EQ(player().getPersonalData()->getSex(), 2);
}

}
}

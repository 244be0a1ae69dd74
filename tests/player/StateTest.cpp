#include "global/GameTimer.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/WindowContainer.h"
#include "platform/data/PictureEncoder.h"
#include "resources/MissingArt.h"
#include "social/Profile.h"
#include "tests/player/PlayerTest.h"
#include "userData/MobileCode.h"
#include "userData/Player.h"
#include "userData/UserMapLooseData.h"
#include "userData/UserMarathon.h"
#include "userData/UserPersonalData.h"
#include "userData/UserResources.h"
#include "userData/UserSettings.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/items/UserItems.h"
#include "userData/lottery/UserLottery.h"
#include "userData/notifications/Notifications.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using PlayerState = PlayerTest;

TEST_F(PlayerState, EnergyComesBackWithTime)
{
    struct Case {
        int emptySince, seconds, limit, bonus;
        int energy, timeLeft;
    };
    const Case cases[] = {{NOW - 1250, 600, 5, 0, 2, 550}, {NOW - 1250, 600, 5, 3, 5, 0},
                          {NOW - 3600, 600, 5, 1, 6, 0},   {NOW + 30, 600, 5, 0, -1, 630},
                          {NOW - 1200, 600, 5, 0, 2, 600}, {NOW - 10, 0, 5, 1, 6, 0},
                          {NOW + 10, 0, 5, 1, 0, 0},
                          // Nobody has them, but a server may say so.
                          {-2'000'000'000, 1, 5, 3, 8, 0},
                          {NOW - 10, 1, 2'147'483'647, 2'147'483'647, 2'147'483'647, 0}};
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

TEST_F(PlayerState, AFreePieceComesBackByItself)
{
    Game::initStaticData(
        Value::record({{"items", Value::record({{"12", Value::record({{"id", 12}, {"restime", 60}})}})}}));
    load({});
    const Item* free = items().getById(12);
    EXPECT_EQ(count(free), 1) << "never taken";
    patch({{"items", Value::record({{"p12", NOW + 60}})}});
    EXPECT_EQ(count(free), 0);
    EXPECT_EQ(player().getItems()->getTimeLeft(*free), 60);
    GameTimer::update(NOW + 60);
    EXPECT_EQ(count(free), 1);
    patch({{"items", Value::record({{"12", 4}})}});
    EXPECT_EQ(count(free), 4);
}

TEST_F(PlayerState, BuffsWorkUntilTheyRunOut)
{
    auto buff = [](const Item* item, int end, double value) {
        return Value::record({{"it", item->getId()}, {"tm", end}, {"val", value}, {"val5", 3}});
    };
    const std::vector<Ref<Item>> money = items().getByType("probability_game_money");
    ASSERT_FALSE(money.empty());
    patch({{"buff", Value::record({{"a", buff(items().getVipGold(), NOW + 60, 0.1)},
                                   {"b", buff(money[0].get(), NOW + 10, 0.2)},
                                   {"c", Value::record({{"it", 987654}})},
                                   {"d", Value()}})}});
    const UserBuffs& buffs = *player().getBuffs();
    EXPECT_TRUE(buffs.isVip());
    EXPECT_NEAR(buffs.getMoneyBonus(), 0.3, 1e-9);
    EXPECT_EQ(buffs.getBankBonus(false), 0);
    EXPECT_EQ(buffs.getBuffByType(UserBuffs::VIP)->getMoves(), 3);
    GameTimer::update(NOW + 10);
    EXPECT_NEAR(buffs.getMoneyBonus(), 0.1, 1e-9);
}

TEST_F(PlayerState, TheWheelKnowsWhatItPays)
{
    const std::string gem = std::to_string(items().getMoney2Item()->getId()) + ":5";
    patch({{"lottery", Value::record({{"item:1", gem}, {"win_slot", 12}, {"in_row", 2}})}});
    const UserLottery& wheel = *player().getLottery();
    EXPECT_EQ(player().getLotteryTickets(), 0) << "the game data has no wheel";
    EXPECT_EQ(wheel.getLastWinSlot(), 11);
    EXPECT_EQ(wheel.getMoney2Reward1(), 5);
    EXPECT_TRUE(wheel.canWinJackpot());
    patch({{"lottery", Value::record({{"jackpot_time", NOW + 5}})}});
    EXPECT_FALSE(wheel.canWinOneDiamond());
    EXPECT_EQ(wheel.getTimePast(), 0);
}

TEST_F(PlayerState, TheJackpotGrowsIfItHasATick)
{
    for (auto [tick, jackpot] : {std::pair(3.0, 1003.33), std::pair(0.0, 1000.0)}) {
        Value wheel = Value::record({{"jackpot_start_cnt", 1000}, {"jackpot_tick", tick}});
        Game::initStaticData(Value::record({{"lottery", Value::record({{"1", wheel}})}}));
        load({{"lottery", Value::record({{"jackpot_time", NOW - 10}})}});
        EXPECT_DOUBLE_EQ(player().getLottery()->getJackpotValue(), jackpot);
    }
}

TEST_F(PlayerState, ALostLevelOffersWhatTheServerSays)
{
    const UserMapLooseData& offers = *player().getLoseData();
    auto plain = [&offers](bool timers, int lost) {
        const auto sold = offers.getLooseItems(timers, lost);
        Item* const* item = std::get_if<Item*>(&sold.plain);
        return item ? (*item)->getModelId() : "";
    };
    EXPECT_EQ(plain(false, 7), "AddMoves");
    const std::string boost = "item:" + std::to_string(items().getBoostRow()->getId());
    patch({{"map_lose", Value::record({{"lose1_item1", boost}, {"lose1_item2", "bank:none"}})}});
    EXPECT_EQ(plain(false, 0), items().getBoostRow()->getModelId());
    EXPECT_EQ(plain(false, 3), "") << "nothing is offered, and nothing breaks";
    EXPECT_EQ(plain(true, 3), "AddTimes");
}

TEST_F(PlayerState, SettingsKeepTheirDefaultsUntilTheServerKnowsBetter)
{
    using Tutor = UserSettings::Tutor;
    const UserSettings& settings = *player().getSettings();
    EXPECT_TRUE(settings.isSound() && settings.isMusic());
    EXPECT_EQ(settings.getLastAreaId(), 1);
    EXPECT_EQ(settings.getTimePastFromVIPShown(), NOW);
    patch({{"flash", Value::record({{"music", "0"},
                                    {"tutor_racing", 0},
                                    {"tutor_pvp", 0},
                                    {"racing_was_showed", 2},
                                    {"last_racing_positions", "7:120|9:80"}})}});
    EXPECT_FALSE(settings.isMusic());
    EXPECT_FALSE(settings.wasTutor(Tutor::RACING));
    EXPECT_TRUE(settings.wasTutor(Tutor::PVP));
    EXPECT_FALSE(settings.wasRacingShowed());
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
    EXPECT_EQ(kinds.getAllGroups()[0]->getId(), 2);
    EXPECT_TRUE(kinds.getGroupById(1)->getAll().at(0)->isEnabled());
    patch({{"notif_tm", Value::record({{"sh", 8}, {"eh", 22}})}});
    EXPECT_EQ(kinds.getTimeBegin(), 8);
    EXPECT_EQ(kinds.getAllGroups().size(), 2u);
}

TEST_F(PlayerState, ValuesAreReadAsTheyAreMeant)
{
    patch({{"cmmnt", Value::record({{"id", 12}, {"rid", -1}})}, {"geo", "RU"}, {"fn", "Mia"}, {"sex", 0}});
    EXPECT_EQ(player().getCommunityId(), "12");
    EXPECT_EQ(player().getRacingId(), "");
    EXPECT_EQ(player().getGeo(), "ru");
    patch({{"cmmnt", Value::record({{"rid", 5}})}});
    EXPECT_EQ(player().getCommunityId(), "12");
    patch({{"cmmnt", Value::record({{"id", "0"}})}});
    EXPECT_EQ(player().getCommunityId(), "");

    auto profile = make<Profile>("1", "Maria");
    player().getPersonalData()->setSocialProfile(profile);
    EXPECT_EQ(player().getPersonalData()->getName(), "Mia");
    EXPECT_EQ(player().getPersonalData()->getLastName(), "");
    EXPECT_EQ(player().getPersonalData()->getSex(), 2);
    patch({{"fn", ""}});
    EXPECT_EQ(player().getFullName(), "#" + player().getUid()) << "as in the lists of others";
}

TEST_F(PlayerState, WhatIsChangedIsSentOnceAndHoldsAtOnce)
{
    UserSettings& settings = *player().getSettings();
    settings.setTutor(UserSettings::Tutor::WHEEL);
    settings.setTutor(UserSettings::Tutor::WHEEL);
    settings.saveChatViewTime(NOW);
    EXPECT_EQ(settings.getLastChatViewTime(), uint32_t(NOW));
    patch({{"flash", Value::record({{"last_racing_positions", "7:120|9:80"}})}});
    settings.saveLastRacingPositions({{"7", 120}, {"9", 80}});
    settings.saveLastRacingPositions({{"7", 120}, {"9", 90}});
    EXPECT_EQ(settings.getLastRacingScore("9"), 80) << "until the server sends it back";
    play(1);
    EXPECT_THAT(sent("flash"), ElementsAre(HasSubstr("tutor_wheel=1"), HasSubstr("chat_view_time=1000000"),
                                           HasSubstr("last_racing_positions=9:90")));
}

// Also when the player's data is loaded anew meanwhile.
TEST_F(PlayerState, SwitchedNotificationsAreSentTogether)
{
    auto kind = [](int isOn) { return Value::record({{"en", isOn}, {"grp", 1}}); };
    patch({{"notif_grp", Value::record({{"1", Value::record()}})},
           {"notif", Value::record({{"2", kind(0)}, {"5", kind(1)}})},
           {"notif_tm", Value::record({{"sh", 9}, {"eh", 21}})}});
    auto kinds = player().getNotifications()->getGroupById(1)->getAll();
    kinds[1]->toggle();
    play(2);
    kinds[0]->toggle();
    player().getNotifications()->setTime(8, 21);
    play(2);
    EXPECT_THAT(sent("setnotif"), IsEmpty());
    load({});
    play(2);
    EXPECT_THAT(sent("setnotif"),
                ElementsAre(AllOf(HasSubstr("notif=5:0|2:1&"), HasSubstr("notif_tm=8:21"))));
}

TEST_F(PlayerState, SmallRecordsKeepWhatAReplyDoesntName)
{
    UserMarathon marathon;
    marathon.update(Value::record({{"allday", "4"}, {"curdaygift", 1}, {"mdaybonus", "1:2"}}));
    marathon.update(Value::record());
    EXPECT_EQ(marathon.getAllDay(), 4);
    EXPECT_TRUE(marathon.isFirstTimeInDay());
    EXPECT_EQ(marathon.getBonus()->getCount(), 2);

    patch({{"coins1", "15"}});
    patch({{"coins2", 3}});
    EXPECT_EQ(player().getResources().money1, 15);
    patch({{"pkey", Value::record({{"key", "AB12"}, {"ttl", NOW + 60}})}});
    patch({{"pkey", Value::record({{"key", ""}, {"ttl", 0}})}});
    EXPECT_EQ(player().getMobileCode().getCode(), "AB12");
    EXPECT_EQ(player().getMobileCode().getTimeLeft(), 60);
}

// Windows of new levels open one after another once the screen is calm.
TEST_F(PlayerState, NewLevelsWaitWhereNothingMayOpen)
{
    loadArt(ResourcesList::all(), {"map_anims", "window_anims"});
    completeLoad();
    UserData::LEVELUP_POPUP_DISABLE();
    patch({{"levelup", Value::record({{"7", Value::record()}, {"6", Value::record()}})}});
    EXPECT_TRUE(UserData::wasLevelUp());
    UserData::LEVELUP_POPUP_ENABLE();
    EXPECT_TRUE(UserData::wasLevelUp()) << "somebody must say when";
    int closed = 0;
    UserData::checkLevelUps().then(Callback([&closed] { ++closed; }));
    EXPECT_FALSE(UserData::wasLevelUp());
    UserData::checkLevelUps().then(Callback([&closed] { ++closed; }));
    for (int level : {6, 7}) {
        play(1);
        CommonWindow* window = Game::getMainContainer()->getWindowContainer()->getTopWindow();
        ASSERT_TRUE(window) << level;
        window->hide();
    }
    play(1);
    EXPECT_FALSE(Game::getMainContainer()->getWindowContainer()->getTopWindow());
    EXPECT_EQ(closed, 2);
}

TEST_F(PlayerState, PicturesOfPeopleCoverTheirSquare)
{
    loadArt();
    const Bytes picture = PictureEncoder::jpeg(20, 40, Bytes(20 * 40 * 4, 255));
    server->answer("http://people/", {.body = std::string(textOf(picture))});
    server->answer("http://people/gone", {.status = 404});
    std::vector<double> heights;
    auto show = [&heights](const std::string& url) {
        return Player::avatarOf(url,
                                {.width = 50, .loadDelay = 0.5, .onComplete = Callback([&](ClipLoader& view) {
                                                                    EXPECT_EQ(view.width(), 50);
                                                                    heights.push_back(view.height());
                                                                })});
    };
    Ref<Clip> late = show("http://people/a");
    EXPECT_EQ(late->numChildren(), 0);
    play(1);
    EXPECT_THAT(heights, ElementsAre(100));
    Ref<Clip> known = show("http://people/a");
    play(0.3);
    EXPECT_EQ(heights.size(), 2u) << "a picture that is there doesn't wait";

    Ref<Clip> gone = show("http://people/gone");
    play(1);
    EXPECT_EQ(heights.size(), 2u);
    Ref<Clip> nobody = Player::avatarOf("", {.width = 50});
    EXPECT_NEAR(nobody->width(), 50, 0.5);
    EXPECT_TRUE(MissingArt::lines().empty());
}

}
}

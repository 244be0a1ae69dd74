/*
 * Plays through what a player does with an account: choosing a name and reminders, linking a
 * network, inviting friends, moving the game to a second device and rating it. Each tour starts
 * its server in the constructor and passes the first lessons through comeBack, then acts mostly by
 * tapping what is on the screen. The results are read from the user's data or from the window on
 * top. The storage folder stands for the device: with another folder the game starts as a new
 * player.
 */
#include "core/buildSettings/BuildType.h"
#include "gui/MapPreloader.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/settingsPanel/AbstractSettingsPanel.h"
#include "gui/windows/RateUsWindow.h"
#include "gui/windows/changeName/ChangeNameWindow.h"
#include "gui/windows/changeName/ChooseAvatarWindow.h"
#include "gui/windows/friends/ChooseProfileWindow.h"
#include "gui/windows/friends/InviteFriendsWindow.h"
#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "gui/windows/mobile/MobileCodeDeviceWindow.h"
#include "gui/windows/notifications/NotificationSettingsWindow.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "platform/display/Overlay.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "tests/tour/TourKit.h"
#include "userData/MobileCode.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"
#include "userData/friends/Friends.h"
#include "userData/notifications/Notifications.h"

namespace quenbrook {
namespace {

// Somebody with a phone looks after his account, and has friends.
class AccountTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    // The same key goes into the client's facts and the server's settings, as both sides have to
    // agree on it. All this is set before the server starts.
    AccountTour()
    {
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.keys["networkKey"] = settings.networkKey = "network";
        startServer();
    }

    // Beyond the first lessons.
    void comeBack()
    {
        // The first entry creates the player's record, which changeRecord can then alter. The
        // second one loads it with the new level.
        enter(GetParam());
        changeRecord([](const Value& user) { user.set("level", 4); });
        enter(GetParam());
        closeWindows();
    }
    // The panel slides in, so its button can be hit only after a pause. The name is the button's
    // own, without the "buttons." before it.
    void tapSetting(const std::string& name)
    {
        AbstractSettingsPanel& panel = *Game::getMainContainer()->getHudContainer()->getSettingsPanel();
        panel.show();
        wait(1);
        tap(panel.getContent()->need("buttons." + name));
    }
    // Typed text goes to whatever has the focus, hence the touch first. The window that holds the
    // field must be on top; a field inside another clip is given as a path such as
    // "low_rate.email".
    void write(const std::string& field, const std::string& text)
    {
        touch(Fingers::middleOf(topWindow()->getContent().need(field)));
        wait(0.5);
        runtime->nativeStage().enterText(text);
        wait(0.5);
    }
    // Each network is offered where its language is spoken.
    bool isRussian() const { return device.language == std::string("ru"); }
    // Leaves off once the question is answered, as what follows differs: the map, or a choice
    // between two games. A failed ASSERT ends only this method and not the test, so callers go on
    // to wait for what they expect.
    void logIn()
    {
        tapSetting("btn_connect");
        ASSERT_TRUE(waitForWindow<MobileChooseSNWindow>());
        wait(1);
        picture("account");
        tap(isRussian() ? "btn_vk" : "btn_fb2");
        // The system's question has two buttons, and answer presses the first.
        ASSERT_TRUE(waitUntil([] { return answers().size() == 2; }, 20));
        picture("login-asked");
        answer();
    }
    // Says yes to the phone's system.
    void answer() { touchPanel(answers()[0]->getBounds(&Overlay::current()).center()); }
    // Until the curtain has opened on the map.
    bool waitForGame()
    {
        // Looks only at the present state: if the map is open already, it succeeds at once without
        // any new loading.
        const MainContainer& screen = *Game::getMainContainer();
        return waitFor([&screen] {
            return !MapPreloader::getInstance() && !screen.getPreloader() && screen.getAreaContainer();
        });
    }
};

TEST_P(AccountTour, WhatIsChosenIsKept)
{
    comeBack();
    ChangeNameWindow::of();
    wait(2);
    picture("name");
    write("user_name", "Clementine");
    tap($("btn_change"));
    ASSERT_TRUE(waitForWindow<ChooseAvatarWindow>());
    wait(1);
    picture("avatars");
    auto& pictures = dynamic_cast<List&>(*topWindow()->getContent().need<Clip>("list").getChildAt(0));
    // The third picture of the list, which is why the avatar expected at the end is number 3.
    tap(*pictures.getRenderers()[2]->getChildAt(0));
    tap($("save"));
    wait(1);
    picture("name-chosen");
    closeWindows();

    tapSetting("btn_notifications");
    ASSERT_TRUE(waitForWindow<NotificationSettingsWindow>());
    wait(1);
    picture("reminders");
    // Hides the fixture's member of the same name until the end of this test.
    Notifications& settings = *Game::getUser()->getNotifications();
    ASSERT_FALSE(settings.getAllGroups().empty());
    // Flips the reminder, so the last check relies on a new player having it switched on.
    settings.getAllGroups()[0]->getAll()[0]->toggle();
    settings.setTime(9, 17);
    tap("btn_close");
    // Changes are sent only after this delay. Entering again sooner would load the old reminders.
    wait(Notifications::SAVE_DELAY + 1);
    // Tomorrow the server has another address.
    port.emplace();
    startServer();
    enter(GetParam());
    picture("chosen");
    EXPECT_EQ(Game::getUser()->getName(), "Clementine");
    // The path carries no server address. With one, the picture would be lost as soon as the
    // server moves.
    EXPECT_EQ(Game::getUser()->getPersonalData()->getAvatarUrl(), "img/avatars/3.png");
    // Taken anew, since entering has loaded the player again and the earlier reference belongs to
    // the state before.
    const Notifications& kept = *Game::getUser()->getNotifications();
    EXPECT_FALSE(kept.getAllGroups()[0]->getAll()[0]->isEnabled());
    EXPECT_EQ(kept.getTimeBegin(), 9);
    EXPECT_EQ(kept.getTimeEnd(), 17);
}

TEST_P(AccountTour, FriendsAreInvited)
{
    comeBack();
    logIn();
    ASSERT_TRUE(waitForGame());
    closeWindows();
    const Friends& friends = *Game::getFriends();
    EXPECT_EQ(friends.getRealFriendsCount(), 6u);
    EXPECT_GT(friends.getAll()[0]->getLevel(), 10);
    EXPECT_FALSE(friends.getAll()[0]->getName().empty());
    tapSetting("btn_connect");
    ASSERT_TRUE(waitForWindow<MobileChooseSNWindow>());
    wait(1);
    picture("account-linked");
    // The layout for Russian has a button that leads to the invitations; for the other languages
    // the window is opened directly.
    if (isRussian())
        tap("btn_vk_invite");
    else
        InviteFriendsWindow::of(false);
    ASSERT_TRUE(waitForWindow<InviteFriendsWindow>());
    wait(1);
    picture("invite");
    // Found by its label, in which the name is broken into two lines.
    tap("Anna\nHolm");
    wait(0.5);
    ASSERT_EQ(answers().size(), 2u);
    picture("invite-asked");
    answer();
    wait(2);
    // The cast gives null both for another window and for none, so whatever may follow the
    // invitation doesn't matter here.
    EXPECT_FALSE(dynamic_cast<InviteFriendsWindow*>(topWindow()));
}

TEST_P(AccountTour, AGameMovesToAnotherDevice)
{
    comeBack();
    // Level 12 tells this game from the one on the second device, which comeBack leaves at 4. It
    // is loaded when the game starts again after the login.
    changeRecord([](const Value& user) { user.set("level", 12); });
    logIn();
    ASSERT_TRUE(waitForGame());
    const std::string own = Game::getUser()->getUid();

    // From here on the game runs as on another device, with nothing stored. The server is the same
    // and still knows the first player.
    facts.storageFolder = folder.path / "second";
    comeBack();
    EXPECT_NE(Game::getUser()->getUid(), own);
    // The network account already belongs to the first game, so the player is asked which of the
    // two to keep instead of going straight to the map.
    logIn();
    ASSERT_TRUE(waitForWindow<ChooseProfileWindow>());
    wait(1);
    picture("two-games");
    // The list counts from 0, so this is the second game offered, the one linked to the account.
    // The choice takes effect only after a second question.
    tap("item_1.btn");
    picture("two-games-sure");
    tap($("yes"));
    ASSERT_TRUE(waitForGame());
    EXPECT_EQ(Game::getUser()->getUid(), own);
    EXPECT_EQ(Game::getUser()->getLevel(), 12);
    closeWindows();
    picture("moved");

    tapSetting("btn_connect");
    ASSERT_TRUE(waitForWindow<MobileChooseSNWindow>());
    tap(isRussian() ? "btn_out_vk" : "btn_out_fb");
    ASSERT_TRUE(waitForGame());
    EXPECT_FALSE(Social::isLogged());
    // Logging out cuts the link but leaves the player in the same game, not in the one this device
    // began with.
    EXPECT_EQ(Game::getUser()->getUid(), own);
    picture("unlinked");
}

// The web game shows it.
TEST_P(AccountTour, ACodeBringsTheGameAlong)
{
    comeBack();
    const std::string own = Game::getUser()->getUid();
    // The code comes from the server, so it can be read only after a pause.
    Queries::getConnectCode({});
    wait(1);
    const std::string code = Game::getUser()->getMobileCode().getCode();

    facts.storageFolder = folder.path / "second";
    comeBack();
    // Were the two players the same, the check at the end would hold even if the code did nothing.
    ASSERT_NE(Game::getUser()->getUid(), own);
    tapSetting("btn_connect");
    ASSERT_TRUE(waitForWindow<MobileChooseSNWindow>());
    wait(1);
    tap("sync_container");
    ASSERT_TRUE(waitForWindow<MobileCodeDeviceWindow>());
    write("code", code);
    picture("code");
    tap($("confirm"));
    // From here it goes as with a network account: the game behind the code is offered beside the
    // present one and must be confirmed.
    ASSERT_TRUE(waitForWindow<ChooseProfileWindow>());
    wait(1);
    tap("item_1.btn");
    tap($("yes"));
    ASSERT_TRUE(waitForGame());
    EXPECT_EQ(Game::getUser()->getUid(), own);
}

TEST_P(AccountTour, TheGameIsRated)
{
    comeBack();
    // The form hands over the address and the message and leaves the thanks to its caller, who
    // shows them here at once.
    RateUsWindow::of({}, Callback([](int, const std::string& email, const std::string& message) {
                         EXPECT_EQ(email, "me@quenbrook.example");
                         EXPECT_EQ(message.size(), 300u);
                         dynamic_cast<RateUsWindow&>(*topWindow()).showThanks();
                     }));
    wait(2);
    tap("stars.star_4");
    wait(1);
    picture("rate");
    tap($("rate_us_rate"));
    picture("rate-form");
    write("low_rate.email", "me@quenbrook.example");
    // The sentence has 25 characters, so the loop ends after 16 rounds with 400. The callback
    // expects 300, as the field takes no more than that.
    std::string opinion;
    while (opinion.size() < 400)
        opinion += "More buns for my guests! ";
    write("low_rate.message", opinion);
    picture("rate-writing");
    tap($("send"));
    wait(1);
    picture("rate-thanks");
}

// The devices cover both answers of isRussian, so each network and both ways to the invitations
// are used. Their names become part of the test names and must differ.
INSTANTIATE_TEST_SUITE_P(Devices, AccountTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"},
                                         Device{"upright", 720, 1280, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}

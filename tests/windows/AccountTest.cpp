/*
 * Drives the account, reminder, rating and prompt windows the way a player would, by taps, typing
 * and drags, and checks what they answer, send to the server or leave open. `AccountWindows` sets
 * the game time and the player's data before a window is opened, and the other fixtures build on
 * it. A typical test opens a window through its `of`, lets time play until it has settled, acts on
 * it, and then compares a list filled by the callbacks or the requests that were sent. Answers of
 * the server and of native extensions are set up before the action that asks for them.
 */
#include "core/buildSettings/BuildSettings.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/keyboard/KeyboardController.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "gui/MapPreloader.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/windows/PushNotificationsWindow.h"
#include "gui/windows/RateUsWindow.h"
#include "gui/windows/friends/ChooseProfileWindow.h"
#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "gui/windows/mobile/MobileCodeDeviceWindow.h"
#include "gui/windows/mobile/MobileCodeWindow.h"
#include "gui/windows/notifications/NotificationSettingsWindow.h"
#include "localization/Localization.h"
#include "platform/controls/ScrollContainer.h"
#include "platform/data/Amf3.h"
#include "platform/extensions/ExtensionHost.h"
#include "server/content/Content.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/CodeSocialMobileAdapter.h"
#include "social/request/MobileServiceProvider.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/notifications/Notifications.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The name goes into the names of both the pictures and the test cases.
struct Screen {
    const char* name;
    int width;
    int height;
};

class AccountWindows : public WindowTest {
protected:
    // The default argument lets `TEST_F` build the fixture without parameters, while
    // `AccountScreens` passes its own size.
    explicit AccountWindows(const Screen& screen = {"", 1600, 900}) : WindowTest(screen.width, screen.height)
    {
        // Time is fixed first, so that the times given relative to `NOW` below mean the same in
        // every run.
        GameTimer::update(NOW);
        const server::Content content(PROJECT_ROOT "/content");
        patch({{"level", 6},
               {"avatar", Settings::getAvaUrl(4)},
               {"notif_grp", content.table("notif_grp")},
               {"notif", content.table("notif")},
               {"notif_tm", content.table("notif_tm")}});
    }

    static Clip& content() { return topWindow()->getContent(); }
    void type(const char* field, const std::string& text)
    {
        // The text goes to whatever has the focus, so the field is touched first. Time then has to
        // play for the text to reach the window.
        touch(Fingers::middleOf(content().need(field)));
        runtime->nativeStage().enterText(text);
        play(0.1);
    }

public:
    // Public because an opener lambda outside the fixtures calls it. Its level of 31 is far above
    // the 6 of the player's own game, and the name mixes two alphabets with markup.
    static Value otherGame()
    {
        return Value::record({{"level", 31},
                              {"exp", 700},
                              {"un", "Анна-Мария <b>Kristjánsdóttir</b>"},
                              {"avatar", Settings::getAvaUrl(5)},
                              {"rt", NOW - 3 * 86400}});
    }
};

class AccountScreens : public AccountWindows, public testing::WithParamInterface<Screen> {
protected:
    // GoogleTest sets the parameter before it constructs the fixture, so the stage can be created
    // at the right size straight away.
    AccountScreens() : AccountWindows(GetParam()) {}
};

TEST_P(AccountScreens, LookFinished)
{
    const std::string device = std::string("-") + GetParam().name;
    // Opens one window, takes its picture under a name such as `rate-phone`, and checks that no
    // text is cut off. Closing it and playing on for a second keeps it out of the next picture.
    auto show = [&](const std::string& name, const std::function<void()>& open) {
        open();
        waitForWindow();
        look(name + device);
        EXPECT_THAT(cutTexts(*topWindow()), IsEmpty()) << name;
        closeWindows();
        play(1);
    };
    show("notifications", [] { NotificationSettingsWindow::of(); });
    show("rate", [] { RateUsWindow::of({}, {}); });
    show("push", [] { PushNotificationsWindow::of({}); });
    show("account", [] { MobileChooseSNWindow::of(); });
    show("code-device", [] { MobileCodeDeviceWindow::of({}); });
    // The code has to be there before its window opens, and with an hour left it does not run out
    // during the picture.
    patch({{"pkey", Value::record({{"key", "QB7-42K"}, {"ttl", NOW + 3600}})}});
    show("code", [] { MobileCodeWindow::of({}, {}); });
    show("two-games", [] { ChooseProfileWindow::of("msvk", otherGame(), {}, {}); });
    *Settings::LOCALE = "ru";
    // Comes last, because the locale set above would also apply to any window shown after it.
    show("account-ru", [] { MobileChooseSNWindow::of(); });
}

INSTANTIATE_TEST_SUITE_P(Screens, AccountScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

// `open` is a plain function pointer, so the lambdas in the list below cannot capture anything.
struct Opener {
    const char* name;
    void (*open)();
};
class ClosedAccountWindows : public AccountWindows, public testing::WithParamInterface<Opener> {};

TEST_P(ClosedAccountWindows, LeaveNothingBehind)
{
    checkClosing(GetParam().open);
}

// GoogleTest accepts letters, digits and underscores in these names and wants them unique, hence
// `deviceCode` and not `device-code`.
INSTANTIATE_TEST_SUITE_P(
    All, ClosedAccountWindows,
    testing::Values(Opener{"reminders", [] { NotificationSettingsWindow::of(); }},
                    Opener{"stars", [] { RateUsWindow::of({}, {}); }},
                    Opener{"prompt", [] { PushNotificationsWindow::of({}); }},
                    Opener{"accounts", [] { MobileChooseSNWindow::of(); }},
                    Opener{"deviceCode", [] { MobileCodeDeviceWindow::of({}); }},
                    Opener{"ownCode", [] { MobileCodeWindow::of({}, {}); }},
                    Opener{"twoGames",
                           [] { ChooseProfileWindow::of("msvk", AccountWindows::otherGame(), {}, {}); }}),
    [](const auto& info) { return std::string(info.param.name); });

class Reminders : public AccountWindows {
protected:
    // Opens the window and lets it settle, so the tests of this fixture start with it on top.
    Reminders()
    {
        NotificationSettingsWindow::of();
        play(2);
    }

    static ScrollContainer& list()
    {
        // The cast to a reference throws if the layout changes, which fails the test at once
        // instead of using a null pointer.
        return dynamic_cast<ScrollContainer&>(*content().need<Clip>("list").getChildAt(0));
    }
    // Counted through a group, from its title on.
    static Clip& row(int group, int number)
    {
        // Number 0 is the title of the group, so its reminders start at 1. The clip that is wanted
        // sits inside a wrapper, hence the second `getChildAt(0)`.
        auto& rows = dynamic_cast<Clip&>(*list().viewPort().getChildAt(group));
        return dynamic_cast<Clip&>(*dynamic_cast<Clip&>(*rows.getChildAt(number)).getChildAt(0));
    }
    // To a part of the track, counted from its left end.
    void drag(const char* knob, double part)
    {
        // Measured in stage coordinates, the ones the finger moves in. A part below 0 or above 1
        // aims past the end of the track: 2 is a whole track length beyond the right end.
        const Rectangle track =
            content().need<Clip>("time_settings").getChildAt(0)->getBounds(Game::getStage());
        fingers.press(content().need(std::string("time_settings.") + knob));
        // A frame passes after the press, the move and the release, so that they are handled one
        // after another.
        step();
        fingers.moveTo({track.x + track.width * part, track.y});
        step();
        fingers.release();
        step();
    }
    static std::string hours() { return content().need<ClipText>("time_desc").text(); }
    // Gives one value for each `setnotif` request, in order, so comparing with a single element
    // also proves that there was a single request.
    std::vector<std::string> saved(const char* variable) const
    {
        std::vector<std::string> values;
        for (server::Variables& request : sent("setnotif"))
            values.push_back(request[variable]);
        return values;
    }
};

TEST_F(Reminders, AreSavedOnceTheyHaveSettled)
{
    play(Notifications::SAVE_DELAY + 1);
    EXPECT_THAT(saved("notif"), IsEmpty()) << "nothing was changed";
    tap(row(0, 1).need("checker"));
    // The second tap brings the reminder back to where it was, yet it is still among the saved
    // ones, as `1:1`.
    tap(row(0, 1).need("checker"));
    tap(row(0, 3).need("checker"));
    picture("notifications-switched");
    // Closing the window must not lose the changes; they still go out, together in one request.
    closeWindows();
    play(Notifications::SAVE_DELAY + 1);
    EXPECT_THAT(saved("notif"), ElementsAre("1:1|3:1"));
}

TEST_F(Reminders, StayAsTheyAreWhenTheListScrolls)
{
    fingers.press(row(0, 4).need("checker"));
    step();
    // Ten moves of 12 make a drag of 120 upwards. It starts on a checker but has to scroll the
    // list without switching the reminder.
    for (int i = 0; i < 10; ++i) {
        fingers.moveBy({0, -12});
        step();
    }
    fingers.release();
    play(1);
    EXPECT_GT(list().verticalScrollPosition(), 0);
    play(Notifications::SAVE_DELAY + 1);
    EXPECT_THAT(saved("notif"), IsEmpty());
}

// Either knob pushes the other along.
TEST_F(Reminders, ComeAtTheHoursOfTheSlider)
{
    EXPECT_THAT(hours(), testing::HasSubstr("10:00 - 21:00"));
    // Aims far past the right end: the left knob stops at 24 and takes the right one along.
    drag("btn_left", 2);
    EXPECT_THAT(hours(), testing::HasSubstr("24:00 - 24:00"));
    picture("notifications-late");
    // 0.51 of 24 hours is 12.24, which becomes 12. The left knob stood at 24 and is pushed down
    // with it.
    drag("btn_right", 0.51);
    EXPECT_THAT(hours(), testing::HasSubstr("12:00 - 12:00"));
    drag("btn_left", -1);
    EXPECT_THAT(hours(), testing::HasSubstr("0:00 - 12:00"));
    play(Notifications::SAVE_DELAY + 1);
    // Three drags lead to one request, which carries the last hours.
    EXPECT_THAT(saved("notif_tm"), ElementsAre("0:12"));
}

// Stars

class Rating : public AccountWindows {
protected:
    static std::string stored()
    {
        return Mobile::getSystemUtils()->getSettings(MobileSystemSettingsKeys::SETTING_RATE_US_COMPLETE);
    }
    // The two callbacks leave different marks in `answers`: the first the bare number of stars,
    // the second stars, email and message joined by bars.
    void open()
    {
        const Ref<RateUsWindow> window = RateUsWindow::of(
            Callback([this](int stars) { answers.push_back(std::to_string(stars)); }),
            Callback([this](int stars, const std::string& email, const std::string& message) {
                answers.push_back(std::to_string(stars) + "|" + email + "|" + message);
            }));
        play(2);
        shown = window;
    }

    // Weak, so that the test does not keep a closed window alive.
    Weak<RateUsWindow> shown;
    std::vector<std::string> answers;
};

TEST_F(Rating, OfAllStarsClosesAtOnce)
{
    open();
    tap("stars.star_2");
    // The later tap replaces the earlier one, so the answer is 5 and not 2.
    tap("stars.star_5");
    picture("rate-five");
    tap($("rate_us_rate"));
    EXPECT_THAT(answers, ElementsAre("5"));
    EXPECT_FALSE(topWindow());
    EXPECT_TRUE(*RateUsWindow::WAS_SHOWED);
}

TEST_F(Rating, OfFewStarsAsksWhy)
{
    std::string message;
    // Twelve rounds of 36 characters make 432, more than the 300 that are passed on.
    while (message.size() < 400)
        message += "More buns and fewer crumbs, please! ";
    open();
    tap("stars.star_3");
    tap($("rate_us_rate"));
    EXPECT_THAT(answers, IsEmpty());
    // The form may be sent empty, which gives `3||`, and it stays open for a second try.
    tap($("send"));
    type("low_rate.email", "mila@oven.example");
    type("low_rate.message", message);
    picture("rate-typing");
    tap("title");
    picture("rate-form");
    tap($("send"));
    EXPECT_THAT(answers, ElementsAre("3||", "3|mila@oven.example|" + message.substr(0, 300)));
    // The thanks are shown from outside, by whoever received the answer; sending alone leaves the
    // form in place.
    shown->showThanks();
    play(1.5);
    picture("rate-thanks");
    tap($("back_to_game"));
    EXPECT_FALSE(topWindow());
}

TEST_F(Rating, NeedsANetwork)
{
    // Without a network `of` returns an empty reference and leaves `WAS_SHOWED` unset.
    runtime->facts().networkInterfaces.clear();
    EXPECT_FALSE(RateUsWindow::of({}, {}));
    EXPECT_FALSE(*RateUsWindow::WAS_SHOWED);
}

TEST_F(AccountWindows, APromptAnswersAndStays)
{
    std::vector<std::string> answers;
    PushNotificationsWindow::of(Callback([&answers] { answers.push_back("yes"); }),
                                Callback([&answers] { answers.push_back("no"); }));
    waitForWindow();
    tap("btn_play");
    tap("btn_exit");
    EXPECT_THAT(answers, ElementsAre("yes", "no"));
    // The window calls back but does not close itself. Closing is left to the caller, as the next
    // test shows with `showPushNotificationsWindow`.
    EXPECT_TRUE(topWindow());
}

TEST_F(AccountWindows, TheStartGoesOnWithThePromptsAnswer)
{
    const auto build = make<BuildSettings>(BuildType::MOBILE_IOS, false);
    std::vector<std::string> told;
    // Opens no window, so there is nothing more to wait for and `over` follows directly.
    auto openNext = [&told] {
        told.emplace_back("next");
        return Ref<CommonWindow>();
    };
    Mobile::getInstance()->showPushNotificationsWindow(openNext).then(
        Callback([&told] { told.emplace_back("over"); }));
    waitForWindow();
    // Escape is no answer: the window stays, and the list compared at the end holds nothing from
    // it.
    runtime->nativeStage().pressKey(KeyboardController::ESCAPE);
    play(1);
    EXPECT_TRUE(topWindow());
    tap("btn_exit");
    EXPECT_THAT(told, ElementsAre("next", "over"));
    EXPECT_FALSE(topWindow());
}

// Accounts

TEST_F(AccountWindows, ACodeIsTypedBeforeItIsSent)
{
    std::vector<std::string> codes;
    MobileCodeDeviceWindow::of(Callback([&codes](const std::string& code) { codes.push_back(code); }));
    play(2);
    // Confirming sends nothing, neither with the field untouched nor after empty text was entered.
    tap($("confirm"));
    type("code", "");
    tap($("confirm"));
    EXPECT_THAT(codes, IsEmpty());
    // Seventeen characters are typed and the first fifteen are sent.
    type("code", "0123456789ABCDEFG");
    picture("code-typed");
    tap($("confirm"));
    EXPECT_THAT(codes, ElementsAre("0123456789ABCDE"));
    EXPECT_FALSE(topWindow());
}

TEST_F(AccountWindows, ACodeThatIsOverIsRenewedOnce)
{
    auto setCode = [](int seconds) {
        // Counted from the current game time and not from `NOW`, because renewals set a code when
        // seconds have already passed.
        patch({{"pkey", Value::record({{"key", "QB7-42K"}, {"ttl", GameTimer::get() + seconds}})}});
    };
    int renewals = 0;
    bool hasFresh = true;
    // Reports back through `onFresh` whether or not there is a new code, so the window has to find
    // out by itself that the old one is still in place.
    auto renew = [&](const Callback<>& onFresh) {
        ++renewals;
        if (hasFresh)
            setCode(5);
        onFresh();
    };
    auto text = [](const char* name) { return content().need<ClipText>(name).text(); };
    setCode(3);
    MobileCodeWindow::of({}, Callback(renew));
    play(2);
    EXPECT_EQ(text("code.text"), "QB7-42K");
    EXPECT_EQ(renewals, 0);
    // The code ends after 3 s and is renewed for 5 more, so at 6 s about two seconds are left.
    play(4);
    EXPECT_EQ(renewals, 1);
    EXPECT_THAT(text("code.time_left"), testing::HasSubstr("00:00:0"));
    hasFresh = false;
    // The second code runs out and its renewal brings nothing. The window then shows that there is
    // no code and does not ask again for the rest of the 15 s.
    play(15);
    EXPECT_EQ(renewals, 2);
    EXPECT_EQ(text("code.text"), $("code_window_mobile_no_code"));
}

TEST_F(AccountWindows, OneOfTwoGamesGoesOn)
{
    std::vector<std::string> answers;
    auto open = [&] {
        answers.clear();
        ChooseProfileWindow::of("msvk", otherGame(), Callback([&answers] { answers.push_back("network"); }),
                                Callback([&answers] { answers.push_back("device"); }));
        play(2);
    };
    open();
    tap("btn_info");
    play(1);
    picture("two-games-why");
    tap($("ok"));
    // Staying with the game on the device needs no further question, and closing the window below
    // counts as the same answer.
    tap("item_0.btn");
    EXPECT_THAT(answers, ElementsAre("device"));

    open();
    tap("btn_close");
    EXPECT_THAT(answers, ElementsAre("device"));
    // Taking the other game has to be confirmed first; `no` keeps the one on the device.
    for (auto [answer, chosen] : {std::pair("no", "device"), {"yes", "network"}}) {
        open();
        tap("item_1.btn");
        play(1);
        picture("two-games-sure");
        tap($(answer));
        play(1);
        EXPECT_THAT(answers, ElementsAre(chosen));
        EXPECT_FALSE(topWindow());
    }
    // With level 2 against 31 the question is not put at all: the network's game is chosen and no
    // window stays.
    patch({{"level", 2}});
    open();
    EXPECT_THAT(answers, ElementsAre("network"));
    EXPECT_FALSE(topWindow());
}

const std::string VK = "com.korvani.libs.ane.AirVkontakte";

TEST_F(AccountWindows, ANetworkThatIsMissingHereSaysSo)
{
    // Scripted before connecting, since the failure has to meet the very first call to the
    // extension.
    ExtensionHost::current().script(VK, "init", ScriptedAnswer::error());
    Mobile::getSocialConnector()->connect("msvk");
    play(10);
    EXPECT_FALSE(MapPreloader::getInstance());
    picture("account-unsupported");
    tap($("ok"));
    EXPECT_FALSE(topWindow());
}

TEST_F(AccountWindows, ALinkedNetworkThatForgotThePlayerIsOfferedAgain)
{
    ExtensionHost::current().script(VK, "login", ScriptedAnswer::ok());
    Social::request(make<Login>("msvk"));
    play(1);
    // The case under test: a network is linked, yet the player is not logged in to it. The link is
    // stored as `vk`, although the login was asked for as `msvk`.
    ASSERT_EQ(Social::linkedNetwork(), "vk");
    ASSERT_FALSE(Social::isLogged());
    MobileChooseSNWindow::of();
    play(2);
    picture("account-forgotten");
    tap("btn_vk");
    EXPECT_FALSE(topWindow());
    play(3);
}

// The loading screen of a first start asks whether to send it again, and the link goes on with the answer.
TEST_F(AccountWindows, ALostConnectionOnlyDelaysALink)
{
    Social::setProvider(make<MobileServiceProvider>(Ref(Social::provider())));
    // With the loading screen up, the question about sending again appears on it and not as a
    // window, which is why `topWindow` is empty further down.
    Game::getMainContainer()->getPreloader()->setVisible(true);
    transport->answer("auth.php", {.status = 500});
    *CodeSocialMobileAdapter::token = "typed";
    Mobile::getSocialConnector()->connect(CodeSocialMobileAdapter::NAME);
    play(10);
    picture("linking-offline");
    EXPECT_FALSE(topWindow());
    const Value refusal = Value::record({{"info", "unknown"}});
    // The new answer must be in place before the tap, because the tap sends the request again.
    // This time the server can be reached but refuses the code, so the link ends with a message.
    transport->answer("auth.php", {.body = std::string(textOf(Amf3::encode(refusal)))});
    tap(Settings::getNoInternetBtnText());
    play(10);
    EXPECT_FALSE(MapPreloader::getInstance());
    picture("linking-wrong-code");
    tap($("ok"));
    EXPECT_FALSE(topWindow());
}

}
}

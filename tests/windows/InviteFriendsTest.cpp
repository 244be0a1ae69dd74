#include "global/Settings.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/friends/InviteFriendsWindow.h"
#include "gui/windows/mobile/MobileChooseSNWindow.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "platform/controls/TextInput.h"
#include "social/Social.h"
#include "tests/kit/Network.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/friends/Friends.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Screen {
    const char* name;
    int width;
    int height;
};

class Invitations : public WindowTest {
protected:
    explicit Invitations(const Screen& screen = {"", 1600, 900}) : WindowTest(screen.width, screen.height)
    {
        Social::setAdapter(network);
        *Settings::AVATARS_COUNT = 12;
    }

    // People write their names as they like.
    void meet(size_t count)
    {
        const std::pair<const char*, const char*> names[] = {
            {"Anna", "Holm"},     {"Johanna-Wilhelmina", "van der Zandschulp-Oosterbeek"},
            {"Сергей", "Иванов"}, {"<b>Bo</b>", "&amp; <font size='90'>Co"},
            {"Łukasz", "Żółć"},   {"Ñandú", "Ğüneş"},
            {"Zoë", ""},          {"", "Nobody"},
            {"J. R.", "O'Neill"}, {"Mia", "Æbleskov"},
            {"Hanne", "Ek"},      {"Pneumonoultramicroscopicsilicovolcanoconiosis", "X"},
            {"Last", "One"}};
        Profiles page;
        for (size_t i = 0; i < count; ++i) {
            Ref<Profile> person = make<Profile>("friend " + std::to_string(i), names[i].first);
            person->sname = names[i].second;
            person->photo = Settings::getAvaUrl(int(i) % 12 + 1);
            page.page.push_back(person);
        }
        network->others = {page};
        Game::initFriends({});
        play(1);
    }
    void open()
    {
        InviteFriendsWindow::of();
        play(2);
    }
    void type(const std::string& text)
    {
        tap("search");
        runtime->nativeStage().enterText(text);
        play(0.2);
    }
    static List& list()
    {
        return dynamic_cast<List&>(*topWindow()->getContent().need<Clip>("list").getChildAt(0));
    }
    static bool isLocked(const char* arrow)
    {
        return topWindow()->getContent().need<ButtonClipOver>(arrow).isLocked();
    }

    Ref<Network> network = make<Network>();
};

class InvitationScreens : public Invitations, public testing::WithParamInterface<Screen> {
protected:
    InvitationScreens() : Invitations(GetParam()) {}
};

TEST_P(InvitationScreens, LookFinished)
{
    const std::string device = std::string("-") + GetParam().name;
    meet(0);
    open();
    picture("invite-nobody" + device);
    closeWindows();
    meet(13);
    open();
    look("invite" + device);
    EXPECT_THAT(cutTexts(*topWindow()), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Screens, InvitationScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(Invitations, GoToWhoeverIsFoundByName)
{
    meet(13);
    open();
    EXPECT_FALSE(InviteFriendsWindow::of(false)) << "there is one";
    auto found = [] { return list().data()->length(); };
    EXPECT_EQ(found(), 13);
    EXPECT_TRUE(isLocked("btn_left"));
    EXPECT_FALSE(isLocked("btn_right"));
    tap("btn_right");
    EXPECT_TRUE(isLocked("btn_right"));

    type("NNE");
    EXPECT_EQ(found(), 1);
    EXPECT_TRUE(isLocked("btn_right"));
    type("?");
    EXPECT_EQ(found(), 0);
    picture("invite-not-found");
    for (auto [typed, count] : {std::pair("иванов", 1), {".", 1}, {"", 13}}) {
        auto& search = topWindow()->getContent().need<TextInput>("search");
        search.setText(typed);
        EXPECT_EQ(found(), count) << typed;
    }
}

TEST_F(Invitations, CloseAllWindowsHoweverTheyWent)
{
    meet(13);
    for (bool isTaken : {true, false}) {
        if (!isTaken)
            network->answer.reset();
        MobileChooseSNWindow::of();
        play(2);
        EXPECT_FALSE(InviteFriendsWindow::of()) << "there is another window";
        InviteFriendsWindow::of(false);
        play(2);
        tap("Сергей\nИванов");
        play(1);
        EXPECT_FALSE(topWindow());
    }
    EXPECT_THAT(network->requests, ElementsAre("friend 2", "friend 2"));
}

TEST_F(Invitations, AreNotSentByScrolling)
{
    meet(13);
    open();
    fingers.press(list());
    step();
    for (int i = 0; i < 10; ++i) {
        fingers.moveBy({-10, 0});
        step();
    }
    fingers.release();
    play(1);
    EXPECT_THAT(network->requests, IsEmpty());
    EXPECT_TRUE(topWindow());
}

TEST_F(Invitations, MayBeClosedAtAnyMoment)
{
    meet(3);
    checkClosing([] { InviteFriendsWindow::of(); });
}

}
}

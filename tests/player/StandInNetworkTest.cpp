#include "global/viral/Viral.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "tests/player/PlayerTest.h"
#include "userData/friends/Friends.h"

namespace quenbrook {
namespace {

class LinkedNetwork : public PlayerTest {
protected:
    // Headless, every question is answered with yes.
    void request(const Ref<SocialAction>& action)
    {
        Social::request(action, Callback([this] { ++answers; }));
        play(0.5);
    }

    int answers = 0;
};

TEST_F(LinkedNetwork, HasFriendsWhileThePlayerIsLoggedIn)
{
    EXPECT_FALSE(Social::isLogged());
    request(make<Login>("msfb"));
    EXPECT_TRUE(Social::isLogged());
    EXPECT_EQ(Social::linkedNetwork(), "fb");
    request(make<Login>("msvk"));
    EXPECT_EQ(Social::linkedNetwork(), "vk");
    Game::initFriends({});
    play(1);
    EXPECT_EQ(Game::getFriends()->getNotInApp().size(), 13u);

    Viral::levelUp(Callback([this] { ++answers; }));
    Viral::invite(Callback([this] { ++answers; }));
    request(make<SocialRequest>("Come!", "f1"));
    EXPECT_EQ(answers, 5);
    request(make<Logout>());
    EXPECT_FALSE(Social::isLogged());
    EXPECT_EQ(Social::linkedNetwork(), "");
}

}
}

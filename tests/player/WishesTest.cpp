/*
 * Feeds a player's wish lists with user-data patches and friend replies and checks which wishes
 * stay. Most steps start from knowFriends, since an incoming wish is judged against the friends
 * loaded by then. Time is set to NOW in the constructor, and wishes expire by moving GameTimer by
 * hand.
 */
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/gameEvents/GameEvent.h"
#include "tests/player/FriendsTest.h"
#include "userData/friends/UserWishes.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class Wishes : public FriendsOfAPortal {
protected:
    Wishes()
    {
        GameTimer::update(NOW);
        // The lambda captures the fixture, so it is bound to listener: disposing that in the
        // destructor ends the subscription before changes is gone.
        Game::getInstance()->addEventListener(GameEventTypes::UPDATE_REQUESTS,
                                              Callback(&listener, [this] { ++changes; }));
    }
    ~Wishes() override { listener.dispose(); }

    void knowFriends(std::initializer_list<std::pair<const char*, int>> levels)
    {
        std::vector<std::string> uids;
        for (auto [uid, level] : levels)
            uids.emplace_back(uid);
        network->players = {page(uids)};
        // The page of ids and the levels are both set before loadFriends runs.
        know(levels);
        loadFriends();
    }
    static UserWishes& own() { return *player().getWishes(); }
    static std::vector<std::string> keysOf(const UserWishes::Wishes& wishes)
    {
        std::vector<std::string> keys;
        for (const Ref<UserWish>& wish : wishes)
            keys.push_back(wish->getFKey());
        return keys;
    }

    struct : Disposable {
    } listener;
    int changes = 0;
};

TEST_F(Wishes, ComeFromFriendsAndAreWithdrawn)
{
    // Before the friends are listed, nobody is taken for a stranger.
    patch({{"reqin", Value::record({{"a:1", 1}, {"b:3", 57}, {"gone:4", 1}, {"ad:5", 8}})}});
    EXPECT_EQ(own().getInWishes().size(), 4u);
    // Loading the friends sifts what is already held: gone:4 is dropped, while ad:5 stays although
    // no friend is called ad.
    knowFriends({{"a", 3}, {"b", 2}});
    EXPECT_THAT(keysOf(own().getInWishes()), UnorderedElementsAre("a:1:1", "b:3:57", "ad:5:8"));

    // One of each type from a friend
    patch({{"reqin", Value::record({{"a:1", "0"}, {"b:3", 99}, {"b:4", 0}})}});
    // The text "0" withdraws a:1 just as a number would, and 99 does not replace the 57 that b:3
    // already holds.
    EXPECT_THAT(keysOf(own().getInWishes()), UnorderedElementsAre("b:3:57", "ad:5:8"));

    changes = 0;
    patch({{"level", 5}});
    // A patch of the level alone, with no request in it, is announced once as a request update.
    EXPECT_EQ(changes, 1);
    own().deleteInRequest(*own().getInviteInWish("b"));
    EXPECT_THAT(keysOf(own().getInWishes()), ElementsAre("ad:5:8"));

    patch({{"reqhlp", Value::record({{"a:3:57", 1}, {"gone:1:1", 1}})}});
    EXPECT_THAT(keysOf(own().getHelpedWishes()), ElementsAre("a:3:57"));
    // This wish carries no 57, yet it removes a:3:57, so friend and type are enough to match.
    own().deleteHelpedRequest(
        *make<UserWish>(UserWish::Content{.type = UserWishType::ITEM, .friendUid = "a"}));
    EXPECT_THAT(own().getHelpedWishes(), IsEmpty());
}

TEST_F(Wishes, ThatGoToEverybodyEnd)
{
    knowFriends({{"a", 3}});
    auto ask = [&](const std::string& wishes) {
        reply({{"fids", Value::record({{"a", Value::record({{"globwish", wishes}})}})}});
        return keysOf(own().getInWishes());
    };
    const std::string later = ":" + std::to_string(NOW + 10);
    const std::string past = ":" + std::to_string(NOW - 1);
    // Of five entries one becomes a wish, 3:57 with its end at NOW + 10. 1:1 ended at NOW - 1; 4:1
    // and 9:1 are left out although their time lies ahead.
    EXPECT_THAT(ask("3:57" + later + ",1:1" + past + ",4:1" + later + ",9:1" + later + ",nonsense"),
                ElementsAre("a:3:57"));
    // A reply about the friend without globwish leaves the earlier wish in place.
    reply({{"fids", Value::record({{"a", Value::record({{"level", 4}})}})}});
    EXPECT_EQ(own().getInWishes().size(), 1u);
    GameTimer::update(NOW + 11 + Settings::WALL_POST_ACTIVE_TIME);
    EXPECT_THAT(own().getInWishes(), IsEmpty());
}

TEST_F(Wishes, OfMoneyAreCounted)
{
    knowFriends({{"a", 3}, {"b", 2}, {"c", 1}});
    Friend& a = *Game::getFriends()->getById("a");
    *Settings::MONEY_FROM_FRIENDS_COUNT = 0;
    EXPECT_FALSE(a.canGetMoney());
    *Settings::MONEY_FROM_FRIENDS_COUNT = 2;
    EXPECT_TRUE(a.canGetMoney());
    EXPECT_TRUE(a.canSendMoney());
    // The entry a:7 closes sending to a but not getting from a. The bonus from b counts as one of
    // the two allowed.
    patch({{"reqout", Value::record({{"a:7", 1}})}, {"wishbonus", Value::record({{"b", 1}})}});
    EXPECT_FALSE(a.canSendMoney());
    EXPECT_TRUE(a.canGetMoney());
    EXPECT_FALSE(Game::getFriends()->getById("b")->canGetMoney());
    // With b and c the count reaches the limit of 2, which closes getting from a as well, though a
    // gave nothing.
    patch({{"wishbonus", Value::record({{"b", 1}, {"c", 1}})}});
    EXPECT_FALSE(a.canGetMoney());
}

TEST_F(Wishes, WakeUpThreeAtMost)
{
    knowFriends({{"a", 1}, {"b", 1}, {"c", 1}, {"d", 1}, {"e", 1}});
    patch({{"reqout", Value::record({{"a:4", 1}, {"nobody:4", 1}})}});
    own().generateWakeupWishes();
    // The second call adds no further wish: one is still proposed below.
    own().generateWakeupWishes();
    const UserWishes::Wishes proposed = own().getInWishes();
    ASSERT_EQ(proposed.size(), 1u);
    EXPECT_NE(proposed[0]->getFriendUid(), "a");
    EXPECT_TRUE(Game::getFriends()->getById("a")->isWakeuped());
    EXPECT_EQ(proposed[0]->getRequestDesc(), "@request_wakeup_ask");
    EXPECT_EQ(proposed[0]->getInviteFKey(UserWishStatus::OUT), "invite_request:1:4:1");
    // Four of the five friends are left to ask, because a:4 in reqout marks a as woken already.
    EXPECT_EQ(proposed[0]->getAvailableInAppFriendsToSend().size(), 4u);
}

}
}

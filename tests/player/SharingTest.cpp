#include "core/buildSettings/BuildType.h"
#include "global/Settings.h"
#include "global/viral/Viral.h"
#include "localization/Localization.h"
#include "platform/runtime/Runtime.h"
#include "staticData/collections/Collection.h"
#include "staticData/maps/Maps.h"
#include "staticData/monsters/Monsters.h"
#include "tests/player/FriendsTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::Pair;
using testing::UnorderedElementsAre;

class Sharing : public FriendsOfAPortal {
protected:
    Sharing()
    {
        Localization::init(
            Value::record({{"viral_new_map_title", "New, and open"}, {"viral_new_map_desc", "Come to @1!"}}));
    }

    Callback<> count()
    {
        return Callback([this] { ++calls; });
    }
    // How often the shares call back that windows wait for, and the others.
    std::pair<int, int> share()
    {
        std::pair<int, int> answers;
        Viral::levelUp(count());
        Viral::newMap(map(), count());
        Viral::collection(*Collection::NULL_COLLECTION(), count());
        play(0.1);
        answers.first = std::exchange(calls, 0);
        Viral::monsterOut(monster(), count());
        Viral::jackpot(count());
        Viral::legend(count());
        Viral::weekTop(3, count());
        Viral::shareAboutGame(count());
        play(0.1);
        answers.second = std::exchange(calls, 0);
        return answers;
    }
    static const Map& map() { return *Game::getStaticData()->getMaps()->getAll().front(); }
    static const Monster& monster() { return *Game::getStaticData()->getMonsters()->getAll().front(); }

    int calls = 0;
};

// Windows that wait for their share must close, however that went.
TEST_F(Sharing, OnAWall)
{
    EXPECT_EQ(share(), std::pair(3, 5));
    ASSERT_EQ(network->posts.size(), 8u);
    const WallPost::Content& post = network->posts[1];
    EXPECT_THAT(post.body, testing::HasSubstr(map().getName()));
    EXPECT_THAT(post.image, EndsWith("viral_map_loc_" + std::to_string(map().getTVid()) + ".jpg"));
    EXPECT_EQ(post.params["ref"].toText(), "wallpost");

    network->answer = false;
    EXPECT_EQ(share(), std::pair(3, 0));
    network->answer.reset();
    EXPECT_EQ(share(), std::pair(3, 0));
    EXPECT_EQ(network->posts.size(), 24u);

    // A portal without walls
    network->flashVars().set("sn", "site");
    EXPECT_EQ(share(), std::pair(3, 0));
    EXPECT_EQ(network->posts.size(), 24u);
}

TEST_F(Sharing, AsAStoryCallsBackBeforeItIsTold)
{
    network->flashVars().set("sn", "fb");
    network->setLocale("en");
    EXPECT_EQ(share(), std::pair(3, 5));
    EXPECT_TRUE(network->posts.empty());
    ASSERT_EQ(network->stories.size(), 8u);
    const Story& newMap = network->stories[1];
    EXPECT_EQ(newMap.toText(), "action=new; obj=map; userMessage=");
    EXPECT_THAT(newMap.params,
                UnorderedElementsAre(Pair("title", "New,%20and%20open"),
                                     Pair("descr", testing::Not(testing::HasSubstr(" "))),
                                     Pair("id", std::to_string(map().getTVid())), Pair("lang", "en")));
    EXPECT_THAT(network->stories[6].params.back(), Pair("id", "3"));
}

TEST_F(Sharing, InvitationsNeedNoWall)
{
    network->flashVars().set("sn", "site");
    int errors = 0;
    auto invite = [&] {
        Viral::invite(count(), Callback([&errors] { ++errors; }));
        play(0.1);
        return std::pair(std::exchange(calls, 0), std::exchange(errors, 0));
    };
    EXPECT_EQ(invite(), std::pair(1, 0));
    network->answer = false;
    EXPECT_EQ(invite(), std::pair(0, 0));
    network->answer.reset();
    EXPECT_EQ(invite(), std::pair(0, 1));
    EXPECT_EQ(network->invitations.size(), 3u);
}

// The address comes from the portal.
TEST_F(Sharing, OpensOnlyWebPages)
{
    for (const char* page : {"https://portal/quenbrook", "file:///etc/passwd", ""}) {
        network->flashVars().set("commun", page);
        Viral::community();
    }
    EXPECT_THAT(runtime->outside().openedAddresses(), ElementsAre("https://portal/quenbrook"));
}

}
}

/*
 * Patches the player's maps, lands and monsters and checks both the resulting state and the events
 * announced for it. A test calls listen with an event type, after which each such event adds its
 * type to heard, so announcements can be counted as well as named. Most patches mix known and
 * unknown ids to show that the unknown ones are passed over. The test of the guest also goes
 * through the server: a queued answer, a played moment, then a look at the request that was sent.
 */
#include "global/gameEvents/UserDataEvent.h"
#include "platform/base/Text.h"
#include "staticData/areas/Areas.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/monsters/MonsterGroup.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/phenomenons/Phenomens.h"
#include "tests/player/PlayerTest.h"
#include "userData/areas/UserAreas.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonsters.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class World : public PlayerTest {
protected:
    static UserMap& place(int id) { return *player().getMaps()->getById(id); }
    static UserArea& land(int id) { return *player().getAreas()->getById(id); }
    static void patchMaps(std::initializer_list<ValueEntry> maps) { patch({{"maps", Value::record(maps)}}); }

    static std::vector<int> ids(const std::vector<Ref<MapMode>>& modes)
    {
        std::vector<int> result;
        for (const Ref<MapMode>& mode : modes)
            result.push_back(mode->getId());
        return result;
    }

    // What the game hears of it, by place, land or monster.
    void listen(const char* type)
    {
        // Keeps the pointer and not the text, so type has to outlive the subscription.
        Game::getInstance()->addEventListener(type, Callback([this, type] { heard.push_back(type); }));
    }
    std::vector<std::string> heard;
};

TEST_F(World, APlaceChangesOnlyWithItsOwnKey)
{
    listen(UserDataEvent::MAP_UPDATED);
    // Without id:3 in the record, the level and mode given for place 3 are not taken over.
    patchMaps({{"lid:3", 30101}, {"mode:3", 2}});
    EXPECT_EQ(place(3).getLevel(), 0);
    EXPECT_THAT(heard, IsEmpty());

    // The same values count once id:3 comes with them. In was_mode:2:3 the last number is the
    // place, and the list is read back with index 1; the unknown mode 99 drops out of 12:99:13.
    // All this makes one event, and id:999 adds none.
    patchMaps({{"id:3", 1}, {"lid:3", 30101}, {"mode:3", 2}, {"was_mode:2:3", "12:99:13"}, {"id:999", 1}});
    EXPECT_TRUE(place(3).isEnabled());
    EXPECT_EQ(place(3).getLevel(), 30101);
    EXPECT_EQ(place(3).getModeId(), 2);
    EXPECT_THAT(ids(place(3).getChangedMods(1)), ElementsAre(12, 13));
    EXPECT_THAT(place(3).getChangedMods(0), IsEmpty());
    EXPECT_EQ(heard.size(), 1u);

    // A zero for id:3 alone does not close an open place; it takes map3 with a zero beside it.
    patchMaps({{"id:3", 0}});
    EXPECT_TRUE(place(3).isEnabled());
    patchMaps({{"id:3", 0}, {"map3", 0}});
    EXPECT_FALSE(place(3).isEnabled());
}

TEST_F(World, ModesFollowEachOtherInACircle)
{
    // A row asks for before modes ahead of the current one and after modes behind it, so a full
    // answer has before + 1 + after entries.
    struct Case {
        int level, mode, base, before, after;
        std::vector<int> modes;
    };
    // At level 15 the circle has six modes: from mode 1 two steps back give 5 and 6. At level 7 it
    // has three, so 3 is followed by 1, and at level 1 mode 1 is its own neighbour. Mode 12 stands
    // outside the circle: it is shown itself, but its neighbours are counted from base 6, hence
    // 12, 1, 2. An unknown mode or base, here 99, gives an empty list.
    const Case cases[] = {
        {15, 3, 3, 2, 1, {1, 2, 3, 4}}, {15, 1, 1, 2, 1, {5, 6, 1, 2}}, {15, 12, 6, 0, 2, {12, 1, 2}},
        {7, 3, 3, 2, 1, {1, 2, 3, 1}},  {1, 1, 1, 2, 1, {1, 1, 1, 1}},  {15, 99, 1, 2, 1, {}},
        {15, 12, 99, 2, 1, {}},
    };
    for (const Case& state : cases) {
        SCOPED_TRACE(state.level * 100 + state.mode);
        load({{"level", state.level},
              {"maps", Value::record({{"id:1", 1}, {"mode:1", state.mode}})},
              {"mapmode", Value::record({{"m:1", state.base}})}});
        EXPECT_EQ(ids(place(1).getNextModes(state.before, state.after)), state.modes);
    }
}

TEST_F(World, AGuestCostsEnergyUntilItLeavesForItsToolOrItsPrice)
{
    loadArt();
    completeLoad();
    // Taken before the guest arrives, as the plain price that the guest's energy is later added
    // to.
    const int energy = place(1).getNeedEnergy();
    const Phenomen& guest = *Game::getStaticData()->getPhenomens()->getById(1);
    int calls = 0;
    const Callback<> count = Callback([&] { ++calls; });
    // With no guest on the place the call sends nothing and does not run the callback either.
    player().getMaps()->kickPhenomen(place(1), count);
    play(0.1);
    EXPECT_THAT(sent("phenom"), IsEmpty());
    EXPECT_EQ(calls, 0);

    // The guest is there because the place's mode is the guest's own mode. In phnm, 1 is the one
    // entry that yields an available guest; the gap and 77 yield none.
    patch({{"maps", Value::record({{"id:1", 1}, {"mode:1", guest.getMode()->getId()}})}, {"phnm", "1,,77"}});
    EXPECT_EQ(place(1).getNeedEnergy(), energy + guest.getEnergy());
    EXPECT_EQ(land(1).getMapWidthPhenomen(&guest), &place(1));
    EXPECT_TRUE(player().getMaps()->isAvailabePhenomenon(guest));
    EXPECT_EQ(player().getAvailablePhenoms().size(), 1u);

    // The answer sets the place to mode 2, and this is what makes the guest leave: hasPhenomenon
    // is false only after the reply was applied.
    answer("phenom",
           Value::record({{"user", Value::record({{"maps", Value::record({{"id:1", 1}, {"mode:1", 2}})}})}}));
    // With the tool in hand the request goes out without m2=1.
    own(guest.getKickItem(), 1);
    player().getMaps()->kickPhenomen(place(1), count);
    play(0.1);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(place(1).hasPhenomenon());
    EXPECT_THAT(sent("phenom"), ElementsAre(Not(HasSubstr("m2=1"))));

    // The guest is brought back by its mode, now with no tool but with money, so the same call
    // sends m2=1.
    patchMaps({{"id:1", 1}, {"mode:1", guest.getMode()->getId()}});
    own(guest.getKickItem(), 0);
    own(items().getMoney2Item(), 100);
    player().getMaps()->kickPhenomen(place(1), count);
    play(0.1);
    EXPECT_EQ(calls, 2);
    EXPECT_THAT(sent("phenom").back(), HasSubstr("m2=1"));
}

TEST_F(World, AFullGrownPortalOpensTheNextLand)
{
    listen(UserDataEvent::AREA_UPDATED);
    EXPECT_TRUE(land(1).isEnabled());
    EXPECT_EQ(land(1).getPortalLevel(), 1);
    EXPECT_EQ(land(2).getPortalLevel(), 2);
    // Level 6 of the first portal leaves land 2 closed and level 7 opens it; land 3 stays closed.
    // The two patches together make two announcements.
    patch({{"area", Value::record({{"prtl:1", 6}, {"prtl:77", 7}})}});
    EXPECT_FALSE(land(2).isEnabled());
    patch({{"area", Value::record({{"prtl:1", 7}})}});
    EXPECT_TRUE(land(2).isEnabled());
    EXPECT_FALSE(land(3).isEnabled());
    EXPECT_EQ(heard.size(), 2u);
}

TEST_F(World, MonstersComeStayAndGo)
{
    const UserMonsters& visitors = *player().getMonsters();
    auto visit = [&](const char* key, int health) {
        // Cleared first, so the returned count belongs to this patch alone.
        heard.clear();
        patch({{"monster", Value::record({{key, health}})}});
        return heard.size();
    };
    listen(UserDataEvent::MONSTER_UPDATED);
    EXPECT_EQ(visit("1:2:3", 1), 1u);
    // A counted reference, so the object can still be asked after the monster has left the list.
    const Ref<UserMonster> first(visitors.getMonsterOnPlace(1, 2));
    ASSERT_TRUE(first);
    EXPECT_EQ(visit("1:2:3", 1), 0u) << "it was there";
    // The first two numbers name the spot and the third the monster. Spot 1:2 holds one, so 4
    // drives out 3 and both changes are announced.
    EXPECT_EQ(visit("1:2:4", 1), 2u) << "one leaves, one comes";
    EXPECT_TRUE(first->isFull());
    EXPECT_FALSE(visitors.getMonsterOnMap(1, 3));
    EXPECT_EQ(visit("1:1:2", 1), 1u);

    // Although const, the value is filled by the call below: constness covers the handle, not the
    // record behind it.
    const Value arguments = Value::record();
    visitors.addParamsToAddMonstersQuery(2, arguments);
    EXPECT_EQ(arguments.size(), 0u);
    visitors.addParamsToAddMonstersQuery(1, arguments);
    EXPECT_EQ(arguments["mnstr"].toText(), "1:2:4,1:1:2");

    // Health 0 takes the monster away.
    EXPECT_EQ(visit("1:2:4", 0), 1u);
    // An unknown monster still clears the spot, so 1:1:2 leaves, but nothing is put there: one
    // event instead of two.
    EXPECT_EQ(visit("1:1:777", 1), 1u) << "nobody takes its place";
    EXPECT_EQ(visit("broken", 1), 0u);
    EXPECT_THAT(visitors.getAllByAreaId(1), IsEmpty());
}

TEST_F(World, TheHintNamesWhomThePlayerMayMeet)
{
    const UserMonsters& visitors = *player().getMonsters();
    EXPECT_EQ(visitors.getPossibleMonsterHint(), "");
    EXPECT_FALSE(visitors.wasMonstersOnArea(1));
    patch({{"mnstr", "3,99"}});
    patch({{"mnstr", ""}});
    // Number 99 brings no group, and the second patch does not take away the one that came with 3.
    ASSERT_EQ(visitors.getWasMonsterGroups().size(), 1u);
    EXPECT_TRUE(visitors.wasMonstersOnArea(2));
    // The names are read from the static data, so the test does not depend on their wording.
    const std::string kinds = join({Game::getStaticData()->getMonsters()->getById(6)->getName(),
                                    Game::getStaticData()->getMonsters()->getById(7)->getName()},
                                   ", ");
    EXPECT_THAT(visitors.getPossibleMonsterHint(),
                AllOf(testing::StartsWith("<br><br>"), HasSubstr("<br> • "), HasSubstr(" (" + kinds + ")")));
}

}
}

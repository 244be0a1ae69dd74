#include "game/area/AreaContainer.h"
#include "game/area/AreaViewPort.h"
#include "game/area/Balloon.h"
#include "game/area/monsters/MonsterClip.h"
#include "game/area/monsters/MonsterPlace.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/quests/QuestIcon.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/QuestsPanel.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/GameExitWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/LevelExitWindow2.h"
#include "gui/windows/monsters/MonsterOutWindow2.h"
#include "server/content/Content.h"
#include "staticData/collections/Collections.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monsters.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonsters.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The first land. Its places 1 and 2 are open.
class WorldMap : public WindowTest {
protected:
    WorldMap()
    {
        Value maps = Value::record();
        for (int id : {1, 2})
            for (const char* key : {"id:", "lid:", "mode:"})
                maps.set(key + std::to_string(id), 1);
        patch({{"level", 20}, {"maps", maps}});
        play(0.5);
    }

    static AreaContainer& area() { return *Game::getMainContainer()->getAreaContainer(); }
    static Clip& house(int mapId)
    {
        return *area().getMapClip(*Game::getUser()->getMaps()->getById(mapId)->getMap());
    }
    static DisplayObject& portal() { return dynamic_cast<Clip&>(*house(2).parent()).need("portal"); }
    static MonsterPlace& spot(int number) { return *area().getMonsterPlaces().at(number - 1); }
    // The kinds of all figures on a spot, also of those that leave.
    static std::vector<int> figuresOn(int number)
    {
        std::vector<int> kinds;
        const Clip& content = spot(number).getContent();
        for (int i = 0; i < content.numChildren(); ++i)
            if (auto* figure = dynamic_cast<MonsterClip*>(content.getChildAt(i)))
                kinds.push_back(figure->getMonster()->getId());
        return kinds;
    }
    static void tellDipling(const std::string& key, int health)
    {
        patch({{"monster", Value::record({{key, health}})}});
    }
    static std::vector<std::string> openWindows()
    {
        std::vector<std::string> names;
        const WindowContainer& layer = *Game::getMainContainer()->getWindowContainer();
        for (int i = 0; i < layer.numChildren(); ++i)
            if (auto* window = dynamic_cast<CommonWindow*>(layer.getChildAt(i)))
                names.push_back(window->getClassName());
        return names;
    }
};

// Quest 10 feeds the portal of the first land, quest 27 that of the second.
TEST_F(WorldMap, APortalIsFedWhereItStands)
{
    auto feed = [this](int quest) {
        patch({{"quests", Value::record({{"qst:1", quest}, {"tsk:1", "6"}})}});
        tap(portal());
        return sent("questend").size();
    };
    EXPECT_EQ(feed(27), 0u);
    EXPECT_THAT(openWindows(), ElementsAre("ChooseAreaWindow"));
    closeWindows();
    EXPECT_EQ(feed(10), 1u);
    play(5);
}

// A window that loads what it shows leaves time for another tap.
TEST_F(WorldMap, AnImpatientTapOpensOneWindow)
{
    tellDipling("1:1:1", 1);
    play(3);
    HudContainer& hud = *Game::getMainContainer()->getHudContainer();
    const std::pair<const DisplayObject*, std::string> targets[] = {
        {&house(2), "GameEnterWindow"},
        {&house(4), "MapLockedWindow"},
        {&spot(1).getContent(), "GameEnterWindow"},
        {&portal(), "ChooseAreaWindow"},
        {&hud.getBottomPanel()->getContent()->need("btn_portal"), "ChooseAreaWindow"},
        {&hud.getExpAndEnergyPanel()->getContent()->need("avatar"), "ChangeNameWindow"},
    };
    for (const auto& [target, window] : targets) {
        SCOPED_TRACE(target->name());
        if (area().contains(target))
            area().targetToClip(*target);
        play(1);
        area().resetTarget();
        for (int tap = 0; tap < 3; ++tap) {
            fingers.press(*target);
            step();
            fingers.release();
            play(0.05);
        }
        play(2);
        EXPECT_THAT(openWindows(), ElementsAre(window));
        EXPECT_EQ(CommonWindow::queueLength(), 0);
        closeWindows();
        play(1);
    }
}

TEST_F(WorldMap, TwoFingersOpenOneWindow)
{
    patch({{"quests", Value::record({{"qst:1", 12}, {"tsk:1", "3:1:4"}})}});
    play(2);
    const DisplayObject& quest = *Game::getQuestsController()->getPanel()->getIcons().at(0);
    const DisplayObject& place = house(2);
    using Pair = std::array<const DisplayObject*, 2>;
    for (const Pair& pair :
         {Pair{&quest, &portal()}, {&portal(), &quest}, {&quest, &place}, {&place, &quest}}) {
        SCOPED_TRACE(pair[0]->name() + " and " + pair[1]->name());
        area().zoomToMap(*Game::getUser()->getMaps()->getById(2)->getMap(), 1, 0);
        play(1);
        for (const DisplayObject* one : pair)
            EXPECT_TRUE(reaches(Game::getStage()->hitTest(Fingers::middleOf(*one)), *one));
        for (const int finger : {1, 2})
            fingers.press(*pair[finger - 1], finger);
        step();
        for (const int finger : {1, 2})
            fingers.release(finger);
        play(2);
        EXPECT_THAT(openWindows(), SizeIs(1));
        EXPECT_EQ(CommonWindow::queueLength(), 0);
        closeWindows();
        play(1);
    }
}

// Also while its picture loads, and for the finger that is down when it comes.
TEST_F(WorldMap, NothingOpensBesideAWindowThatLoads)
{
    const std::pair<std::string, std::function<void()>> ways[] = {
        {"GameExitWindow", [] { GameExitWindow::of({}, {}); }},
        {"BoostAddWindowOffer2",
         [] { BoostAddWindowOffer2::of(*Game::getStaticData()->getItems()->getBoostRow(), {}); }},
        {"LevelExitWindow2", [] { LevelExitWindow2::of(nullptr, nullptr, {}, {}); }},
    };
    const DisplayObject& avatar =
        Game::getMainContainer()->getHudContainer()->getExpAndEnergyPanel()->getContent()->need("avatar");
    for (const auto& [name, open] : ways) {
        fingers.press(avatar);
        step();
        open();
        fingers.release();
        step();
        fingers.press(avatar);
        step();
        fingers.release();
        play(2);
        EXPECT_THAT(openWindows(), ElementsAre(name));
        closeWindows();
        play(1);
    }
}

TEST_F(WorldMap, APictureThatNeverComesLocksNothing)
{
    const Ref<CommonWindow> window = make<CommonWindow>();
    window->takePlace();
    EXPECT_FALSE(Game::getStage()->touchable());
    play(5);
    EXPECT_TRUE(Game::getStage()->touchable());
    window->hide();
}

TEST_F(WorldMap, WhoMovesItTapsNothing)
{
    fingers.press(house(2));
    step();
    fingers.moveBy({30, 0});
    step();
    fingers.release();
    play(1);
    EXPECT_THAT(openWindows(), IsEmpty());
}

TEST_F(WorldMap, GuestsSettleAndLeave)
{
    auto& guests = house(2).need<Clip>("phenom");
    auto setMode = [](int mode) { patch({{"maps", Value::record({{"id:2", 1}, {"mode:2", mode}})}}); };
    setMode(11);
    play(2);
    area().zoomToMap(*Game::getUser()->getMaps()->getById(2)->getMap(), 1.25, 0);
    picture("guest-on-map");
    ASSERT_EQ(guests.numChildren(), 1);
    EXPECT_EQ(guests.getChildAt(0)->alpha(), 1);

    // The next one comes while he leaves.
    setMode(1);
    play(0.9);
    EXPECT_EQ(guests.numChildren(), 1);
    setMode(12);
    play(3);
    ASSERT_EQ(guests.numChildren(), 1);
    EXPECT_EQ(guests.getChildAt(0)->alpha(), 1);
    setMode(1);
    play(3);
    EXPECT_EQ(guests.numChildren(), 0);
}

TEST_F(WorldMap, DiplingsMakeWayForEachOther)
{
    tellDipling("1:1:1", 1);
    play(3);
    EXPECT_THAT(figuresOn(1), ElementsAre(1));
    EXPECT_TRUE(spot(1).isNeedTutor());
    area().zoomToMonster(spot(1), 0);
    picture("dipling-on-map");

    // The next one comes, and is told of again before the first has gone.
    tellDipling("1:1:2", 1);
    Ref<UserMonster> next(Game::getUser()->getMonsters()->getMonsterOnPlace(1, 1));
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::MONSTER_UPDATED, next));
    play(0.5);
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::MONSTER_UPDATED, next));
    play(8);
    EXPECT_THAT(figuresOn(1), ElementsAre(2));
    EXPECT_EQ(spot(1).getUserMonster(), next);

    // Two follow each other at once; only the last one stays.
    tellDipling("1:1:3", 1);
    tellDipling("1:1:4", 1);
    play(8);
    EXPECT_THAT(figuresOn(1), ElementsAre(4));

    tellDipling("1:1:4", 0);
    play(8);
    EXPECT_THAT(figuresOn(1), IsEmpty());
    EXPECT_FALSE(spot(1).getUserMonster());
    tellDipling("1:1:1", 1);
    play(3);
    EXPECT_THAT(figuresOn(1), ElementsAre(1));
}

// From the tap on it to its prize, which the player gets once.
TEST_F(WorldMap, ADiplingIsBeatenOnce)
{
    static const server::Content content(PROJECT_ROOT "/content");
    tellDipling("1:1:1", 1);
    play(3);
    area().zoomToMonster(spot(1), 0);
    step();
    tap(spot(1).getContent());
    play(4);
    const Value user = Value::record({{"energy", energyRecord(5)}});
    answer("mapstrt", Value::record({{"user", user}, {"level_data", content.levels().begin()->second}}));
    tap(*dynamic_cast<GameEnterWindow2&>(*topWindow()).getPlayButton());
    play(8);
    ASSERT_TRUE(Game::inGame());
    closeWindows();
    play(1);

    const int before = Game::getUser()->getMoney1();
    // It leaves the last part of a collection, too.
    const Collection& collection = *Game::getStaticData()->getCollections()->getById(1);
    const Value won = bag({{collection.getResultItem(), 1}});
    for (const Ref<ItemCount>& part : collection.getItems())
        won.set(part->getItem()->getId(), part->getCount());
    answer("mapend", Value::record({{"user", user.deepCopy().set("items", won)},
                                    {"drop", Value::record({{"MonsterOutWindow", bag({{coins, 30}})}})}}));
    Game::getMainController()->testWin(false);
    for (int turns = 0; turns < 1000 && !dynamic_cast<MonsterOutWindow2*>(topWindow()); ++turns)
        play(0.02);
    play(4);
    ASSERT_THAT(openWindows(), ElementsAre("MonsterOutWindow"));
    EXPECT_THAT(figuresOn(1), IsEmpty());
    EXPECT_THAT(sent("mapend"), SizeIs(1));
    EXPECT_EQ(Game::getUser()->getMoney1(), before);
    tap("btn_ok");
    play(4);
    EXPECT_EQ(Game::getUser()->getMoney1(), before + 30);
    EXPECT_THAT(openWindows(), ElementsAre("FullCollectionWindow"));
}

TEST_F(WorldMap, TheBalloonDriftsPastWhatCanBeTapped)
{
    patch({{"action", Value::record({{"id:1", 1}, {"type:1", "ch"}, {"tm:1", NOW + 90'000}})}});
    const Balloon& balloon = *area().getBalloon();
    std::vector<const DisplayObject*> places{&portal()};
    for (int id = 1; const UserMap* map = Game::getUser()->getMaps()->getById(id); ++id)
        if (const Clip* place = area().getMapClip(*map->getMap()))
            places.push_back(place);
    EXPECT_THAT(places, SizeIs(testing::Gt(5)));

    double way = 0;
    for (int minute = 0; minute < 60; ++minute) {
        const Point before{balloon.x(), balloon.y()};
        for (int second = 0; second < 60; ++second)
            step(1);
        way += distance(before, {balloon.x(), balloon.y()});
        const Rectangle body = balloon.getChildAt(0)->getBounds(Game::getStage());
        for (const DisplayObject* place : places) {
            const Rectangle covered = body.intersection(place->getBounds(Game::getStage()));
            EXPECT_LT(covered.width * covered.height, 0.1 * body.width * body.height) << place->name();
        }
    }
    EXPECT_GT(way, 1000);
    area().getViewPort()->centerTo({balloon.x(), balloon.y()}, 0);
    picture("balloon-on-map");

    // It waits for the finger.
    fingers.press(balloon);
    step();
    const double x = balloon.x();
    play(1);
    EXPECT_EQ(balloon.x(), x);
    fingers.release();
    play(1);
    EXPECT_THAT(openWindows(), ElementsAre("OfferChestsWindow"));
    patch({{"action", Value::record({{"id:1", 0}})}});
    EXPECT_FALSE(area().getBalloon());
}

// The button stands where a player may be tired of adverts, as long as he has the offer.
TEST_F(WorldMap, LeadsToTheOfferWithoutAdverts)
{
    const HudContainer& hud = *Game::getMainContainer()->getHudContainer();
    const DisplayObject& inBar = hud.getBottomPanel()->getContent()->need("btn_no_ad");
    EXPECT_FALSE(inBar.visible());
    patch({{"action", Value::record({{"id:5", 1}, {"type:5", "na"}, {"tm:5", NOW + 90'000}})}});
    play(0.5);
    EXPECT_TRUE(inBar.visible());
    picture("no-ad-on-map");
    MonsterOutWindow2::of(*Game::getStaticData()->getMonsters()->getAll().front(), {}, Value::record());
    play(6);
    picture("no-ad-prize");
    patch({{"action", Value::record({{"id:5", 0}})}});
    play(0.1);
    EXPECT_FALSE(inBar.visible());
}

}
}

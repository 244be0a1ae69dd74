/*
 * Checks how level records are read into levels and cells, written back, and used to answer
 * questions about play. The tests turn JSON text into a Value, build a Level or LevelCell from it,
 * and compare either the record it writes or what the built object answers. The fixture loads a
 * small item list beforehand, because boosts named in a record are matched against items. Level
 * objects come from a registry in the static data, so some tests also check that giving a level
 * its own state leaves the originals alone.
 */
#include "game/gameObjects/GameObjectType.h"
#include "server/content/Content.h"
#include "staticData/levels/LevelObjects.h"
#include "staticData/levels/Levels.h"
#include "tests/statics/StaticsTest.h"

namespace quenbrook {
namespace {

using testing::ElementsAre;

class LevelRecordTest : public StaticsTest {
protected:
    // The base constructor has already started the game when this runs. Item 12 makes boost_row a
    // name that resolves, while boost_nothing stays unknown.
    LevelRecordTest() { load(R"([{"id": 12, "#id": "boost_row"}])"); }

    // Asks the static data anew on each call, so it also follows a test that initialises the
    // static data again.
    static const LevelObjects& registry() { return *Game::getStaticData()->getLevelObjects(); }
    // Two stones and a monster, with this entry beside them.
    static Ref<Level> levelWith(const char* key, std::string_view value)
    {
        // The matrix is a list of columns, so three lists of one cell make a level 3 wide and 1
        // high.
        Value record =
            json(R"({"id": 1, "width": 3, "height": 1, "objectsAvailableEase": ["1:1"], "targets": [],
            "matrix": [[{"object": {"type": 112}}], [{"object": {"type": 113}}], [{"object": {"type": 21}}]]})");
        // The value is JSON text, so a string entry needs its own quotes inside the raw literal.
        // An entry with the key of a base entry, such as targets, replaces it.
        record.set(key, json(value));
        return Level::ofServer(record);
    }
    // The outer list of the matrix runs over x and the inner one over y. It may be shorter than
    // width and height, and the level fills the rest.
    static Ref<Level> levelOf(std::string_view matrix, int width, int height)
    {
        return Level::ofServer(
            Value::record({{"width", width}, {"height", height}, {"matrix", json(matrix)}}));
    }
};

TEST_F(LevelRecordTest, CellsKeepEveryKindsParameters)
{
    // An id of 0 stands for a cell without an object. Colours become a state by reading their
    // digits as one number: "5:0" gives 50 and "0:2:3" gives 23. Some types are only another
    // spelling of a type with a state, so 112 is held as 111 with state 2 and yet written as 112
    // again. Unusable parts vanish on writing, such as the value "x" of type 103 or the wall "q".
    const struct {
        const char* read;
        int id;
        int state;
        // When it is not the same.
        const char* written = nullptr;
    } cases[] = {
        {R"({"object": {"type": 3008, "color": "0:3"}})", 3008, 3},
        {R"({"object": {"type": 3008, "color": "5:0"}})", 3008, 50},
        {R"({"object": {"type": 3020, "color": "0:2:3"}})", 3020, 23},
        {R"({"object": {"type": 103, "value": "dl"}})", 103, 6},
        {R"({"object": {"type": 103, "value": "x"}})", 103, 0, R"({"object": {"type": 103}})"},
        {R"({"object": {"type": 112}})", 111, 2},
        {R"({"object": {"type": 2003}})", 121, 1, R"({"object": {"type": 121}})"},
        {R"({"object": {"type": 43, "value": 9}})", 43, 9},
        {R"({"object": {"type": 40, "colorIndex": 2, "value": 9}})", 40, 9},
        {R"({"object": {"type": 3022, "value": 53}})", 3022, 53},
        {R"({"object": {"type": 3024, "value": 13}})", 3024, 13},
        {R"({"object": {"type": 3025, "value": 21}})", 3025, 21},
        {R"({"object": {"type": 3027, "value": 1002}})", 3027, 1002},
        {R"({"object": {"type": 1014, "value": 53}})", 1014, 4},
        {R"({"object": {"type": 1008}})", 0, 0, "{}"},
        {R"({"cellObject": {"type": 1033}, "topObject": {"type": 1009}, "spawner": true})", 0, 0},
        {R"({"topObject": {"type": 3006}})", 0, 0, R"({"topObject": {"type": 3006, "data": 67}})"},
        {R"({"collector": 1, "findObject": 12, "belt": "r", "portal": {"type": "i", "id": 4}})", 0, 0,
         R"({"collector": true, "findObject": 12, "belt": "r", "portal": {"type": "i", "id": 4}})"},
        {R"({"portal": {"type": "x", "id": 4}, "walls": ["t", "q", "l", "t"]})", 0, 0,
         R"({"portal": {"type": "o", "id": 4}, "walls": ["t", "l"]})"},
        {R"({"belt": "", "walls": []})", 0, 0, "{}"},
    };
    for (const auto& [read, id, state, written] : cases) {
        SCOPED_TRACE(read);
        // The cell is built without a level around it, so these cases cover only what a cell takes
        // from its own record.
        const LevelCell cell(json(read), 0, 0);
        const LevelObject* object = cell.getLevelObject();
        EXPECT_EQ(object ? object->getId() : 0, id);
        EXPECT_EQ(object ? object->getState() : 0, state);
        const Value record = cell.toAmf();
        // The cell writes these flags even when they are off. Dropping the unset ones lets the
        // expected text name only flags that are on, and the flags that remain are still compared.
        for (const char* flag : {"collector", "spawner", "invisible", "empty"})
            if (!record[flag].isSet())
                record.remove(flag);
        EXPECT_TRUE(record.equalsDeeply(json(written ? written : read))) << Json::write(record);
    }
    // The registry's own objects are untouched.
    EXPECT_EQ(registry().getById(43)->getState(), 0);
    EXPECT_EQ(registry().getById(41)->getState(), 0);
}

TEST_F(LevelRecordTest, LevelsKeepTheirMechanics)
{
    // A target count of -1 is worked out from the grid: the stones 112 and 113 count by their
    // states, so "111:-1" becomes 2 + 3 = 5. The following "112:-1" is the same object 111 and
    // ends with 0. Lists lose the entries whose type or boost is unknown, here 9999 and
    // boost_nothing, and keep the order of the others. A dropDown with maxCount 0 is left out as a
    // whole.
    const struct {
        const char* key;
        const char* read;
        // "null" when the entry is left out.
        const char* written;
    } cases[] = {
        {"objectsAvailable", R"(["3:1", "2:0.5"])", R"(["3:1", "2:0.5"])"},
        {"objectsAvailable", "[]", R"(["1:1"])"},
        {"belt", R"([{"from": [0, 0], "to": [2, 0]}])", R"([{"from": [0, 0], "to": [2, 0]}])"},
        {"fqueue", R"([{"type": 43, "value": 9}, {"type": 9999}, {"type": 112}, {"type": 1031}])",
         R"([{"type": 43, "value": 9}, {"type": 111, "value": 2}, {"type": 1030}])"},
        {"moveUpObject", R"({"startCount": 1, "maxCount": 2, "spawnAfterCollect": "3"})",
         R"({"startCount": 1, "maxCount": 2, "spawnAfterCollect": 3})"},
        {"dropDown", R"({"interval": 3, "maxCount": 1})",
         R"({"interval": 3, "maxCount": 1, "spawnAfterCollect": 0})"},
        {"dropDown", R"({"interval": 3, "maxCount": 0})", "null"},
        {"spawn",
         R"([{"type": 1003, "prc": 0.25}, {"type": 9999, "prc": 1}, {"type": 40, "prc": "0.5", "value": 7}])",
         R"([{"type": 1003, "prc": 0.25}, {"value": 7, "type": 40, "prc": 0.5}])"},
        {"spawn", "[]", "null"},
        {"pregame_boosts", R"(["boost_row"])", R"(["boost_row"])"},
        {"ingame_boosts", R"(["boost_nothing", "boost_row"])", R"(["boost_row"])"},
        {"sugBoost", R"("boost_row")", R"("boost_row")"},
        {"sugBoost", R"("boost_nothing")", "null"},
        {"stars", "[100, 200, 300]", "[100, 200, 300]"},
        {"targets", R"(["111:-1", "112:-1", "1003:2", "5"])", R"(["111:5", "111:0", "1003:2", "5:0"])"},
        {"show_tutor", R"("go_20")", R"("go_20")"},
        {"show_tutor", R"("boost_row")", R"("boost_row")"},
        {"show_tutor", R"("tut_portal")", R"("tut_portal")"},
        {"show_tutor", R"("portal")", "null"},
        {"difficulty", "null", "1"},
        {"difficulty", "3", "3"},
    };
    for (const auto& [key, read, written] : cases) {
        // Several cases share a key, so the trace needs the text that was read as well.
        SCOPED_TRACE(std::string(key) + read);
        Ref<Level> level = levelWith(key, read);
        const Value record = level->toAmf();
        // A missing entry reads as an unset value, which equals the parsed "null" of the table.
        EXPECT_TRUE(record[key].equalsDeeply(json(written))) << Json::write(record[key]);
        // A copy has to carry the mechanic too, or it would show up here as a different or missing
        // entry.
        EXPECT_TRUE(level->copy()->toAmf()[key].equalsDeeply(json(written)));
    }
    // The log gathers over the whole loop, so one check after it is enough for the unknown names.
    EXPECT_TRUE(wasLogged("unknown booster boost_nothing"));
}

TEST_F(LevelRecordTest, LevelsOfTheProjectSurviveWritingAndReading)
{
    const server::Content content(PROJECT_ROOT "/content");
    // Replaces the fixture's small item list, since the project's levels name boosts and objects
    // of the project's own data.
    Game::initStaticData(content.staticData("en"));
    for (const auto& [id, record] : content.levels()) {
        Ref<Level> level = Level::ofServer(record);
        EXPECT_EQ(level->getId(), id);
        const Value written = level->toAmf();
        // Compared with the first writing and not with the source record, because reading already
        // changes spellings, for example 112 into 111 with a state.
        EXPECT_TRUE(level->copy()->toAmf().equalsDeeply(written)) << id;
        // A level without targets, or with a target of 0, could not be played for. The check also
        // catches a -1 whose object does not occur in the grid.
        EXPECT_FALSE(level->getTargets().getNeedObjects().empty()) << id;
        for (const Ref<ObjectCount>& target : level->getTargets().getNeedObjects())
            EXPECT_GT(target->getCount(), 0) << id;
    }
}

TEST_F(LevelRecordTest, ALevelWithoutSpawnersGetsThemWhereColumnsBegin)
{
    // Only four of the five columns are given, and the fourth has one cell of two. Column 0 begins
    // below its empty cell, at 0:1. Columns 1 and 2 get no spawner, as one starts with an
    // invisible cell and the other with a portal of type "o". A portal of type "i" does not
    // prevent one at 3:0, and the missing column 4 is filled with plain cells and begins at 4:0.
    Ref<Level> level = levelOf(R"([[{"empty": true}, {}], [{"invisible": true}, {}],
                                   [{"portal": {"type": "o", "id": 1}}, {}], [{"portal": {"type": "i", "id": 1}}]])",
                               5, 2);
    std::vector<std::string> spawners;
    // Going down one column after another fixes the order of the names that ElementsAre expects.
    for (int x = 0; x < 5; ++x)
        for (int y = 0; y < 2; ++y)
            if (level->getCell(x, y)->isObjectGenerator())
                spawners.push_back(std::to_string(x) + ":" + std::to_string(y));
    EXPECT_THAT(spawners, ElementsAre("0:1", "3:0", "4:0"));
    // What the record leaves out is any chip.
    EXPECT_EQ(level->getCell(4, 1)->getLevelObject()->getId(), GameObjectType::COMMON);
    // Columns run from 0 to 4, so x = 5 lies outside and gives no cell.
    EXPECT_FALSE(level->getCell(5, 0));
}

TEST_F(LevelRecordTest, WallsStandOnBothSides)
{
    // The right wall of cell 0:0 is also the left wall of cell 1:0, though that cell lists none.
    // The top wall lies on the border and has no other side.
    Ref<Level> level = levelOf(R"([[{"walls": ["r", "t"]}, {}], [{"walls": []}, {}]])", 2, 2);
    const auto walls = level->getAllWalls();
    // Only cells with walls are in the map. The assertion stops the test before at() could throw
    // on a missing cell.
    ASSERT_EQ(walls.size(), 2u);
    // The walls come back as top, then right, although the record names them the other way round.
    EXPECT_THAT(walls.at(level->getCell(0, 0)).getAllWalls(),
                ElementsAre(LevelCellWalls::TOP, LevelCellWalls::RIGHT));
    EXPECT_THAT(walls.at(level->getCell(1, 0)).getAllWalls(), ElementsAre(LevelCellWalls::LEFT));
}

TEST_F(LevelRecordTest, AGridOfAnotherSizeKeepsWhatFits)
{
    Ref<Level> level =
        levelOf(R"([[{"empty": true}, {"empty": true}], [{"empty": true}, {}], [{}, {}]])", 3, 2);
    // Column 0 is wholly empty, so x starts at 1. Row 0 still has a plain cell in column 2, so y
    // starts at 0.
    EXPECT_EQ(level->getFirstNotEmptyX(), 1);
    EXPECT_EQ(level->getFirstNotEmptyY(), 0);
    const LevelCell* kept = level->getCell(1, 1);
    // Drops column 2 and adds a row at the bottom. Cells inside both sizes must stay the same
    // objects, which is why the pointer is compared and not the content.
    level->setSize(2, 3);
    EXPECT_EQ(level->getCell(1, 1), kept);
    EXPECT_EQ(level->getCell(2, 0), nullptr);
    // A cell added by resizing has no object, unlike a cell that a record leaves out.
    EXPECT_EQ(level->getCell(0, 2)->getLevelObject(), nullptr);
    EXPECT_EQ(level->getLastNotEmptyX(), 1);
    // The added cells count as not empty, so the last row is the new one.
    EXPECT_EQ(level->getLastNotEmptyY(), 2);
    // A negative width is taken as 0, and with no cells left the last row is -1.
    level->setSize(-1, 3);
    EXPECT_EQ(level->getWidth(), 0);
    EXPECT_EQ(level->getLastNotEmptyY(), -1);
}

TEST_F(LevelRecordTest, StarsComeWithTheScore)
{
    // The thresholds are inclusive: 99 gives no star and 100 gives one, 299 gives two and 300
    // three. More points than the last threshold add nothing.
    Ref<Level> level = levelWith("stars", "[100, 200, 300]");
    std::vector<int> stars;
    for (int score : {99, 100, 299, 300, 500})
        stars.push_back(level->getTargets().getStarsByScore(score));
    EXPECT_THAT(stars, ElementsAre(0, 1, 2, 3, 3));
}

TEST_F(LevelRecordTest, TheTableHoldsTheNewestOfEachLevel)
{
    Levels& levels = *Game::getStaticData()->getLevels();
    // An empty record must add no level, which the count at the end confirms.
    levels.update({});
    levels.update(json(R"({"id": 10, "moves": 5})"));
    // The reference keeps the first level 10 alive once the table has replaced it, as a game in
    // progress would need.
    Ref<Level> played(levels.getById(10));
    levels.update(json(R"({"id": 10, "moves": 6})"));
    EXPECT_EQ(levels.getById(10)->getMoves(), 6);
    EXPECT_EQ(played->getMoves(), 5);
    // The key of the table decides where a level is found, not the id inside its record: key 2
    // leads to a level that calls itself 3.
    levels.parseAmf(json(R"({"2": {"id": 3}})"));
    EXPECT_EQ(levels.getById(2)->getId(), 3);
    // Levels 10 and 2 remain, so the parse added to the table and did not clear it.
    EXPECT_EQ(levels.getAllSorted().size(), 2u);
}

TEST_F(LevelRecordTest, PicksFollowTheWeightsOfTheLevel)
{
    LevelObject* anyChip = registry().getById(7);
    Ref<LevelColors> colors = make<LevelColors>();
    // With a single colour, each random pick has a known result, so the test needs no fixed seed.
    colors->add({2, 0.5});
    for (int i = 0; i < 20; ++i) {
        LevelObject* line = registry().getById(67)->get(*colors, nullptr, nullptr);
        EXPECT_TRUE(line->getId() > 50 && line->getId() < 67);
        EXPECT_EQ(colors->getRandom({}), 2);
    }
    // Colour 2 is still given when it is passed here, because there is no other. Without any
    // colours the answer is 0.
    EXPECT_EQ(colors->getRandom({2}), 2);
    EXPECT_EQ(make<LevelColors>()->getRandom(), 0);
    LevelObject::Objects all = static_cast<LevelObjectGroup*>(anyChip)->getObjects();
    // When every member of the group is ruled out there is nothing left to pick, and callers get
    // null.
    EXPECT_EQ(anyChip->get(*colors, &all, nullptr), nullptr);
    EXPECT_EQ(registry().getIndexByLevelObject(*registry().getById(1033)), 1033);
}

TEST_F(LevelRecordTest, AWeightThatIsNoNumberWeighsNothing)
{
    // One weight is a word and the other is missing. Both must be reported and leave colour 4
    // without weight.
    for (const char* entry : {R"(["2:0.5", "4:much"])", R"(["2:0.5", "4"])"}) {
        // Without clearing, the line logged for the first entry would also satisfy the check for
        // the second.
        GlobalSettings::log->clear();
        Ref<Level> level = levelWith("objectsAvailable", entry);
        EXPECT_TRUE(wasLogged(std::string(19, '!') + "Color is NaN"));
        // One draw could give 2 by luck; twenty make a weight for colour 4 likely to show.
        for (int i = 0; i < 20; ++i)
            EXPECT_EQ(level->getAvailableColors().getRandom(), 2);
    }
    // Without prc the object 1003 has no weight either, so only chips up to id 6 may come.
    Ref<Level> level = levelWith("spawn", R"([{"type": 1003}])");
    for (int i = 0; i < 20; ++i)
        EXPECT_LE(level->getRandomLevelObject()->getId(), 6);
}

TEST_F(LevelRecordTest, TheEditorsSpawnObjectsAreCopies)
{
    Ref<Level> level =
        levelWith("spawn", R"([{"type": 1003, "prc": 0.25}, {"type": 40, "prc": 1, "value": 7}])");
    // Holding the old object keeps its address in use, so the copy cannot land on it and the
    // comparison of pointers stays meaningful.
    Ref<LevelObject> before = level->getAdditionObjects()->getObjects()[1];
    // The level is handed its own list, so the copies must be made before the old list is let go.
    level->setAdditionObjects(*level->getAdditionObjects());
    ASSERT_EQ(level->getAdditionObjects()->getObjects().size(), 2u);
    const LevelObject& own = *level->getAdditionObjects()->getObjects()[1];
    EXPECT_NE(&own, before.get());
    EXPECT_EQ(own.getState(), 7);
    // An empty group takes the extra objects away: the level again offers the registry's object 7
    // itself, not a copy.
    level->setAdditionObjects(*make<LevelObjectGroup>());
    EXPECT_EQ(level->getAvailableObjects(), registry().getById(7));
    EXPECT_EQ(level->getAdditionObjects(), nullptr);
}

}
}

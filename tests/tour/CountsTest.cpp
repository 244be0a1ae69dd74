/*
 * Wins twelve levels in a row and compares the client's counts with the server's after each.
 * Before a level all quests are taken and all possible places unlocked, so that one victory can
 * bring several prizes at once. The levels aren't played: a test call wins them.
 */
#include "global/controllers/MainController.h"
#include "gui/quests/QuestsController.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "tests/tour/TourKit.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {
namespace {

class Counts : public TourKit {
protected:
    // Where the main quest leads, or to the first open place.
    static UserMap& nextPlace()
    {
        // The main quest may have no place, or one that is still locked. Place 1 then serves
        // instead.
        UserMap* wanted = Game::getUser()->getQuests()->getMainQuestUserMap();
        return wanted && wanted->isEnabled() ? *wanted : *Game::getUser()->getMaps()->getById(1);
    }
    // Takes all quests and turns all keys.
    void prepare()
    {
        for (const Ref<UserQuest>& quest : Game::getUser()->getQuests()->getAll())
            Game::getQuestsController()->activateQuest(*quest);
        for (const auto& [id, place] : Game::getUser()->getMaps()->getAll()) {
            // Places without a key give null, which has to be ruled out before the items are
            // counted.
            const Item* key = place->getMap()->getOpenItem();
            if (!place->isEnabled() && key && Game::getUser()->getItems()->getCount(key) > 0)
                Game::getUser()->getMaps()->unlockMap(*place, -1, {});
        }
        wait(2);
    }
    void win(UserMap& place)
    {
        Game::getMainController()->startGame(&place, nullptr, {}, nullptr, 1);
        ASSERT_TRUE(waitUntil([] { return Game::inGame(); }, 20));
        wait(4);
        closeWindows();
        Game::getMainController()->testWin(false);
        // The comma makes each try close a window first and then ask for the map. Prize windows
        // come one after another and stand between the victory and the map.
        ASSERT_TRUE(waitUntil([this] { return closeWindow(), Game::inArea(); }, 60));
        closeWindows();
    }
};

// Prizes wait for their windows, several at a time: of levels, quests and the player's own level.
TEST_F(Counts, AgreeWithTheServer)
{
    enter({"counts", 1600, 740, "en"});
    closeWindows();
    // A failed ASSERT in win ends only that method, so the loop itself has to stop at the first
    // failure.
    for (int level = 1; level <= 12 && !HasFailure(); ++level) {
        SCOPED_TRACE("after level " + std::to_string(level));
        prepare();
        win(nextPlace());
        expectTrueCounts();
    }
    // Makes sure that prizes for the player's own level were among those compared.
    EXPECT_GT(Game::getUser()->getLevel(), 3);
}

}
}

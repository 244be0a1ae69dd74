/*
 * Opens quests, lessons, adventures and collections one after another in three languages and looks
 * for texts that do not fit. The constructor loads the language and the player, each test patches
 * in what its windows need, and check opens, inspects and closes one window at a time. The counter
 * that check raises also proves at the end of a test that enough windows were really seen.
 */
#include "controllers/CollectionsController.h"
#include "controllers/TutorController.h"
#include "gui/components/CommonWindow.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collections.h"
#include "staticData/quests/Quests.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuests.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// All that tells the story, in every language, on the narrowest screen: no text may be cut off. Every
// twentieth window is saved as a picture.
class Story : public WindowTest, public testing::WithParamInterface<const char*> {
protected:
    Story() : WindowTest(1024, 768)
    {
        // The language comes from the test parameter and has to be in place before a window is
        // built from its texts.
        const server::Content content(PROJECT_ROOT "/content");
        Localization::init(content.staticData(GetParam())["lang"]);
        // Without the quests of the day, which would wave from the column of offers.
        patch({{"level", 40}, {"action", Value::record({{"id:-101", 0}})}});
    }

    // The caller names how long the entrance takes, since texts are measured only after it. A
    // failed ASSERT_TRUE leaves just this function, so the caller's loop goes on to the next
    // window.
    void check(const std::string& what, double entrance, const std::function<void()>& open)
    {
        open();
        playFast(entrance);
        ASSERT_TRUE(topWindow()) << what;
        EXPECT_THAT(cutTexts(topWindow()->getContent()), testing::IsEmpty()) << what;
        // The counter is read before it is raised, so windows 0, 20 and 40 give pictures.
        if (shown++ % 20 == 0)
            picture("story-" + what + "-" + GetParam());
        closeWindows();
        playFast(1);
    }

    int shown = 0;

private:
    // Coarse steps keep the many windows quick: an entrance of 2 takes about 40 steps.
    void playFast(double seconds)
    {
        for (; seconds > 0; seconds -= 0.05)
            step(0.05);
    }
};

TEST_P(Story, Quests)
{
    for (const auto& [id, quest] : Game::getStaticData()->getQuests()->getAll()) {
        if (!quest->getGroup() || quest->getGroup()->isOffer())
            continue;
        const std::string group = std::to_string(quest->getGroup()->getId());
        // Builds one remaining piece for each task, joined by colons: three tasks give "1:1:1".
        std::string left;
        for (size_t task = 0; task < quest->getTasks().size(); ++task)
            left += task == 0 ? "1" : ":1";
        patch({{"quests", Value::record({{"qst:" + group, id}, {"tsk:" + group, left}})}});
        // The patch does not guarantee a running quest, so one that the player did not get is
        // passed over.
        if (UserQuest* userQuest = Game::getUser()->getQuests()->getUserQuestById(id))
            check("quest-" + std::to_string(id), 7,
                  [&] { Game::getQuestsController()->showQuestsWindow(*userQuest); });
    }
    // Without this bound, a loop that skipped everything would pass.
    EXPECT_GT(shown, 100);
}

TEST_P(Story, Lessons)
{
    for (const Lessons::Group& group : Game::getTutorControlelr()->getLessons().getTutorData())
        for (const Ref<Lesson>& lesson : group)
            check("lesson-" + lesson->getTutorName(), 2, [&] { TutorController::showWindow(*lesson); });
    EXPECT_GT(shown, 30);
}

TEST_P(Story, AdventuresAndCollections)
{
    patch({{"quests", Value::record({{"active_box", "1,2,3,4,5"}})}});
    for (const Ref<UserAdventure>& adventure : Game::getUser()->getAdventures()->getAllToShow())
        check("adventure-" + std::to_string(adventure->getId()), 2,
              [&] { AdventuresWindow::of(adventure.get()); });
    EXPECT_GE(shown, 5);
    for (const auto& [id, collection] : Game::getStaticData()->getCollections()->getAll())
        check("collection-" + std::to_string(id), 2,
              [&] { Game::getCollectionsController()->showWindow(collection.get()); });
    // The counter was not reset, so the adventures checked above are part of this sum.
    EXPECT_GT(shown, 15);
}

// The suffix makes names such as Languages/Story.Quests/fr, which can be picked by filter.
INSTANTIATE_TEST_SUITE_P(Languages, Story, testing::Values("en", "ru", "fr"),
                         [](const auto& info) { return std::string(info.param); });

}
}

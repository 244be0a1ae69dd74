#include "customDisplayObjects/ClipCommon.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"

#include <random>

namespace quenbrook {
namespace {

// A player who touches whatever can be touched, presses the back key, turns the device, and has a poor
// connection.
class Whim : public TourKit {
protected:
    int chance(int below) { return std::uniform_int_distribution(0, below - 1)(random); }

    static void collect(DisplayObject& object, std::vector<DisplayObject*>& found)
    {
        if (!object.visible() || !object.touchable())
            return;
        if (auto* clip = dynamic_cast<ClipCommon*>(&object); clip && clip->getOnClickCallback())
            found.push_back(clip);
        if (auto* container = dynamic_cast<DisplayObjectContainer*>(&object))
            for (int i = 0; i < container->numChildren(); ++i)
                collect(*container->getChildAt(i), found);
    }
    void touchSomething()
    {
        std::vector<DisplayObject*> buttons;
        collect(*Game::getStage(), buttons);
        std::erase_if(buttons, [](DisplayObject* button) {
            return !reaches(Game::getStage()->hitTest(Fingers::middleOf(*button)), *button);
        });
        if (buttons.empty())
            return;
        const DisplayObject& button = *buttons[chance(buttons.size())];
        last = describe(&button);
        touch(Fingers::middleOf(button));
    }
    void act()
    {
        const int whim = chance(100);
        if (whim < 4)
            runtime->nativeStage().pressKey(KeyCode::BACK);
        else if (whim < 7)
            runtime->nativeStage().resize(800 + chance(1200), 600 + chance(400));
        else if (whim < 10)
            losesReply = true;
        else if (whim < 50 && playMove())
            return;
        else
            touchSomething();
    }

    std::mt19937 random{7};
    std::atomic<bool> losesReply = false;
    std::string last;
};

TEST_F(Whim, NeverGetsStuck)
{
    enter({"whim", 1600, 740, "en"});
    setFault([this](const server::Request&) -> std::optional<Bytes> {
        return losesReply.exchange(false) ? std::optional(Bytes()) : std::nullopt;
    });
    int levels = 0;
    bool wasPlaying = false;
    for (int turn = 0; turn < 400 && !HasFailure(); ++turn) {
        act();
        wait(0.5);
        ASSERT_TRUE(waitUntil([] { return Game::getStage()->touchable(); }, 60))
            << "touches stay locked after " << last;
        const bool isPlaying = Game::getMainContainer()->getGameContainer() != nullptr;
        levels += isPlaying && !wasPlaying;
        wasPlaying = isPlaying;
    }
    EXPECT_GT(levels, 0);
    RecordProperty("levels", levels);
}

}
}

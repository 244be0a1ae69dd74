/*
 * Chooses and makes the next touch of a simulated player. goOn looks for a visible tutorial arrow
 * first, then for the play button when no window is open, then for the best button of the top
 * window. Named touches go through touchOne, which counts repetitions and fails the test when the
 * same one comes too often.
 */
#include "tests/tour/Newcomer.h"

#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "platform/display/Stage.h"
#include "platform/skeleton/Armature.h"
#include "tests/kit/Sight.h"

#include <algorithm>

namespace quenbrook {

namespace {

const DisplayObject* findArrow(const DisplayObject& object)
{
    if (!object.visible())
        return nullptr;
    if (auto* anim = dynamic_cast<const ClipAnim*>(&object);
        anim && anim->getArmature() && anim->getArmature()->name() == "tutor_arrow")
        return anim;
    // Children are searched from the last to the first, so an arrow drawn on top is found before
    // one beneath it. A hidden container hides its whole subtree from the search.
    if (auto* container = dynamic_cast<const DisplayObjectContainer*>(&object))
        for (int i = container->numChildren() - 1; i >= 0; --i)
            if (const DisplayObject* arrow = findArrow(*container->getChildAt(i)))
                return arrow;
    return nullptr;
}

}

bool Newcomer::isIdle()
{
    return Game::getStage()->touchable() &&
           (topWindow() ? topWindow()->isShown() : !Game::getMainContainer()->getGameContainer());
}

void Newcomer::goOn()
{
    const CommonWindow* window = topWindow();
    if (window != lastWindow.get()) {
        // He looks before he touches.
        lastWindow = window;
        tries = 0;
        return wait(3);
    }
    const DisplayObject* screen = window;
    if (!screen)
        screen = Game::getStage();
    // It points down where it isn't turned.
    if (const DisplayObject* arrow = findArrow(*screen))
        return touchOne("where the arrow points", arrow->localToGlobal({0, 60}));
    if (!window)
        return touchOne(Game::getMainContainer()->getHudContainer()->getPlayPanel()->getButton());

    // The rank is the place in inviting. Names not listed there get end() and sort last, and the
    // stable sort keeps their order from buttons().
    const auto rank = [this](const ClipCommon* button) { return std::ranges::find(inviting, button->name()); };
    std::vector<const ClipCommon*> choices = buttons();
    std::erase_if(choices, [&](const ClipCommon* button) { return !button->isIn(*window); });
    std::ranges::stable_sort(choices, {}, rank);
    // Where nothing invites him, whatever there is.
    if (!choices.empty() && rank(choices.front()) != inviting.end())
        std::erase_if(choices, [&](const ClipCommon* button) { return rank(button) == inviting.end(); });
    // Who asked in vain tries the next one.
    const size_t choice = tries++ / 2;
    // Each button gets two touches: tries 0 and 1 give choice 0, 2 and 3 give choice 1. Past the
    // last button the middle of the stage is touched and the round begins anew.
    if (choice < choices.size())
        return touchOne(*choices[choice]);
    tries = 0;
    touch(Fingers::middleOf(*Game::getStage()));
}

void Newcomer::touchOne(const DisplayObject& button)
{
    touchOne(describe(&button), Fingers::middleOf(button));
}

void Newcomer::touchOne(const std::string& name, Point place)
{
    repeated = name == last ? repeated + 1 : 0;
    // The first touch counts as 0, so the thirteenth in a row on one name fails and is not made.
    ASSERT_LT(repeated, 12) << "nothing comes of touching " << name;
    last = name;
    touch(place);
}

}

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
    if (auto* container = dynamic_cast<const DisplayObjectContainer*>(&object))
        for (int i = container->numChildren() - 1; i >= 0; --i)
            if (const DisplayObject* arrow = findArrow(*container->getChildAt(i)))
                return arrow;
    return nullptr;
}

// How much a button asks to be touched.
int invitation(const ClipCommon* button)
{
    const char* const names[] = {"btn_close", "btn_ok", "btn_play"};
    for (int i = std::size(names) - 1; i >= 0; --i)
        if (button->name() == names[i])
            return i;
    return -1;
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

    std::vector<const ClipCommon*> inviting = buttons();
    std::erase_if(inviting, [&](const ClipCommon* button) { return !button->isIn(*window); });
    // Where nothing else does, whatever there is.
    if (std::ranges::any_of(inviting, [](const ClipCommon* button) { return invitation(button) >= 0; }))
        std::erase_if(inviting, [](const ClipCommon* button) { return invitation(button) < 0; });
    std::ranges::stable_sort(inviting, std::greater(), invitation);
    // Who asked in vain tries the next one.
    const size_t choice = tries++ / 2;
    if (choice < inviting.size())
        return touchOne(*inviting[choice]);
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
    ASSERT_LT(repeated, 12) << "nothing comes of touching " << name;
    last = name;
    touch(place);
}

}

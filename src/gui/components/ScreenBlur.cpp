#include "gui/components/ScreenBlur.h"

#include "core/Game.h"
#include "game/area/AreaContainer.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/Filter.h"

namespace quenbrook {

namespace {

constexpr double STRENGTH = 2;

DisplayObject* target()
{
    MainContainer* screen = Game::getMainContainer();
    if (AreaContainer* area = screen->getAreaContainer())
        return area;
    return screen->getGameContainer();
}

}

void ScreenBlur::show()
{
    DisplayObject* screen = target();
    if (!screen)
        return;
    auto blur = make<BlurFilter>(STRENGTH, STRENGTH, 0.5);
    blur->cache();
    screen->setTouchable(false);
    screen->setFilter(blur);
    screen->broadcastEventWith(DisplayObject::REMOVED_FROM_STAGE);
}

void ScreenBlur::hide()
{
    DisplayObject* screen = target();
    if (!screen)
        return;
    screen->setFilter(nullptr);
    screen->setTouchable(true);
    screen->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
}

}

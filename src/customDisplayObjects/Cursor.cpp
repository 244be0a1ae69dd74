#include "customDisplayObjects/Cursor.h"

#include "core/Game.h"
#include "otherutils/EventController.h"
#include "platform/base/Run.h"
#include "platform/display/Pointer.h"
#include "platform/display/Stage.h"
#include "platform/display/Touch.h"

namespace quenbrook {

namespace {

PerRun<Ref<DisplayObject>> curCursor;
PerRun<bool> hidesPointer;

void onTouch(TouchEvent& event)
{
    Ref<DisplayObject> cursor = *curCursor;
    Stage* stage = Game::getStage();
    const Touch* touch = event.getTouch(*stage);
    // The pointer has left the window. It may come back.
    if (!touch)
        return cursor->removeFromParent();
    if (touch->phase == TouchPhase::Hover) {
        if (*hidesPointer && Pointer::hasMouse())
            Pointer::hide();
        stage->addChild(cursor);
    }
    cursor->moveTo(touch->global());
}

}

void Cursor::show(Ref<DisplayObject> cursor, bool hideCommonCursor)
{
    hide();
    if (!cursor)
        return;
    *hidesPointer = hideCommonCursor;
    *curCursor = cursor;
    cursor->setTouchable(false);
    Game::getStage()->addChild(cursor);
    EventController::addEventListener(Game::getStage(), TouchEvent::TOUCH, Callback(cursor.get(), onTouch));
}

void Cursor::hide()
{
    Pointer::show();
    if (Ref<DisplayObject> cursor = std::exchange(*curCursor, nullptr)) {
        cursor->removeFromParent();
        // Its listener ends with it.
        cursor->dispose();
    }
}

}

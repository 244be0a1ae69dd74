#include "gui/components/PacedRedraw.h"

#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

void PacedRedraw::ask()
{
    if (pause.isRunning())
        isAsked = true;
    else
        force();
}

void PacedRedraw::force()
{
    isAsked = false;
    pause.stop();
    pause = after(PAUSE, Callback(this, &PacedRedraw::onPauseEnd));
    redraw();
}

void PacedRedraw::onPauseEnd()
{
    if (isAsked)
        force();
}

}

/*
 * Controls enlist here through add(), and run(), joined once to the loop's layout phase, validates
 * those on the stage. It works in rounds: what drawing enlists anew is drawn in the next round,
 * and what is left after MOST_ROUNDS stays in the list.
 */
#include "platform/controls/LayoutPass.h"

#include "platform/base/Run.h"
#include "platform/display/Display.h"
#include "platform/runtime/Loop.h"

#include <algorithm>

namespace quenbrook {

namespace {

struct Waiting {
    std::vector<Ref<Control>> controls;
    bool isJoined = false;
};

const PerRun<Waiting> waiting;

int depthOf(const Control& control)
{
    int depth = 0;
    for (const DisplayObject* object = &control; object; object = object->parent())
        ++depth;
    return depth;
}

}

void LayoutPass::add(Control& control)
{
    control.isEnlisted = true;
    waiting->controls.push_back(Ref(&control));
    if (!std::exchange(waiting->isJoined, true))
        Loop::current().join(Phase::LAYOUT, Callback(&LayoutPass::run));
}

void LayoutPass::run()
{
    if (!Display::exists() || !Display::current().isRunning())
        return;
    for (int round = 0; round < MOST_ROUNDS && !waiting->controls.empty(); ++round) {
        // Taken out first, since drawing may call add(), which would grow the vector under the
        // loop.
        std::vector<Ref<Control>> controls = std::exchange(waiting->controls, {});
        // Parents come before the children that they may resize; equals keep the order in which
        // they enlisted.
        std::stable_sort(controls.begin(), controls.end(), [](const Ref<Control>& a, const Ref<Control>& b) {
            return depthOf(*a) < depthOf(*b);
        });
        for (const Ref<Control>& control : controls) {
            control->isEnlisted = false;
            if (control->stage())
                guarded([&] { draw(*control); });
        }
    }
}

void LayoutPass::draw(Control& control)
{
    control.validate();
    if (!std::exchange(control.isComplete, true))
        control.dispatchEventWith(Control::CREATION_COMPLETE);
}

}

/*
 * Moves an armature through the labels of its data. Starting a label replaces the state and shows
 * its first pose; each advance then adds scaled time and poses again, until a pass ends. A state
 * points to its armature and label without owning them, so both must outlive it.
 */
#include "platform/skeleton/Animation.h"

#include "platform/skeleton/Armature.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

const std::string& AnimationState::name() const
{
    return label->name;
}

double AnimationState::totalTime() const
{
    return label->seconds;
}

void AnimationState::setCurrentTime(double seconds)
{
    // NaN would pass through the clamp.
    if (!std::isfinite(seconds))
        return;
    time = std::clamp(seconds, 0.0, label->seconds);
    armature->showPose(label, time);
}

bool Animation::has(std::string_view label) const
{
    return armature.data->findLabel(label) != nullptr;
}

void Animation::play(std::string_view label, std::optional<int> times)
{
    if (const LabelData* found = armature.data->findLabel(label))
        start(*found, times.value_or(found->plays));
    else if (!armature.data->labels.empty())
        start(armature.data->labels.front(), armature.data->labels.front().plays);
}

void Animation::play()
{
    if (!state)
        return play("");
    if (state->plays > 0 && state->finishedPasses == state->plays)
        return start(*state->label, state->plays);
    playing = true;
}

void Animation::stop(std::string_view label)
{
    if (state && state->name() == label)
        playing = false;
}

void Animation::reset()
{
    playing = false;
    state.reset();
    factor = 1;
}

void Animation::start(const LabelData& label, int plays)
{
    if (armature.isDisposed())
        return;
    state = AnimationState(armature, label, std::max(plays, 0));
    playing = true;
    armature.showPose(&label, 0);
}

void Animation::advance(double seconds)
{
    double step = seconds * factor;
    // Written this way, the test also turns away NaN, besides a time scale of 0 or less.
    if (!playing || !(step > 0))
        return;
    state->time += step;
    if (state->time >= state->label->seconds)
        return finishPass();
    armature.showPose(state->label, state->time);
}

// At most one pass ends in an advance, however long it is, so that every pass is reported once. Whoever
// listens may start another label: nothing of the step is left for it.
void Animation::finishPass()
{
    double length = state->label->seconds;
    // Endless play has plays at 0, which the count, now at least 1, doesn't meet.
    bool isLast = ++state->finishedPasses == state->plays;
    if (isLast)
        playing = false;
    // With a length of 2, a time of 1.5 and a step of 5, 6.5 becomes 0.5 and one pass counts. A
    // length of 0 would make fmod give NaN.
    state->time = isLast ? length : length > 0 ? std::fmod(state->time, length) : 0;
    armature.showPose(state->label, state->time);
    // Comes last, because a listener may replace or reset the state.
    report(isLast ? COMPLETE : LOOP_COMPLETE);
}

void Animation::report(std::string_view type)
{
    if (armature.display().hasEventListener(type))
        armature.display().dispatchEventWith(type);
}

}

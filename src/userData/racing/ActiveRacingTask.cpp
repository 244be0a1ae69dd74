/*
 * Takes over what the server says about a member's task and derives its state from that and from
 * the clock. Because state asks the clock too, a task can turn to failed between two updates.
 */
#include "userData/racing/ActiveRacingTask.h"

#include "global/GameTimer.h"
#include "platform/base/Take.h"
#include "platform/base/Text.h"

namespace quenbrook {

ActiveRacingTask::ActiveRacingTask(std::string id, int extra) : RacingTask(std::move(id)), extra(extra) {}

void ActiveRacingTask::update(const std::string& userId, const Value& tasks, const std::string& taskId)
{
    auto key = [suffix = ":" + userId + ":" + taskId](const char* name) { return "tsk:" + (name + suffix); };
    take(tasks, key("tm"), timeFinish);
    take(tasks, key("time"), time);
    take(tasks, key("rwrd"), award);
    take(tasks, key("type"), type);
    if (const Value removed = tasks[key("rm")]; removed.isPresent())
        isRemoved = removed.toInt() == 1;
    if (const Value ended = tasks[key("end")]; ended.isPresent())
        isSuccess = ended.toInt() == 1;
    take(tasks, key("prg"), progress);
    if (const Value target = tasks[key("its")]; target.isPresent())
        parseData(split(target.toText(), ":"));
    implementerId = userId;
    // Must follow the finish time, progress and target, which isTimeOver reads. It is set anew
    // each time, so a mark from setFailed lasts only until the next update.
    isFailed = !isRemoved && isTimeOver();
}

uint32_t ActiveRacingTask::getTimeLeft() const
{
    return GameTimer::secondsUntil(timeFinish);
}

bool ActiveRacingTask::isTimeOver() const
{
    // A task whose time hasn't begun can't run out, nor can one that has reached its count.
    return isActive() && getTimeLeft() == 0 && !isFulfilled();
}

int ActiveRacingTask::state() const
{
    // Success outranks removal, and removal outranks failure.
    if (isSuccess)
        return COMPLETE;
    if (isRemoved)
        return REMOVED;
    return isFailed || isTimeOver() ? FAILED : RUNNING;
}

void ActiveRacingTask::setState(int value)
{
    isSuccess |= value == COMPLETE;
    isRemoved |= value == REMOVED;
    isFailed |= value == FAILED;
}

}

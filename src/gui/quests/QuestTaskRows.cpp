#include "gui/quests/QuestTaskRows.h"

#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"

namespace quenbrook {

namespace {

// Seconds from one row to the next.
constexpr double STEP = 1;
// A row flies in from so far to the right and below.
constexpr double FLIGHT = 400;
constexpr double MOVE_TIME = 0.5;

}

QuestTaskRows::QuestTaskRows(const std::vector<Ref<UserQuestTask>>& tasks,
                             const QuestTaskItemClip::Options& options)
    : tasks(tasks)
{
    for (size_t i = 0; i < tasks.size(); ++i)
        rows.push_back(make<QuestTaskItemClip>(options));
}

void QuestTaskRows::onMade()
{
    Clip::onMade();
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->setData(tasks[i]);
        rows[i]->setY(double(i) * QuestTaskItemClip::HEIGHT);
        addChild(rows[i])->validate();
    }
}

Promise<> QuestTaskRows::animateFirstTime()
{
    Promise<> shown = Promise<>::resolved();
    const int last = static_cast<int>(rows.size()) - 1;
    for (int i = last; i >= 0; --i) {
        rows[i]->setY(0);
        rows[i]->setAlpha(0);
        shown = play(this, tween((last - i) * STEP)).then(Callback(this, [this, i] { return showRow(i); }));
    }
    return shown.then(Callback(this, [this] { return play(this, tween(rows.empty() ? 0 : 0.5)); }));
}

Promise<> QuestTaskRows::showRow(int index)
{
    rows[index]->setAlpha(1);
    tween(rows[index], MOVE_TIME).x(FLIGHT, 0).y(FLIGHT, 0).ease(sineOut).start();
    // Room for the next one.
    if (index > 0)
        after(MOVE_TIME + 0.2, Callback(this, [this, index] { moveRows(index, 1 - index); }));
    return rows[index]->animateFirstTime();
}

Promise<> QuestTaskRows::whenTyped() const
{
    std::vector<Promise<>> typed;
    for (const Ref<QuestTaskItemClip>& row : rows)
        typed.push_back(row->whenTyped());
    return all(typed);
}

Promise<> QuestTaskRows::hideFinishedFrom(int index, int hidden)
{
    while (index < int(rows.size()) && !tasks[index]->isFinished())
        ++index;
    if (index == int(rows.size()))
        return Promise<>::resolved();
    return rows[index]
        ->animateHide()
        .then(Callback(this,
                       [this, index, hidden] {
                           tasks[index]->onTaskWindowAnimComplete();
                           return moveRows(index + 1, -(hidden + 1));
                       }))
        .then(Callback(this, [this, index, hidden] { return hideFinishedFrom(index + 1, hidden + 1); }));
}

Promise<> QuestTaskRows::moveRows(int from, int slots)
{
    if (from >= int(rows.size()))
        return Promise<>::resolved();
    for (int i = from; i < int(rows.size()); ++i)
        tween(rows[i], MOVE_TIME).y((i + slots) * QuestTaskItemClip::HEIGHT).ease(sineOut).start();
    return play(this, tween(MOVE_TIME));
}

}

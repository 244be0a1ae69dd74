#pragma once

#include "gui/quests/QuestTaskItemClip.h"

namespace quenbrook {

// The tasks of a quest while its window shows what is new: how they come, and how those that are finished go.
class QuestTaskRows : public Clip {
public:
    QuestTaskRows(const std::vector<Ref<UserQuestTask>>& tasks, const QuestTaskItemClip::Options& options);

    // One after the other, the last one first. Their texts are still being typed when it is over.
    Promise<> animateFirstTime();
    Promise<> whenTyped() const;
    Promise<> hideFinished() { return hideFinishedFrom(0, 0); }

protected:
    void onMade() override;

private:
    Promise<> showRow(int index);
    Promise<> hideFinishedFrom(int index, int hidden);
    // Those from an index on, by so many slots from their own.
    Promise<> moveRows(int from, int slots);

    std::vector<Ref<UserQuestTask>> tasks;
    std::vector<Ref<QuestTaskItemClip>> rows;
};

}

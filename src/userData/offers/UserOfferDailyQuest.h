#pragma once

#include "userData/offers/UserOffer.h"

#include <array>
#include <vector>

namespace quenbrook {

class Quest;
class QuestGroup;
class UserQuest;

// Five days with three tasks each. Each task has a prize, each day has one, and so have all five together.
class UserOfferDailyQuest : public UserOffer {
public:
    static constexpr int TASKS = 3;
    static constexpr int DAYS = 5;

    // A task of the day: still in the player's book, or paid. None of both where the server sent no quest.
    struct DayTask {
        // From 1.
        int number;
        Ref<UserQuest> userQuest;
        Ref<Quest> paidQuest;

        // Done, and its prize waits.
        bool isToPay() const;
        bool isPaid() const { return !userQuest; }
    };

    explicit UserOfferDailyQuest(int id);
    ~UserOfferDailyQuest() override;

    void update(const Value& offers) override;
    // The quest book changed.
    void resetCanCanAnyPrize();

    // Without those that have no quest.
    std::vector<DayTask> getQuests() const;
    // Every task's prize was paid.
    bool isAllFinished() const;
    // How many tasks are done.
    int getCurrentState() const { return currentState; }
    bool isCanGetEnyPrize() const { return canGetAnyPrize; }

    int getCurDay() const { return curDay; }
    bool isCurrentDayRewarded() const { return dayRewarded; }
    // Each is none before the server told it.
    ItemCount* getQuestPrize(int number) const { return questPrizes.at(number - 1).get(); }
    ItemCount* getDayReward() const { return dayReward.get(); }
    ItemCount* getFiveDaysReward() const { return fiveDaysReward.get(); }

    bool canGetReward() const override { return canGetAnyPrize; }
    int getTimeLeft() const override;
    Ref<Clip> getIcon() const override;

private:
    std::array<Ref<QuestGroup>, TASKS> questsGroups;
    std::array<Ref<ItemCount>, TASKS> questPrizes;
    Ref<ItemCount> dayReward;
    Ref<ItemCount> fiveDaysReward;
    int curDay = 0;
    bool dayRewarded = false;
    bool fiveDayRewarded = false;
    bool canGetAnyPrize = false;
    int currentState = 0;
};

}

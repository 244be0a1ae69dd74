#pragma once

#include "tests/server/Contests.h"
#include "tests/server/ModelPlayer.h"
#include "tests/server/Treats.h"

#include <map>
#include <set>

namespace quenbrook::server {

// Somebody who follows quests as the game's client does.
class QuestPlayer : public ModelPlayer {
public:
    using ModelPlayer::ModelPlayer;

    // Whatever can be done without a level: claims, new quests, places, collections.
    void settle();
    // One deed that a quest asks for. False when there is none.
    bool work();

    bool hasFinished(int quest) const;
    int present(int line) const { return user["quests"]["qst:" + std::to_string(line)].toInt(); }
    std::string tasks(int line) const;
    std::string story() const override;

    std::set<int> skippedLines;

protected:
    using Deed = std::function<void()>;

    void addFights(std::vector<Deed>& deeds, int kind);
    void playPlace(int place, int mode = 0, bool isForced = false);

    // For a card. False when there is none, or no money for it.
    bool shuffleMode();

    Treats treats{*this};
    Contests contests{*this};

private:
    bool offerNext();
    bool takeAndEnd();
    bool openPlace();
    std::map<int, int> wantedItems() const;
    bool bake();
    bool isNext(const Value& quest) const;
    int leftOf(int line, int task) const;
    void addDeeds(std::vector<Deed>& deeds, int line, int number, const Value& task);
    bool isRunning(int line) const;
    std::vector<std::pair<int, int>> openTasks() const;
    Value taskRecord(int line, int number) const;
    bool doPastime();
};

}

#pragma once

#include "platform/base/Random.h"
#include "server/content/Content.h"
#include "tests/server/TestClient.h"

#include <functional>
#include <set>

namespace quenbrook::server {

// Somebody who follows quests as the game's client does, wins every level, and knows only what the server's
// replies told.
class QuestPlayer {
public:
    QuestPlayer(TestClient& client, const Content& content, std::string salt);

    void enter();
    // Whatever can be done without a level: claims, new quests, places, collections.
    void settle();
    // One deed that a quest asks for. False when there is none.
    bool work();

    Value act(const std::string& action, const Variables& query, const std::string& body = "");
    // A level with as many stars; none is lost.
    Value win(Variables target, int stars = 2);

    bool hasFinished(int quest) const;
    int present(int line) const { return user["quests"]["qst:" + std::to_string(line)].toInt(); }
    std::string tasks(int line) const;
    int count(int item) const { return user["items"][item].toInt(); }
    std::string openQuests() const;

    Value user = Value::record();
    std::set<int> skippedLines;
    int wins = 0;
    std::vector<std::string> lessons;

private:
    using Deed = std::function<void()>;

    void apply(const Value& reply);
    bool offerNext();
    bool takeAndEnd();
    bool openPlaces();
    bool bake();
    bool isNext(const Value& quest) const;
    int leftOf(int line, int task) const;
    void addDeeds(std::vector<Deed>& deeds, int line, int number, const Value& task);
    void addFights(std::vector<Deed>& deeds, int kind);
    void playPlace(int place, int mode, bool isForced);
    std::vector<int> openPlaceIds() const;

    TestClient& client;
    const Content& content;
    std::string salt;
    Random random{7};
};

}

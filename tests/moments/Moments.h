#pragma once

#include "tests/moments/Copies.h"
#include "tests/moments/DirectTransport.h"
#include "tests/moments/Homebody.h"
#include "tests/tour/PastDays.h"

#include <random>

namespace quenbrook {

// Plays through a feature once. At moments of it, copies of the game are disturbed in one way each, and must
// come back to a map that can be played.
//
//     reachMap();
//     disturb("bank");
//     … taps and waits …
//
// QUENBROOK_MOMENTS=20 tries so many disturbances at each moment. QUENBROOK_MOMENT="…", as a failure names
// it, plays that one alone and saves pictures of it.
class Moments : public Homebody {
protected:
    Moments();
    ~Moments() override;

    // Somebody who has played for some days comes back in the morning, with no lesson before him. His record
    // may be changed before.
    void comeBack(const std::function<void(const Value& user)>& change = {});
    // Past the play button, and whatever opens by itself.
    void reachMap(const std::function<void(const Value& user)>& change = {});
    // Somebody new.
    void enterAsNewcomer();

    void wait(double seconds) override;
    // The server's clock may go on without the game's.
    int64_t serverTime() const { return startOfTime + static_cast<int64_t>(now()); }
    void letPass(int64_t seconds) { startOfTime += seconds; }

    // Ways to change his record: all that quests ask for is done, and no lesson was ever seen.
    static void finishQuests(const Value& user);
    static void forgetLessons(const Value& user);

    // From here on, under this name.
    void disturb(const std::string& name);
    void calm() { isCalm = true; }

    DirectTransport* transport = nullptr;

private:
    void startServer();
    void startClient();
    double now() const;
    void liveBefore();

    std::string state();
    void tryMoment();
    void film();
    std::string goThrough(const std::function<void()>& act);

    Ref<Qdmatch3Mobile> application;
    int64_t startOfTime = PastDays::MONDAY;
    std::unique_ptr<Copies> copies;

    const std::string filmed;
    // How many disturbances are tried at a moment.
    double share = 0.1;
    std::mt19937 chance;

    std::string flow;
    bool isCalm = true;
    bool isCopy = false;
    double flowStart = 0;
    double lastMoment = 0;
    double lastChange = 0;
    std::string lastState;
};

}

#pragma once

#include "tests/server/Chronicle.h"
#include "tests/server/QuestPlayer.h"

namespace quenbrook::server {

// Somebody who comes three times a day, loses hard levels now and then, takes whatever the game offers, and
// pays with nothing but what he earned.
class Regular : public QuestPlayer {
public:
    Regular(TestClient& client, const Content& content, std::string salt, std::atomic<int64_t>& now);

    // From midnight on; the clock moves with what he does.
    void liveDay(int wins);
    Value win(Variables target, int stars = 2) override;

    Chronicle chronicle{*this};
    // How often he wins what others win.
    double skill = 1;

private:
    void sit(int wins);
    void playOn();
    // Offers, chests, prizes, contests.
    void enjoy();
    void spend();
    void useBag();
    bool eatFor(int needed);
    bool eat();
    double chanceOf(const Value& level);
    bool buyAndUse(int item, int price, int keep);
    // A guest that holds a place.
    void sendGuestAway();

    std::atomic<int64_t>& clock;
    bool isTired = false;
    int adverts = 0;
};

}

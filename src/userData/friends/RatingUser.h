#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

class Clip;
class Player;

// Somebody in a list of the weekly boards: a leader, or a legend.
class RatingUser : public Counted {
public:
    RatingUser(const Value& record, uint32_t time);
    // The player at this device.
    static Ref<RatingUser> me();

    // Higher scores first; of equal ones who came later.
    static bool isBefore(const Ref<RatingUser>& one, const Ref<RatingUser>& other);

    bool isMe() const;
    const std::string& getUid() const { return uid; }
    std::string getUserName() const;
    // `delay` in seconds, for a picture that isn't there yet.
    Ref<Clip> getAvatar(double width = 75, double delay = 0) const;
    // To invite them.
    Ref<Player> getPlayer() const;

    int getScore() const { return score; }
    uint32_t getTime() const { return time; }
    int getRank() const { return rank; }
    // How often this player has become a legend.
    int getCount() const { return count; }

    void setStanding(int newRank, int newScore, uint32_t newTime);
    // Once more, at that time.
    void addWin(uint32_t newTime);

private:
    uint32_t getTimeWeek() const;

    std::string uid;
    std::string name;
    std::string avatarUrl;
    int score;
    uint32_t time;
    int rank = 0;
    int count = 1;
};

using RatingUsers = std::vector<Ref<RatingUser>>;

}

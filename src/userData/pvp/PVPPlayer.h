#pragma once

#include "userData/Player.h"

namespace quenbrook {

// Somebody in the player's room.
class PVPPlayer : public Player {
public:
    PVPPlayer(const std::string& uid, const Value& room);

    // A room without his score leaves it as it was.
    void update(int place, const Value& room);

    int getScore() const { return score; }
    // From 1.
    int getPlace() const { return place; }

private:
    int score = 0;
    int place = 0;
};

}

#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

class ModelPlayer;

// Duels, and a guild with its races and pets. Each tells whether something was done.
class Contests {
public:
    explicit Contests(ModelPlayer& player) : player(player) {}

    // A free one, or for duel coins.
    bool fightDuel(bool isWon);
    bool claimDuelRoom();

    // Out of savings that leave something to play with.
    bool foundGuild();
    // The week's race: begins it, takes tasks that any level brings on, hands in what is done.
    bool followRace();
    bool claimRace();
    bool isTaskRunning() const;

    bool buyPet();
    bool trainPet();

private:
    Value times() const;
    Value taskField(const std::string& name, int number) const;
    int tasksTaken() const;
    bool isInRace() const;
    bool enterRace();
    bool takeTask();
    Value petField(const std::string& name, const std::string& pet, const std::string& discipline) const;
    bool isRacePet(const std::string& pet) const;

    ModelPlayer& player;
    // That of the running race.
    std::string racer;
};

}

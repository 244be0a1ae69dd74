#pragma once

#include "platform/base/Value.h"

#include <iosfwd>
#include <map>
#include <set>
#include <string>

namespace quenbrook::server {

class ModelPlayer;

// What a player saw of the game, and what came in, ran out or piled up.
class Chronicle {
public:
    explicit Chronicle(ModelPlayer& player);

    // A line for the days since the last one.
    void closeWeek(int day, size_t recordSize);
    void write(std::ostream& out) const;

    // How often he had to stop for want of energy.
    int timesTired = 0;
    int losses = 0;

private:
    struct Asked {
        int times = 0;
        double seconds = 0;
        double longest = 0;
    };

    void note(const std::string& action, const Value& reply);
    void noteItems();
    void noteEnergy(const std::string& action);
    void writeUnseen(std::ostream& out, const char* title, const char* catalogue,
                     const std::set<int>& seen) const;
    void writeStock(std::ostream& out) const;

    ModelPlayer& player;
    std::map<std::string, Asked> actions;
    std::set<std::string> windows;
    std::set<int> offers, quests, items;
    std::map<int, int> owned;
    std::map<int, int> income, outgo;
    // {what gave it: energy on top of what comes back with time}
    std::map<std::string, int> presents;
    int energyOnTop = 0, lowestEnergy = 0, lastLevel = 0;
    std::string weeks;
};

}

/*
 * Keeps a diary of a simulated player and prints it as tables. It hooks into the player's
 * listener, so each reply updates the timings of the action, the windows, offers and quests seen,
 * and the changes in items and energy. The caller ends each week with closeWeek, which adds a row
 * and starts the sums of coins and gems anew, and write prints what has been gathered, so a week
 * that was not closed has no row.
 */
#include "tests/server/Chronicle.h"

#include "server/player/Player.h"
#include "tests/server/ModelPlayer.h"

#include <algorithm>
#include <iomanip>
#include <sstream>

namespace quenbrook::server {

namespace {

constexpr int DUEL_COINS = 6;
constexpr int BISCUITS = 10;
constexpr int TICKETS = 5368;
constexpr int FIRST_BOOSTER = 101;
constexpr int LAST_BOOSTER = 113;

template <typename T>
void addColumn(std::ostream& out, const T& entry)
{
    // A width holds for one entry only, so it is set again for each column.
    out << std::setw(9) << entry;
}

void writeRow(std::ostream& out, const auto&... columns)
{
    (addColumn(out, columns), ...);
    out << "\n";
}

bool isCurl(int item)
{
    return item >= 531 && item <= 535;
}

// Gives the number after the prefix, so "qst:12" with "qst:" gives 12. Other keys give 0, which
// callers take as no id.
int idIn(const std::string& key, std::string_view prefix)
{
    return key.starts_with(prefix) ? Value(key.substr(prefix.size())).toInt() : 0;
}

}

Chronicle::Chronicle(ModelPlayer& player) : player(player)
{
    // The listener keeps a pointer to this object, so the chronicle must stay where it is for as
    // long as the player acts.
    player.listener = [this](const std::string& action, const Value& reply) { note(action, reply); };
}

void Chronicle::note(const std::string& action, const Value& reply)
{
    Asked& asked = actions[action];
    ++asked.times;
    asked.seconds += player.lastSeconds;
    asked.longest = std::max(asked.longest, player.lastSeconds);
    // Only the part before the first underscore counts, so "shop_1" and "shop_2" are one window. A
    // name without one is kept whole.
    for (const std::string& window : reply["drop"].keys())
        windows.insert(window.substr(0, window.find('_')));
    for (const auto& [key, value] : reply["user"]["action"].entries())
        if (const int offer = idIn(key, "id:"); offer > 0 && value.toInt() > 0)
            offers.insert(offer);
    for (const auto& [key, value] : reply["user"]["quests"].entries())
        if (idIn(key, "qst:") > 0 && value.toInt() > 0)
            quests.insert(value.toInt());
    noteItems();
    noteEnergy(action);
}

void Chronicle::noteEnergy(const std::string& action)
{
    // Only a rise counts as a present; spending just lowers the mark for the next comparison. The
    // old level must still be known here, so that a rise that comes with a new level is told apart
    // from one by the action itself.
    const int onTop = player.user["addenrg"].toInt();
    if (onTop > energyOnTop)
        presents[player.level() > lastLevel ? "a new level" : action] += onTop - energyOnTop;
    energyOnTop = onTop;
    lastLevel = player.level();
    lowestEnergy = std::min(lowestEnergy, player.energy());
}

void Chronicle::noteItems()
{
    for (const auto& [key, value] : player.user["items"].entries()) {
        const int item = Value(key).toInt(), count = value.toInt();
        // An item not met before starts at 0, so the first count of the bag is booked as income.
        // Going from 5 to 3 books 2 as outgo.
        int& before = owned[item];
        if (count > before)
            income[item] += count - before;
        else if (count < before)
            outgo[item] += before - count;
        if (count > 0)
            items.insert(item);
        before = count;
    }
}

// The columns must keep the order of the headings in write, as nothing else ties them together.
void Chronicle::closeWeek(int day, size_t recordSize)
{
    int boosters = 0;
    for (int item = FIRST_BOOSTER; item <= LAST_BOOSTER; ++item)
        boosters += player.count(item);
    std::ostringstream row;
    writeRow(row, day, player.wins, losses, timesTired, player.level(), income[COINS], outgo[COINS],
             player.count(COINS), income[GEMS], outgo[GEMS], player.count(GEMS), player.count(DUEL_COINS),
             player.count(BISCUITS), player.count(TICKETS), boosters, lowestEnergy, player.energy(),
             recordSize);
    weeks += row.str();
    // Only coins and gems are counted by the week. The other items run on, since writeStock prints
    // their totals for the whole time.
    for (const int item : {COINS, GEMS})
        income[item] = outgo[item] = 0;
    // The new week starts from the present energy, or the lowest of an earlier week would stay for
    // good.
    lowestEnergy = player.energy();
}

void Chronicle::write(std::ostream& out) const
{
    out << std::fixed << std::setprecision(1);
    writeRow(out, "day", "wins", "losses", "tired", "level", "coins in", "out", "have", "gems in", "out",
             "have", "duel", "biscuits", "tickets", "boosters", "energy>", "have", "bytes");
    out << weeks << "\n";
    writeRow(out, "times", "ms each", "longest", "  action");
    // An action gets its entry when it is first counted, so the division never meets zero times.
    for (const auto& [name, asked] : actions)
        writeRow(out, asked.times, asked.seconds * 1000 / asked.times, asked.longest * 1000, "  " + name);
    out << "\nwindows with a drop:";
    for (const std::string& window : windows)
        out << " " << window;
    writeUnseen(out, "offers", "actions", offers);
    writeUnseen(out, "quests", "quests", quests);
    writeUnseen(out, "items", "items", items);
    out << "\n\nat last: " << player.story() << "\n\nenergy on top from:";
    for (const auto& [source, energy] : presents)
        out << " " << source << " " << energy << ",";
    out << "\n";
    writeStock(out);
}

// Goes through the whole catalogue in the content and prints each id that is missing from the seen
// ones.
void Chronicle::writeUnseen(std::ostream& out, const char* title, const char* catalogue,
                            const std::set<int>& seen) const
{
    out << "\n" << title << " never seen:";
    for (const Value& record : player.content.entries(catalogue))
        if (const int id = record["id"].toInt(); !seen.contains(id))
            out << " " << id;
}

// What nobody has a use for.
void Chronicle::writeStock(std::ostream& out) const
{
    constexpr int many = 10;
    out << "\n";
    writeRow(out, "item", "came", "went", "left");
    // Lists what has piled up to ten or more, and the ids 531 to 535 at any count. Coins and gems
    // are left out, as their sums cover only the week. The maps can't be changed here, so a
    // missing entry is printed as 0.
    for (const auto& [item, count] : owned)
        if ((count >= many || isCurl(item)) && item != COINS && item != GEMS)
            writeRow(out, item, income.contains(item) ? income.at(item) : 0,
                     outgo.contains(item) ? outgo.at(item) : 0, count);
}

}

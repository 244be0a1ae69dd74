#include "game/pvp/PVPFightData.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Level.h"

#include <algorithm>

namespace quenbrook {

PVPFoePlayer::PVPFoePlayer(const Value& record, const Value& counts) : Player(record)
{
    const Items& items = *Game::getStaticData()->getItems();
    for (const auto& [id, count] : counts.entries())
        if (Item* item = items.getById(Value(id).toInt()))
            boosts.push_back(make<ItemCount>(Ref(item), count.toInt()));
}

PVPFightData::PVPFightData(const Value& reply)
    : foe(make<PVPFoePlayer>(reply["league"]["ud"], reply["league"]["bd"])),
      moves(reply["league"]["lt"]["turns"].toInt()),
      startLevelIndex(reply["league"]["lt"]["ll"].toInt())
{
    const Value records = reply["league"]["ld"], results = reply["league"]["lr"];
    for (const std::string& index : records.keysByNumber())
        levels.push_back(make<PVPLevelData>(records[index], results[index]));
    if (startLevelIndex < 0 || startLevelIndex >= static_cast<int>(levels.size()))
        startLevelIndex = 0;
    followRing();
}

PVPFightData::~PVPFightData() = default;

// The start of a level earns nothing and is no move, but for the first level, whose start is what stands
// before the first move.
void PVPFightData::followRing()
{
    const size_t needed = static_cast<size_t>(std::max(0, moves)) + 2;
    int total = 0;
    for (int mult = 1; scores.size() < needed;) {
        const size_t before = scores.size();
        for (size_t i = 0; i < levels.size(); ++i, ++mult) {
            const size_t index = (static_cast<size_t>(startLevelIndex) + i) % levels.size();
            for (const PVPLevelMove& move : levels[index]->getMoves()) {
                entries.push_back({levels[index].get(), &move, mult});
                if (move.id == 0 && i > 0)
                    continue;
                total += move.score * mult;
                scores.push_back(total);
            }
        }
        const bool isEmpty = scores.size() == before;
        if (isEmpty)
            return;
    }
}

const PVPFightData::Entry* PVPFightData::entryAt(int position) const
{
    const size_t index = static_cast<size_t>(std::max(0, position));
    return index < entries.size() ? &entries[index] : nullptr;
}

int PVPFightData::getScoreByMove(int move) const
{
    const size_t index = static_cast<size_t>(std::clamp(move, 0, std::max(0, moves)));
    return index < scores.size() ? scores[index] : 0;
}

int PVPFightData::getMultByMove(int move) const
{
    const Entry* entry = entryAt(std::min(move, moves));
    return entry ? entry->mult : 1;
}

int PVPFightData::getFoeCurrentLevelId(int move) const
{
    const Entry* entry = entryAt(std::min(move, moves));
    return entry ? entry->level->getLevel()->getId() : 0;
}

std::vector<Ref<Item>> PVPFightData::getBoostsByMove(int move) const
{
    const Entry* entry = move > moves ? nullptr : entryAt(move + 1);
    return entry ? entry->move->boostUsed : std::vector<Ref<Item>>();
}

}

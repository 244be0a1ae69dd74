#include "game/pvp/PVPLevelData.h"

#include "core/Game.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Levels.h"

namespace quenbrook {

PVPLevelData::PVPLevelData(const Value& record, const Value& result)
{
    Levels& levels = *Game::getStaticData()->getLevels();
    levels.update(record);
    level = Ref(levels.getById(record["id"].toInt()));
    int before = 0;
    for (const Value& total : result["scs"].values()) {
        const int id = static_cast<int>(moves.size());
        moves.push_back({id, id == 0 ? 0 : total.toInt() - before});
        before = total.toInt();
    }
    for (const Value& use : result["its"].values())
        readBoost(use.toText());
}

PVPLevelData::~PVPLevelData() = default;

// "3:5108", the moves made and the item. Bought moves are no boost.
void PVPLevelData::readBoost(const std::string& use)
{
    const std::vector<std::string> parts = split(use, ":");
    if (parts.size() < 2)
        return;
    const size_t move = Value(parts[0]).toUint();
    Item* item = Game::getStaticData()->getItems()->getById(Value(parts[1]).toInt());
    if (item && item->getType() != Item::ADD_MOVES && move < moves.size())
        moves[move].boostUsed.push_back(Ref(item));
}

const PVPLevelMove* PVPLevelData::getMovesById(int id) const
{
    return id >= 0 && id < static_cast<int>(moves.size()) ? &moves[static_cast<size_t>(id)] : nullptr;
}

}

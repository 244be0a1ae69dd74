/*
 * Keeps timed bonuses by the type of the item that grants them and tells what they add at this
 * moment. UserBuffs::update fills the map from records and then notifies listeners. Later
 * questions go through getBuffByType, which hides a buff with no time left, so expired entries can
 * stay in the map. A VIP buff works as several kinds at once, which is why a bonus is the sum of
 * it and the buff of the kind itself.
 */
#include "userData/buffs/UserBuffs.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/maps/UserMap.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr auto TALISMAN = "item_talisman_turns";

}

void UserBuff::update(Ref<Item> given, const Value& record)
{
    item = std::move(given);
    end = record["tm"].toUint();
    double value = record["val"].isPresent() ? record["val"].toReal() : 0;
    if (item->getType() != UserBuffs::VIP) {
        values = {{item->getType(), value}};
        return;
    }
    // For VIP, "val" is the money bonus and the other kinds have keys of their own; a missing one
    // counts as 0. The map is replaced whole, so nothing of an earlier record survives.
    auto extra = [&record](const char* key) { return record[key].isPresent() ? record[key].toReal() : 0; };
    values = {{"probability_game_money", value},
              {"money2_bonus", extra("val2")},
              {"energy_recovery_rate", extra("val3")},
              {"experience", extra("val4")},
              {TALISMAN, extra("val5")}};
}

int UserBuff::getTimeLeft() const
{
    return GameTimer::secondsUntil(end);
}

double UserBuff::valueOf(const std::string& kind) const
{
    auto found = values.find(kind);
    return found == values.end() ? 0 : found->second;
}

// A talisman's moves are its item's own.
int UserBuff::getMoves() const
{
    return item->getType() == UserBuffs::VIP ? static_cast<int>(valueOf(TALISMAN)) : 0;
}

bool UserBuff::isUsingForUserMap(const UserMap* userMap, const UserMonster* userMonster) const
{
    if (!userMap && !userMonster)
        return false;
    // One of the two pointers is set by now, so userMap can be read once userMonster is ruled out.
    // Just a talisman on a map with a phenomenon reaches the type test below.
    if (item->getType() != TALISMAN || userMonster || !userMap->hasPhenomenon())
        return true;
    return item->getObjectValue()["type"].toText() == "a";
}

void UserBuffs::update(const Value& buffs)
{
    if (!buffs.isPresent())
        return;
    for (const Value& record : buffs.values()) {
        if (!record.isSet())
            continue;
        Item* item = Game::getStaticData()->getItems()->getById(record["it"].toInt());
        if (!item) {
            log("ERROR: no item of a buff " + record["it"].toText());
            continue;
        }
        // Those who show an active one go on showing it.
        Ref<UserBuff>& buff = all[item->getType()];
        // A buff that ran out gets a new object, so whoever still holds the old one doesn't see it
        // revive.
        if (!buff || buff->getTimeLeft() == 0)
            buff = make<UserBuff>();
        buff->update(Ref(item), record);
    }
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_BUFFS));
}

UserBuff* UserBuffs::getBuffByType(const std::string& kind) const
{
    auto found = all.find(kind);
    return found != all.end() && found->second->getTimeLeft() > 0 ? found->second.get() : nullptr;
}

std::vector<Item*> UserBuffs::getStartBoosts(bool usesTalisman) const
{
    const Items& items = *Game::getStaticData()->getItems();
    std::vector<Item*> boosts;
    if (const UserBuff* talisman = usesTalisman ? getBuffByType(TALISMAN) : nullptr)
        boosts.insert(boosts.end(), talisman->getItem()->getObjectValue()["val"].toUint(),
                      items.getAddMovesForBuff());
    if (const UserBuff* start = getBuffByType("level_start_boost"))
        if (Item* boost = items.getByModelId(start->getItem()->getObjectValue().toText()))
            boosts.push_back(boost);
    // These moves don't depend on usesTalisman. With 3 of them the same item is added three times;
    // max keeps a negative number from turning into a huge size_t.
    if (const UserBuff* vip = getBuffByType(VIP))
        boosts.insert(boosts.end(), static_cast<size_t>(std::max(0, vip->getMoves())),
                      items.getAddMovesForBuff());
    return boosts;
}

// Adds up VIP and the buff of this kind, each only while it runs: 0.2 from VIP and 0.1 from the
// other give 0.3.
double UserBuffs::sum(const char* kind, double (UserBuff::*bonus)() const) const
{
    double total = 0;
    for (const char* source : {VIP, kind})
        if (const UserBuff* buff = getBuffByType(source))
            total += (buff->*bonus)();
    return total;
}

double UserBuffs::getMoneyBonus() const
{
    return sum("probability_game_money", &UserBuff::getMoneyBonus);
}

double UserBuffs::getExpBonus() const
{
    return sum("experience", &UserBuff::getExpBonus);
}

double UserBuffs::getBankBonus(bool useBuff) const
{
    return useBuff ? sum("money2_bonus", &UserBuff::getBankBonus) : 0;
}

}

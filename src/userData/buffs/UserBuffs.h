#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <map>
#include <string>
#include <vector>

namespace quenbrook {

class Item;
class UserMap;
class UserMonster;

// An advantage for a time. Its kind is the type of its item; a VIP status has several at once.
class UserBuff : public Counted {
public:
    void update(Ref<Item> item, const Value& record);

    Item* getItem() const { return item.get(); }
    int getTimeLeft() const;
    // Factors of what is won, and moves at the start of a level.
    double getMoneyBonus() const { return valueOf("probability_game_money"); }
    double getExpBonus() const { return valueOf("experience"); }
    double getBankBonus() const { return valueOf("money2_bonus"); }
    int getMoves() const;
    // Whether it counts in the level that is about to start.
    bool isUsingForUserMap(const UserMap* userMap, const UserMonster* userMonster) const;

private:
    double valueOf(const std::string& kind) const;

    Ref<Item> item;
    uint32_t end = 0;
    // By the kinds that it works as.
    std::map<std::string, double> values;
};

// The player's buffs, one of each kind.
class UserBuffs : public Counted {
public:
    static constexpr auto VIP = "vip";

    void update(const Value& buffs);

    // None when it has run out.
    UserBuff* getBuffByType(const std::string& kind) const;
    bool isVip() const { return getBuffByType(VIP) != nullptr; }
    double getMoneyBonus() const;
    double getExpBonus() const;
    double getBankBonus(bool useBuff) const;
    // What buffs add to the boosts that a level starts with. Not every talisman works everywhere.
    std::vector<Item*> getStartBoosts(bool usesTalisman = true) const;

private:
    double sum(const char* kind, double (UserBuff::*bonus)() const) const;

    std::map<std::string, Ref<UserBuff>> all;
};

}

#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"
#include "userData/bank/UserBankItem.h"

#include <array>
#include <optional>
#include <variant>

namespace quenbrook {

class Item;

// Ways to go on after a lost level. The server chooses them by how often the player has paid for it in that
// level.
class UserMapLooseData : public Counted {
public:
    // An item, a pack of the bank, or nothing.
    using Offer = std::variant<std::monostate, Item*, Ref<UserBankItem>>;
    struct Pair {
        Offer plain = {};
        Offer withBoost = {};
    };

    void update(const Value& offers);

    // With timers: time for bombs in place of moves.
    Pair getLooseItems(bool timers, int loseCount) const;
    // The second one is a pack of several things.
    bool isOfferOnLose(int loseCount, bool timers) const;

protected:
    void onMade() override;

private:
    static constexpr size_t COUNT = 5;
    using Table = std::array<std::optional<Pair>, COUNT>;

    Table moves;
    Table times;
};

}

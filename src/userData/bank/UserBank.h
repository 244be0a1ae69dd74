#pragma once

#include "platform/base/Ref.h"

#include <string>
#include <string_view>
#include <vector>

namespace quenbrook {

class Item;
class UserBankItem;
class Value;
struct BankItem;

// The packs that the player can buy for real money, as the server sent them last. Whoever holds one keeps it
// when others take their place.
class UserBank : public Counted {
public:
    UserBank();
    ~UserBank() override;

    // None when there is no such pack.
    UserBankItem* getById(std::string_view id) const;
    // The one that sells this item alone.
    UserBankItem* getByItem(const Item* item) const;
    // Those that sell it, the dearest first. For the bank only what it lists.
    std::vector<Ref<UserBankItem>> getAllByItemId(int itemId, bool forBank) const;

    void update(const Value& packs);

    // The positions under which packs are sold, as the first reply told them. A position's product in the
    // phone's store has the prefix and its id as name.
    static const std::vector<BankItem>& getAllPositions();
    static const BankItem* getPositionById(std::string_view id);
    static void updatePositions(const Value& positions);
    static void updateBankPrefix(const std::string& prefix);

private:
    std::vector<Ref<UserBankItem>> packs;
};

}

#pragma once

#include "platform/base/Ref.h"

#include <string>
#include <string_view>

namespace quenbrook {

class UserBankItem;
class Value;

// The packs that the player can buy for real money.
class UserBank : public Counted {
public:
    UserBankItem* getById(std::string_view id) const;
    void update(const Value& packs);
    // The names of all products in the phone's store begin with it.
    static void updateBankPrefix(const std::string& prefix);
    static void updatePositions(const Value& positions);
};

}

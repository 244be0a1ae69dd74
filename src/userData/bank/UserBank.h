#pragma once

#include "platform/base/Ref.h"

#include <string_view>

namespace quenbrook {

class UserBankItem;

// The packs that the player can buy for real money.
class UserBank : public Counted {
public:
    UserBankItem* getById(std::string_view id) const;
};

}

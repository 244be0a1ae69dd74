#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Item;

// A pack that is sold for real money.
class UserBankItem : public Counted {
public:
    Item* getBuyItem() const;
};

}

#include "userData/bank/UserBankItem.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Item* UserBankItem::getBuyItem() const
{
    notBuiltYet("UserBankItem.getBuyItem");
    return nullptr;
}

}

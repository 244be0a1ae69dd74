#include "userData/bank/UserBank.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

UserBankItem* UserBank::getById(std::string_view) const
{
    notBuiltYet("UserBank.getById");
    return nullptr;
}

}

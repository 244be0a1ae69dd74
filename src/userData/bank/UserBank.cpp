#include "userData/bank/UserBank.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

UserBankItem* UserBank::getById(std::string_view) const
{
    notBuiltYet("UserBank.getById");
    return nullptr;
}

void UserBank::update(const Value&)
{
    notBuiltYet("UserBank.update");
}

void UserBank::updateBankPrefix(const std::string&)
{
    notBuiltYet("UserBank.updateBankPrefix");
}

void UserBank::updatePositions(const Value&)
{
    notBuiltYet("UserBank.updatePositions");
}

}

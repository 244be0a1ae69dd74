#include "userData/bank/UserBank.h"

#include "global/mobile/billing/MobileInAppProducts.h"
#include "platform/base/Run.h"
#include "staticData/items/Item.h"
#include "userData/bank/BankItem.h"
#include "userData/bank/UserBankItem.h"

#include <algorithm>

namespace quenbrook {

namespace {

PerRun<std::vector<BankItem>> positions;

}

UserBank::UserBank() = default;
UserBank::~UserBank() = default;

UserBankItem* UserBank::getById(std::string_view id) const
{
    auto found = std::ranges::find(packs, id, &UserBankItem::getId);
    return found == packs.end() ? nullptr : found->get();
}

UserBankItem* UserBank::getByItem(const Item* item) const
{
    auto found = std::ranges::find(packs, item, &UserBankItem::getBuyItem);
    return !item || found == packs.end() ? nullptr : found->get();
}

std::vector<Ref<UserBankItem>> UserBank::getAllByItemId(int itemId, bool forBank) const
{
    std::vector<Ref<UserBankItem>> found;
    for (const Ref<UserBankItem>& pack : packs)
        if (pack->getBuyItem() && pack->getBuyItem()->getId() == itemId && (!forBank || pack->showInBank()))
            found.push_back(pack);
    std::ranges::stable_sort(found, std::greater(), &UserBankItem::getSnMoney);
    return found;
}

void UserBank::update(const Value& records)
{
    if (!records.isPresent())
        return;
    packs.clear();
    for (const Value& record : records.values())
        packs.push_back(make<UserBankItem>(record));
}

const std::vector<BankItem>& UserBank::getAllPositions()
{
    return *positions;
}

const BankItem* UserBank::getPositionById(std::string_view id)
{
    auto found = std::ranges::find(*positions, id, &BankItem::id);
    return found == positions->end() ? nullptr : &*found;
}

void UserBank::updatePositions(const Value& records)
{
    if (!positions->empty())
        return;
    for (const auto& [id, record] : records.entries())
        positions->push_back({.id = id, .tier = record["tier"].toInt()});
}

void UserBank::updateBankPrefix(const std::string& prefix)
{
    MobileInAppProducts::setBankItemIdPrefix(prefix);
}

}

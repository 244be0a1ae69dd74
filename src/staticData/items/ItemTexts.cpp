#include "core/Game.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "staticData/collections/Collection.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "staticData/items/ItemType.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/phenomenons/Phenomens.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr size_t MAX_ITEMS_IN_HINT = 25;
constexpr auto PREFIX = "item_";
constexpr auto BULLET = " • ";

bool holds(const ItemCounts& counts, const Item& item)
{
    return std::any_of(counts.begin(), counts.end(),
                       [&](const Ref<ItemCount>& entry) { return entry->getItem() == &item; });
}

// Names of those entries of a catalogue that pass the test, in its order.
template <typename Catalogue, typename Test>
std::vector<std::string> namesWhere(const Catalogue& all, Test test)
{
    std::vector<std::string> names;
    for (const auto& entry : all)
        if (test(*entry))
            names.push_back(entry->getName());
    return names;
}

std::string bullet(const std::string& text)
{
    return BULLET + text;
}

}

std::string Item::getName() const
{
    return $(PREFIX + std::to_string(id));
}

std::string Item::getDescShort() const
{
    const std::string key = PREFIX + std::string("desc2_") + std::to_string(id);
    return Localization::exists(key) ? $(key, value.toText()) : "";
}

std::string Item::getDescription(bool needAdvancedDesc) const
{
    const std::string key = PREFIX + std::string("desc_") + std::to_string(id);
    if (Localization::exists(key))
        return $(key, value.toText());
    if (const Collection* charged = getChargeOfCollection())
        return $(charged->getType() == CollectionType::ARTIFACT ? "collectionChargeArtefact"
                                                                : "collectionChargeRelic",
                 charged->getName());
    if (const Collection* whole = getCollection())
        return $(whole->getType() == CollectionType::ARTIFACT ? "collectionElem" : "relicElem",
                 whole->getName());
    if (type == ItemType::FEED_MONSTER)
        return $("itemHintDragonEat", value.toText());
    if (std::string text = neededByText(); !text.empty())
        return text;
    return needAdvancedDesc ? getHintDescription(false) : "";
}

std::string Item::neededByText() const
{
    std::vector<std::string> monsters;
    for (const Ref<Monster>& monster : Game::getStaticData()->getMonsters()->getAll())
        for (const Ref<ItemCount>& need : monster->getNeedItemCounts(false))
            if (need->getItem() == this)
                monsters.push_back(monster->getName());
    if (!monsters.empty())
        return $("chargeForMonster", join(monsters, ", "));

    const auto phenomens = Game::getStaticData()->getPhenomens()->getList();
    auto kicked = namesWhere(phenomens, [&](const Phenomen& entry) { return entry.getKickItem() == this; });
    if (!kicked.empty())
        return $("chargeForPhenomen", join(kicked, ", "));
    auto byFriends = namesWhere(
        phenomens, [&](const Phenomen& entry) { return holds(entry.getFriendKickItemCounts(), *this); });
    return byFriends.empty() ? "" : $("chargeForPhenomenFriend", join(byFriends, ", "));
}

std::string Item::getHintDescription(bool needCommonDesc, bool forcedShowDropHint) const
{
    const Drop* drop = Game::getStaticData()->getDrops()->getById(shownDropId);
    std::string text;
    if (type == ItemType::CAN_BE_USE && (showDropInHint || forcedShowDropHint) && drop)
        text = dropText(*drop);

    const std::string common = getDescription(false);
    if (!text.empty())
        return needCommonDesc && !common.empty() ? common + "\n\n" + text : text;
    if (type == ItemType::REFRESH_MONSTERS)
        return common + Game::getStaticData()->getMonsters()->getPossibleMonsterHint();
    return common;
}

std::string Item::dropText(const Drop& drop) const
{
    std::vector<std::string> lines;
    if (drop.getMoney1() > 0)
        lines.push_back(bullet($("money1_value", drop.getMoney1())));
    if (drop.getExp() > 0)
        lines.push_back(bullet($("exp_value", drop.getExp())));

    const ItemCounts items = drop.getItems(false, true);
    if (items.size() < MAX_ITEMS_IN_HINT) {
        for (const Ref<ItemCount>& entry : items)
            lines.push_back(bullet(entry->getItem()->getName() + " (" +
                                   TextFormating::countText("shtuka", entry->getCount()) + ")"));
        return join(lines, "\n");
    }
    std::string text = join(lines, "\n");
    for (const Ref<ItemCount>& entry : items)
        text += (text.empty() ? "" : ", ") + entry->getItem()->getName();
    return text;
}

std::string Item::whereCanGetText() const
{
    if (isStillLockedByQuest())
        return bullet($("itemHintNotAvailableNow"));
    std::vector<std::string> lines = sources();
    if (!lines.empty()) {
        lines.insert(lines.begin(), $("whereToFind"));
        return join(lines, "\n");
    }
    return resultOfCollection ? $("relicHint", resultOfCollection->getName()) : "";
}

std::vector<std::string> Item::sources() const
{
    std::vector<std::string> lines;
    if (shopBookmarkId > 0)
        lines.push_back(bullet($("chargeBuyInStore")));

    if (areas.size() > 2)
        lines.push_back(bullet($("chargeFromLocation")));
    else
        for (const Weak<Area>& area : areas)
            lines.push_back(bullet($("hint_area", area->getName())));

    const auto& monsters = Game::getStaticData()->getMonsters()->getAll();
    auto own = namesWhere(monsters,
                          [&](const Monster& entry) { return holds(entry.getCanFindItems(false), *this); });
    if (!own.empty())
        lines.push_back(bullet($("collectionMonsterHint", join(own, ", "))));
    auto friendly =
        namesWhere(monsters, [&](const Monster& entry) { return holds(entry.getCanFindItems(true), *this); });
    if (friendly.size() > 3)
        lines.push_back(bullet($("monsterFriendHintAll")));
    else if (!friendly.empty())
        lines.push_back(bullet($("collectionMonsterFrHint", join(friendly, ", "))));

    auto phenomens = namesWhere(Game::getStaticData()->getPhenomens()->getList(), [&](const Phenomen& entry) {
        return holds(entry.getCanFriendFindItems(), *this);
    });
    if (!phenomens.empty())
        lines.push_back(bullet($("findPolterheistFriend", join(phenomens, ", "))));
    return lines;
}

}

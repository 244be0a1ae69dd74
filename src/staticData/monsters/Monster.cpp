/*
 * Builds a monster from its record and answers what a fight needs, what it can drop and which
 * texts and art belong to it. Groups, drops and items are resolved in the constructor, so they
 * must be loaded first. The constructor also writes to the needed items, telling them the lands of
 * the monster's group. In several getters the isFriend flag switches to the friend's drops, the
 * group's text or no instant purchase.
 */
#include "staticData/monsters/Monster.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/monsters/MonsterGroups.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

Monster::Monster(const Value& record)
    : id(record["id"].toInt()),
      group(Game::getStaticData()->getMonsterGroups()->getById(record["type"].toInt())),
      maxHealth(record["health"].toInt()),
      drops(Game::getStaticData()->getDrops()->listed(record["drops"])),
      friendDrops(Game::getStaticData()->getDrops()->listed(record["frdrop"]))
{
    const Items& items = *Game::getStaticData()->getItems();
    for (const Value& entry : record["it"].values()) {
        Item* item = items.getById(entry["id"].toInt());
        // An unknown item is skipped whole, so that neither the needs nor the area links below
        // meet a null.
        if (!item)
            continue;
        needItems.push_back(make<ItemCount>(Ref(item), entry["cnt"].toInt()));
        // The needed item learns the lands where this monster's group is at home; without a group
        // there are none to add.
        if (group)
            for (const Ref<Area>& area : group->getMonsterAreas())
                item->addArea(*area);
    }
    // Appended after the loop to keep energy at the end. No entry is made for 0, and getNeedEnergy
    // then finds nothing and returns 0.
    if (int energy = record["energy"].toInt(); energy > 0)
        needItems.push_back(make<ItemCount>(Ref(items.getEnergyItem()), energy));
    // Like a place's price, this comes from the entry under key 1; without it buyItem stays null.
    if (Value price = record["buy_it"][1]; price.isPresent())
        buyItem = make<ItemCount>(Ref(items.getById(price["id"].toInt())), price["cnt"].toInt());
}

Monster::~Monster() = default;

std::string Monster::getName() const
{
    return $("mnstr_" + std::to_string(id));
}

std::string Monster::getDescription(bool isFriend) const
{
    // The group's text needs both a friend and a group, so a friend's monster without a group
    // keeps its own description.
    return isFriend && group ? group->getDescription() : $("mnstr_desc_" + std::to_string(id));
}

bool Monster::livesIn(const Area& area) const
{
    return group && group->livesIn(area);
}

const ItemCounts& Monster::getNeedItemCounts(bool) const
{
    // The flag has no effect here: own and friend's monsters need the same items.
    return needItems;
}

int Monster::getNeedEnergy() const
{
    const Item* energy = Game::getStaticData()->getItems()->getEnergyItem();
    // Items are compared by address, which works because the energy entry was made from the same
    // object that Items returns.
    for (const Ref<ItemCount>& need : needItems)
        if (need->getItem() == energy)
            return need->getCount();
    return 0;
}

ItemCount* Monster::getBuyItem(bool isFriend) const
{
    return isFriend ? nullptr : buyItem.get();
}

ItemCounts Monster::getCanFindItems(bool isFriend, bool checkLocked) const
{
    std::vector<Ref<Item>> found = Drops::otherItems(isFriend ? friendDrops : drops);
    // Items still locked by a quest are dropped before the sorting, unless the caller asks for the
    // full list.
    if (checkLocked)
        std::erase_if(found, [](const Ref<Item>& item) { return item->isStillLockedByQuest(); });
    UserQuests::sortNeededFirst(found);
    ItemCounts counts;
    // The references are moved out of the local list, which isn't used again.
    for (Ref<Item>& item : found)
        counts.push_back(make<ItemCount>(std::move(item), 0));
    return counts;
}

Drop* Monster::getMoneyAndExpReward(bool isFriend) const
{
    // A drop that gives experience but no soft currency is passed over.
    for (const Ref<Drop>& drop : isFriend ? friendDrops : drops)
        if (drop->getMoney1() > 0)
            return drop.get();
    return nullptr;
}

std::string Monster::animName() const
{
    // The image path, the animation and the resource set are all built on this name, for example
    // mnstr_2. Changing it in one place alone would make getClip ask for something other than what
    // was loaded.
    return "mnstr_" + std::to_string(id);
}

std::string Monster::getImagePath() const
{
    return "img/monsters/" + animName() + ".png";
}

Ref<Clip> Monster::getIcon(double scale) const
{
    return Item::loadIcon("img/monsters/icons/mnstr_icon_" + std::to_string(id) + ".png", Item::ITEM_WIDTH,
                          scale);
}

Ref<ClipAnim> Monster::getClip() const
{
    return $anim(animName(), {}, "idle", false);
}

std::vector<std::string> Monster::getAnimNames() const
{
    return {animName()};
}

std::vector<ResourceEntry> Monster::getResourcesToLoad() const
{
    return ResourcesList::applyVersions(ResourcesList::skeletalSet("monsters/" + animName(), animName()));
}

}

/*
 * Ties one adventure record to its static data and answers what the player still needs, whether
 * the adventure is shown and how long it lasts. onMade resolves the prize, map, monster and quest
 * group once and then derives the two lists of needed items from them. Later questions combine
 * those with four flags set from server replies and with the live quest book, bag and server time,
 * so their answers can change between calls. At the end getReward opens a prize window, which
 * calls back into openChest to fetch the contents from the server.
 */
#include "userData/quests/UserAdventure.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "gui/windows/offers/OfferChestPrizeWindow.h"
#include "localization/Localization.h"
#include "platform/controls/TextureCache.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/adventuresData/AdventuresData.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Maps.h"
#include "staticData/monsters/MonsterGroups.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/Quests.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double ICON_SIZE = 128;

// Looks for the static task in the player's active quest first, matching it by address. If it is
// not found there, a finished quest counts as the full amount, and a quest not yet reached counts
// as 0.
int progressOf(const Task& task)
{
    const UserQuests& book = *Game::getUser()->getQuests();
    const Quest& quest = *task.getQuest();
    if (const UserQuest* present = book.getActiveQuestById(quest.getId()))
        for (const Ref<UserQuestTask>& userTask : present->getTasks())
            if (userTask->getTask() == &task)
                return userTask->getCurrentProgress();
    return book.isQuestFinished(quest) ? task.getNeedCount() : 0;
}

}

const PerRun<Ref<TextureCache>> UserAdventure::CACHE([] { return make<TextureCache>(10); });

UserAdventure::UserAdventure(Ref<AdventureData> data) : data(std::move(data)) {}

UserAdventure::~UserAdventure() = default;

// A monster group or start quest that cannot be found is logged and leaves its field empty.
// isWhole then fails, so needToShow hides the adventure and nothing has to be thrown here.
void UserAdventure::onMade()
{
    const StaticData& world = *Game::getStaticData();
    const std::string name = "[UserAdventure] adventure " + std::to_string(getId());
    prizeItem = Ref(world.getItems()->getById(data->getPrizeItemId()));
    map = Ref(world.getMaps()->getById(data->getMapId()));

    const int group = data->getMonsterGroup();
    const std::vector<Ref<Monster>> monsters = world.getMonsters()->getByGroupId(group);
    if (!world.getMonsterGroups()->getById(group))
        log(name + " no monster group " + std::to_string(group));
    else if (monsters.empty())
        log(name + " no monsters in monster group " + std::to_string(group));
    else
        monster = monsters.front();

    if (const Quest* quest = world.getQuests()->getById(data->getStartQuestId()))
        questGroup = Ref(quest->getGroup());
    else
        log("[UserAdventure] quest " + std::to_string(data->getStartQuestId()) + " not found!");
    // Has to come last, since it reads the map for the key and the quest group for the amounts.
    findNeedItems();
}

void UserAdventure::findNeedItems()
{
    // The key is won by completing a collection, so opening the place takes both the collection's
    // items and its charges. This list must be full before the loop below, which leaves out
    // whatever is already on it.
    const Item* key = getOpenMapItem();
    if (const Collection* collection = key ? key->getResultOfCollection() : nullptr) {
        needItemsForOpen = collection->getItems();
        needItemsForOpen.insert(needItemsForOpen.end(), collection->getCharge().begin(),
                                collection->getCharge().end());
    }
    for (int id : data->getItems())
        if (Item* item = Game::getStaticData()->getItems()->getById(id); item && !isNeedItemForOpen(*item)) {
            // The amount comes from the quest task that asks for the item. An item without such a
            // task is needed once.
            const Task* task = getTaskFor(*item);
            needItemsForReward.push_back(make<ItemCount>(Ref(item), task ? task->getNeedCount() : 1));
        }
}

// Goes through the quests of the group in order and returns the first task that needs this very
// Item object. Later tasks for the same item are not considered, so their amounts are not added.
const Task* UserAdventure::getTaskFor(const Item& item) const
{
    if (questGroup)
        for (const Ref<Quest>& quest : Game::getStaticData()->getQuests()->getAllQuestsByGroup(*questGroup))
            for (const Ref<Task>& task : quest->getTasks())
                if (task->getNeedItem() == &item)
                    return task.get();
    return nullptr;
}

int UserAdventure::getId() const
{
    return data->getId();
}

std::string UserAdventure::getName() const
{
    return $("adventure_title_" + std::to_string(std::abs(getId())));
}

std::string UserAdventure::getDescription() const
{
    return $("adventure_desc_" + std::to_string(getId()));
}

Ref<Clip> UserAdventure::getIcon(double scale) const
{
    return ClipLoader::ofNeedSize("img/adventures/" + data->getIconName(), ICON_SIZE, ICON_SIZE, scale,
                                  {.textureCache = *CACHE});
}

bool UserAdventure::isNew() const
{
    return data->isNew();
}

// Looked up on each call instead of being stored, because it belongs to the player's data and not
// to the static map.
UserMap* UserAdventure::getUserMap() const
{
    return map ? Game::getUser()->getMaps()->getById(map->getId()) : nullptr;
}

Item* UserAdventure::getOpenMapItem() const
{
    return map ? map->getOpenItem() : nullptr;
}

// Quests

std::vector<Ref<UserQuest>> UserAdventure::getUserQuests() const
{
    if (!questGroup)
        return {};
    return Game::getUser()->getQuests()->getQuestsByGroup(questGroup->getId());
}

UserQuest* UserAdventure::getUserQuest() const
{
    const std::vector<Ref<UserQuest>> quests = getUserQuests();
    return quests.empty() ? nullptr : quests.front().get();
}

bool UserAdventure::haveQuest(const UserQuest& userQuest) const
{
    return std::ranges::any_of(getUserQuests(), [&](const Ref<UserQuest>& own) {
        return own->getQuest()->getId() == userQuest.getQuest()->getId();
    });
}

// Items

bool UserAdventure::isNeedItemForOpen(const Item& item) const
{
    return countIn(needItemsForOpen, item) > 0;
}

bool UserAdventure::isNeedItemForReward(const Item& item) const
{
    return countIn(needItemsForReward, item) > 0;
}

// findNeedItems keeps an item of the key off the prize list, so only one of the two terms counts
// for any item.
int UserAdventure::getNeedItemCount(const Item& item) const
{
    return countIn(needItemsForReward, item) + countIn(needItemsForOpen, item);
}

// Things for the prize follow the progress of their task, while parts of the key, and prize things
// without a task, are counted in the bag. The result is capped at the need: 7 owned of 5 needed
// gives 5.
int UserAdventure::getCurrentItemCount(const ItemCount& itemCount) const
{
    const Item& item = *itemCount.getItem();
    const Task* task = isNeedItemForReward(item) ? getTaskFor(item) : nullptr;
    const int count = task ? progressOf(*task) : Game::getUser()->getItems()->getCount(&item);
    return std::min(itemCount.getCount(), count);
}

// A place without a key is open to all, and so is an adventure without a map, because
// getOpenMapItem then returns null.
bool UserAdventure::canGoToMap() const
{
    const Item* key = getOpenMapItem();
    const UserMap* userMap = getUserMap();
    return !key || (userMap && userMap->isEnabled()) || Game::getUser()->getItems()->getCount(key) > 0;
}

// How it stands

bool UserAdventure::isWhole() const
{
    return monster && questGroup && (map || data->getMapId() == 0);
}

bool UserAdventure::needToShow() const
{
    if (!isWhole() || !data->isAvailableForLang(*Settings::LOCALE) || !data->isAvailableSN(Social::network()))
        return false;
    // A record without start and end times is shown at any time. As soon as either is set, the
    // adventure must also be active by time.
    return (data->getStime() == 0 && data->getEtime() == 0) || isActiveByTime();
}

bool UserAdventure::isTimeAdventure() const
{
    return data->getEtime() != 0;
}

// Three things must hold: the server has named the adventure through forceByTime, its start has
// come, and time is left. A waiting prize keeps the last one true, since getTimeLeft then returns
// NO_END.
bool UserAdventure::isActiveByTime() const
{
    return forcedByTime && data->getStime() <= GameTimer::get() && getTimeLeft() > 0;
}

// The order of the checks matters. Being done wins over everything, and without a quest or a prize
// there is nothing left to run. After that a missing quest implies a waiting prize, so userQuest
// is dereferenced only when it exists.
int UserAdventure::getTimeLeft() const
{
    const UserQuest* userQuest = getUserQuest();
    if (done || (!userQuest && !havePrize))
        return 0;
    return havePrize || !isTimeAdventure() ? NO_END : userQuest->getTimeLeft();
}

// The chest

void UserAdventure::getReward()
{
    if (!havePrize)
        return;
    // The window is handed openChest as its callback, so the server is asked for the prize only
    // when the window calls it.
    const OfferChestPrizeWindow::OnOpen onOpen = Callback(this, &UserAdventure::openChest);
    if (map)
        OfferChestPrizeWindow::ofMap(getName(), *map, onOpen, true);
    else
        OfferChestPrizeWindow::of(getName(), onOpen, true);
}

void UserAdventure::openChest(Callback<const ItemCounts&> onItems, Callback<> onRefused)
{
    // The callbacks are captured by value because the reply handler is used after this method's
    // arguments are gone.
    auto onReply = [this, onItems, onRefused](const Value& reply) {
        if (reply["error"].isSet())
            return onRefused();
        // Cleared before onItems runs, so whoever handles the prize already sees the adventure as
        // inactive. A reply with an error leaves the flag as it was.
        active = false;
        ItemCounts won = UserItems::getDroppedItemsForWindowFromServer(reply, OfferChestPrizeWindow::NAME);
        // The reply holds two sets of winnings. The general drops are added behind those meant for
        // the window, and both go out as one list.
        for (const Ref<ItemCount>& shown : UserItems::getDroppedItemsFromServer(reply))
            won.push_back(shown);
        onItems(won);
    };
    Queries::getPrizeAdventure(getId(), Callback(this, onReply));
}

}

#include "gui/containers/DropContainer.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "gui/components/CommonWindowEvent.h"
#include "gui/components/ParticleTrail.h"
#include "gui/components/PrizeIcon.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "otherutils/Utils.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/items/UserItems.h"
#include "utils/Bezye.h"

namespace quenbrook {

namespace {

constexpr int MOST_PIECES = 5;
// Seconds from the start of the fall. Phones don't make the player catch a piece.
double autoCollectTime()
{
    return BUILD_MOBILE ? 0.5 : 5;
}

Point middleOfStage()
{
    return {Game::getStage()->stageWidth() / 2.0, Game::getStage()->stageHeight() / 2.0};
}

// How many each piece of a total carries, drawn by chance.
std::vector<int> getRandomCounts(int total)
{
    if (total <= MOST_PIECES)
        return std::vector<int>(size_t(std::max(total, 0)), 1);
    Random& random = Random::current();
    const int pieces = std::min(nearest(random.next() * (total - 1)) + 1, MOST_PIECES);
    std::vector<int> counts(size_t(pieces), 1);
    for (int rest = total - pieces; rest > 0; --rest)
        ++counts[size_t(nearest(random.next() * (pieces - 1)))];
    return counts;
}

void whenNoWindow(Callback<> callback)
{
    if (Game::getMainContainer()->getWindowContainer()->numChildren() == 0)
        callback();
    else
        Game::getInstance()->once(CommonWindowEvent::HIDE_ALL, inThisLoad([callback] { callback(); }));
}

void tellUpdated()
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATED));
}

Ref<Clip> flyingIcon(const ItemCount& prize)
{
    constexpr double SCALE = 0.75;
    if (prize.getCount() == 0)
        return prize.getItem()->getIcon(SCALE);
    Ref<Clip> icon = prizeIcon(prize);
    icon->setScale(SCALE);
    return icon;
}

}

// Rewards

DropMovie* DropContainer::dropItem(const ItemCount& itemCount, std::optional<Point> from, bool autoCollect)
{
    Item* item = itemCount.getItem();
    if (!item || itemCount.getCount() == 0)
        return nullptr;
    log("dropped " + item->getName() + "; count=" + std::to_string(itemCount.getCount()));
    Ref<DropMovie> piece = make<DropMovie>(make<ItemCount>(Ref(item), itemCount.getCount()));
    if (item->isBase())
        droppedItems[item->getId()] += itemCount.getCount();
    allDrops.push_back(piece);
    piece->moveTo(from.value_or(middleOfStage()));
    addChild(piece);
    if (autoCollect)
        onCollect(*piece);
    Game::getInstance()->dispatchEventWith(DROP_NEW, piece);
    if (!autoCollect)
        after(Random::current().next() * 0.5,
              Callback(piece.get(), [this, piece = piece.get()] { animateDrop(*piece); }));
    return piece.get();
}

void DropContainer::dropItems(const ItemCounts& items, std::optional<Point> from)
{
    for (const Ref<ItemCount>& itemCount : items)
        dropItem(*itemCount, from);
}

void DropContainer::drop(const Drop& drop, std::optional<Point> from)
{
    whenNoWindow(Callback(this, [this, from, items = drop.getItems(true, true)] {
        dropInPieces(items, from);
        tellUpdated();
    }));
    tellUpdated();
}

void DropContainer::dropFromServer(const Value& reply, bool checkWindows)
{
    Callback<> drop = Callback(
        this, [this, items = UserItems::getDroppedItemsFromServer(reply)] { dropInPieces(items, {}); });
    if (checkWindows)
        whenNoWindow(drop);
    else
        drop();
}

void DropContainer::dropInPieces(const ItemCounts& items, std::optional<Point> from)
{
    for (const Ref<ItemCount>& total : items)
        for (int count : getRandomCounts(total->getCount()))
            dropItem(*make<ItemCount>(Ref(total->getItem()), count), from);
}

void DropContainer::animateDrop(DropMovie& piece)
{
    addChild(piece);
    auto collect = [this, piece = &piece] { onCollect(*piece); };
    after(autoCollectTime(), Callback(&piece, collect));
    piece.setOnOverCallback(Callback(&piece, collect));
    piece.fall(Callback([piece = &piece] { Game::getInstance()->dispatchEventWith(DROP_NEW, Ref(piece)); }));
}

void DropContainer::onCollect(DropMovie& piece)
{
    if (!piece.isCollected())
        piece.collect(getTargetPointToDropOut(piece.getItem()), Callback(this, &DropContainer::onLanded));
}

void DropContainer::onLanded(DropMovie& piece)
{
    const Ref<DropMovie> landed(&piece);
    if (auto flying = droppedItems.find(piece.getItem().getId()); flying != droppedItems.end())
        flying->second = std::max(0, flying->second - piece.getItemCount().getCount());
    piece.removeFromParent(true);
    Utils::removeFromArray(allDrops, landed);
    Game::getInstance()->dispatchEventWith(DROP_COLLECTED, landed);
    if (allDrops.empty())
        Game::getInstance()->dispatchEventWith(NO_DROP);
    tellUpdated();
}

// Counts

int DropContainer::countOf(const Counts& counts, const Item& item)
{
    auto found = counts.find(item.getId());
    return found == counts.end() ? 0 : found->second;
}

void DropContainer::saveInFake(const ItemCount& itemCount)
{
    const int id = itemCount.getItem()->getId();
    fakeItems[id] += itemCount.getCount();
    log("save in fake id = " + std::to_string(id) + ", " + std::to_string(fakeItems[id]));
    tellUpdated();
}

void DropContainer::removeFakeItems(const Item& item)
{
    if (fakeItems.erase(item.getId()) > 0)
        log("removeFakeItems id=" + std::to_string(item.getId()));
}

// Other effects

void DropContainer::dropText(DisplayObjectContainer* parent, const std::string& text, DropTextOptions options)
{
    if (text.empty())
        return;
    Ref<DropText> floating = make<DropText>(text, options.fontSize, options.withAutoScale);
    if (!parent)
        floating->moveTo(middleOfStage());
    else if (options.inCenter)
        floating->moveTo({parent->width() / 2, parent->height() / 2});
    (parent ? *parent : *this).addChild(floating);
    if (options.isDown)
        floating->downAndHide();
    else
        floating->upAndHide();
}

void DropContainer::drawPrize(const DisplayObject& icon, const ItemCount& prize)
{
    constexpr Point MIDDLE{130, 230}, CORNER{30, 30};
    constexpr double FADING_TIME = 0.5;
    const Point from = icon.localToGlobal({});
    Ref<Clip> flying = flyingIcon(prize);
    flying->setTouchable(false);
    const ParticleTrail trail(*Game::getStage(), flying, "particle_sboom", "hud_new/particles/super_boom.png",
                              from);
    auto onWay = [trail, way = Bezye::through(from, MIDDLE, CORNER)](double part) {
        trail.moveTo(way.get(part));
    };
    tween(1)
        .onUpdate(Callback(flying.get(), onWay))
        .onComplete(Callback(flying.get(),
                             [trail, flying = flying.get()] {
                                 trail.end(FADING_TIME);
                                 tween(flying, FADING_TIME).alpha(0).start();
                             }))
        .start();
}

}

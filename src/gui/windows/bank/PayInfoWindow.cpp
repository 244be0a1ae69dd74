#include "gui/windows/bank/PayInfoWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "platform/base/Random.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

// In the chest's holder.
constexpr double MIDDLE_Y = -128;
// How far two things stand from the middle, and their counts from them.
constexpr double CARD_X = 130;
constexpr double COUNT_X = 50;
constexpr int HELPER = 7;

// What the reply gives; what waits for this window counts first.
ItemCounts gainedBy(const Value& reply, const ItemCounts& bought)
{
    ItemCounts held = UserItems::getDroppedItemsForWindowFromServer(reply, "PayInfoWindow");
    if (!held.empty())
        return held;
    ItemCounts dropped = UserItems::getDroppedItemsFromServer(reply);
    return dropped.empty() ? bought : dropped;
}

std::string titleOf(const Value& reply, bool byAd)
{
    const Value key = reply["payment_text"]["title_key"];
    if (byAd)
        return $("ad_reward");
    return key.isSet() ? $(key.toText()) : $("pay_success");
}

bool isCurrency(const Item* item)
{
    const Items& items = *Game::getStaticData()->getItems();
    return item == items.getMoney1Item() || item == items.getMoney2Item();
}

std::string timesText(const ItemCount& gained)
{
    return "x" + std::to_string(gained.getCount());
}

Ref<Clip> heapOfCoins()
{
    auto heap = make<Clip>();
    auto add = [&heap](const char* path, double scale, Point place) {
        Ref<Clip> coin = heap->addChild(make<Clip>());
        coin->moveTo(place);
        coin->addChild(ClipLoader::of(
            path, scale, {.onLoad = Callback([](ClipLoader& picture) { picture.alignPivot(); })}));
    };
    add("img/coin_7.png", 0.893, {15, -20});
    add("img/coin_6.png", 0.98, {-30, -20});
    return heap;
}

Ref<Clip> heapOfGems()
{
    auto heap = make<Clip>();
    heap->addChild($clip("bank_item_13"))->moveTo({30, -40});
    heap->addChild($clip("bank_item_14"))->moveTo({-30, -40});
    return heap;
}

}

void PayInfoWindow::of(const Value& reply, bool byAd, Callback<> onClose)
{
    const ItemCounts bought = UserItems::getDroppedItemsFromObject(reply["payment"]);
    Gain gain = {.title = titleOf(reply, byAd), .items = gainedBy(reply, bought), .byAd = byAd};
    if (gain.items.empty())
        return onClose();
    if (gain.items.size() == 1) {
        const Item* item = (bought.size() == 1 ? bought : gain.items).front()->getItem();
        // The level that stands still for want of them goes on at once.
        if (item->getType() == ItemType::ADD_MOVES)
            return onClose();
        if (isCurrency(item))
            gain.currency = item;
    }
    auto window = make<PayInfoWindow>(std::move(gain));
    window->setOnCloseCallback(std::move(onClose));
    window->show();
}

void PayInfoWindow::ofDoubleReward(const ItemCounts& rewards, Callback<> onClose)
{
    auto window = make<PayInfoWindow>(Gain{.title = $("ad_reward"), .items = rewards, .byAd = true});
    window->setOnCloseCallback(std::move(onClose));
    window->show();
}

PayInfoWindow::PayInfoWindow(Gain gain)
    : CommonWindow($clip("pay2_content"), {.params = {.contentScale = 0.7}}), gain(std::move(gain))
{
}

PayInfoWindow::~PayInfoWindow() = default;

void PayInfoWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText(gain.title);
    part<Clip>("btn")->setOnClickCallback(Callback(this, [this] { hide(); }));
    part("count")->setVisible(false);
    if (gain.items.size() == 1)
        drawOne(*gain.items.front());
    else
        drawSeveral();
    drawCharacter();

    if (Ref<ClipAnim> circle = addAnim("circle", "un_circle_anim", 2.5))
        circle->playSequence({"in", "idle"});
}

void PayInfoWindow::onShow()
{
    if (chestAnim)
        after(0.5, Callback(chestAnim.get(), [chest = chestAnim.get()] { chest->gotoAndPlay("open", 1); }));
}

void PayInfoWindow::drawCharacter()
{
    if (gain.byAd) {
        addAnim("projector", "projector", 1.5);
        return;
    }
    Ref<Clip> princess = part<Clip>("princess");
    princess->moveTo(Point{princess->x(), princess->y()} + Point{16, 18});
    princess->addChild(Settings::getPersonMovie(HELPER, 2, true));
}

// None where the art lacks it.
Ref<ClipAnim> PayInfoWindow::addAnim(const char* place, const std::string& name, double scale)
{
    Ref<ClipAnim> anim = $anim(name);
    if (!anim)
        return anim;
    anim->setScale(scale);
    anim->setTouchable(false);
    return part<Clip>(place)->addChild(anim);
}

// Several things

void PayInfoWindow::drawSeveral()
{
    const ItemCounts& items = gain.items;
    for (size_t i = 0; i < items.size(); ++i) {
        const double side = i % 2 == 0 ? -1 : 1;
        if (items.size() == 4)
            addCard(*items[i], {side * CARD_X, i < 2 ? -28.0 : -228.0});
        else if (items.size() == 2)
            addCard(*items[i], {side * CARD_X, MIDDLE_Y});
        else
            addIcon(*items[i], Point{Random::current().whole(-100, 100) + 0.0,
                                     MIDDLE_Y + Random::current().whole(-50, 50)});
    }
}

void PayInfoWindow::addCard(const ItemCount& gained, Point place)
{
    Ref<Clip> card = holder->addChild($clip("item_count_3"));
    card->moveTo(place);
    card->need<Clip>("icon").addChild(gained.getItem()->getIcon(1.5));
    ClipText& count = card->need<ClipText>("count");
    count.editFormat([](TextFormat& format) { format.horizontalAlign = HorizontalAlign::Left; });
    count.setShrinkingText(timesText(gained));
    count.setX(COUNT_X);
}

void PayInfoWindow::addIcon(const ItemCount& gained, Point place)
{
    holder->addChild(gained.getItem()->getIcon(2))->moveTo(place);
}

// One thing

void PayInfoWindow::drawOne(const ItemCount& gained)
{
    const Items& items = *Game::getStaticData()->getItems();
    const bool isGems = gain.currency == items.getMoney2Item();
    if (isGems && gained.getCount() == 1)
        return addCard(gained, {0, MIDDLE_Y});
    part("count")->setVisible(true);
    part<ClipText>("count")->setShrinkingText(timesText(gained));
    if (!gain.currency)
        return addIcon(gained, {0, MIDDLE_Y});
    if (!(chestAnim = addAnim("chest", "chest_3_1", 2)))
        return;
    chestAnim->gotoAndPlay("idle");
    chestAnim->replaceSlot("loot", isGems ? heapOfGems() : heapOfCoins());
}

}

/*
 * Draws parts of a bank pack into clips that the caller's window supplies: the money, a heap, the
 * slots of a bundle, the price and the button. The functions are static and keep no state, so a
 * window may use just those its content has members for. showBundle builds on showItem and
 * addHint, which also serve slots filled from other sources.
 */
#include "gui/windows/offers/PackView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"

#include <algorithm>

namespace quenbrook {

void PackView::showMoney(Clip& panel, const UserBankItem& pack)
{
    panel.need<ClipText>("money").setShrinkingText(std::to_string(pack.getFullMoney()));
    panel.need<ClipText>("money_name").setShrinkingText(pack.getMoneyName());
}

void PackView::showHeap(Clip& holder, const UserBankItem& pack, double scale)
{
    // The pack is either coins or crystals here; whatever is not coins gets the crystal heap.
    Ref<ClipAnim> heap = $anim(pack.isCoins() ? "Sale_gold" : "Sale_crystal", {}, "idle", false);
    heap->setScale(scale);
    holder.addChild(heap);
}

void PackView::showBundle(Clip& panel, const UserBankItem& pack, bool needHints)
{
    constexpr size_t SLOTS = 4;
    const Items& catalogue = *Game::getStaticData()->getItems();
    ItemCounts items = pack.getBuyDrop()->getItems(true, true);
    // Base items move to the front and both groups keep their own order: a chest, coins, a key
    // become coins, chest, key if just the coins are base. This has to come before the loop, which
    // shows the first four.
    std::ranges::stable_partition(items, [](const auto& item) { return item->getItem()->isBase(); });
    for (size_t i = 0; i < SLOTS; ++i) {
        Clip& slot = panel.need<Clip>("item_" + std::to_string(i));
        // Two items fill "item_0" and "item_1" and hide the other two slots. Items past the fourth
        // are not drawn.
        slot.setVisible(i < items.size());
        if (i >= items.size())
            continue;
        const Item* item = items[i]->getItem();
        const int count = items[i]->getCount();
        const bool isMoney = item == catalogue.getMoney1Item() || item == catalogue.getMoney2Item();
        // The bonus applies to the two currencies alone: 100 coins with a bonus of 20 read "x120",
        // while 3 keys stay "x3".
        showItem(slot, item->getIcon(1.6), isMoney ? count + pack.getItemBonus(count) : count);
        if (needHints)
            addHint(slot, *item);
    }
}

void PackView::showItem(Clip& slot, Ref<Clip> icon, int count)
{
    // An icon from an earlier call is not removed, so a slot is filled once or cleared by the
    // caller before it is filled again.
    slot.need<Clip>("icon").addChild(std::move(icon));
    slot.need<ClipText>("count").setShrinkingText("x" + std::to_string(count));
}

void PackView::addHint(Clip& slot, const Item& item)
{
    Hint::headerTextHint(&slot, item.getName(), item.getDescription());
}

void PackView::showPrice(ClipText& text, Clip& icon, const std::string& price, double iconScale)
{
    text.setShrinkingText(price);
    // The price text is already set, so a network without a money icon still shows its price.
    if (!UserBankItem::needIcon())
        return;
    Ref<Clip> money = UserBankItem::getMoneyIcon();
    money->setScale(iconScale);
    icon.addChild(money);
}

void PackView::addButton(Clip& holder, Ref<CommonButton> button, double scale)
{
    button->setScale(scale);
    // Half the size up and to the left: a button of 200 by 80 goes to -100, -40.
    button->moveTo({-button->width() / 2, -button->height() / 2});
    holder.addChild(std::move(button));
}

}

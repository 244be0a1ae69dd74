#include "gui/windows/VipWindow.h"

#include "controllers/BankController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Numbers.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/buffs/UserBuffs.h"

namespace quenbrook {

namespace {

constexpr int DAY = 86400;
constexpr double BUTTON_WIDTH = 400;
constexpr double BUTTON_SCALE = 1.4;

// What the rows tell of a level, the last one in moves.
constexpr const char* BONUSES[] = {"probability_game_money", "money2_bonus", "energy_recovery_rate",
                                   "experience", "item_talisman_turns"};
constexpr size_t MOVES_ROW = 4;

const Items& items()
{
    return *Game::getStaticData()->getItems();
}

UserBankItem* packOf(const Item& vip)
{
    return Game::getUser()->getBank()->getByItem(&vip);
}

// 0.29 x 100 lies a little below 29.
std::string percentText(double share)
{
    return "+" + std::to_string(cut(share * 100 + 1e-6)) + "%";
}

std::string numbered(const char* family, size_t number)
{
    return family + std::to_string(number);
}

}

void VipWindow::of(bool inQueue, Callback<> afterBuy)
{
    make<VipWindow>(std::move(afterBuy))->show(inQueue);
}

VipWindow::VipWindow(Callback<> afterBuy)
    : CommonWindow($clip("vip_content"), {.params = {.contentScale = 0.5}}),
      vips({Ref(items().getVipGold()), Ref(items().getVipSilver()), Ref(items().getVipBronze())}),
      currentVipBuff(Game::getUser()->getBuffs()->getBuffByType(UserBuffs::VIP)),
      afterBuy(std::move(afterBuy))
{
}

VipWindow::~VipWindow() = default;

void VipWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText("VIP");
    part<ClipText>("desc")->setShrinkingText($(currentVipBuff ? "vip_desc_active" : "vip_desc_not_active"));
    Ref<Clip> logo = part<Clip>("logo");
    logo->setTouchable(false);
    logo->addChild(Settings::getLogoClip(1.269, false));
    SpriteUtils::loadClips(getContent());

    const Item* icons[] = {items().getMoney1Item(), items().getMoney2Item(), items().getEnergyItem(),
                           items().getExpItem()};
    for (size_t row = 0; row < MOVES_ROW; ++row)
        part<Clip>(numbered("item_", row) + ".icon")->addChild(icons[row]->getIcon());
    size_t chosen = 0;
    for (size_t level = 0; level < vips.size(); ++level) {
        drawCard(level);
        if (currentVipBuff && currentVipBuff->getItem() == vips[level].get())
            chosen = level;
    }
    select(chosen);
}

void VipWindow::drawCard(size_t level)
{
    Ref<Clip> card = part<Clip>(numbered("vip_", level) + ".cont");
    card->need("now").setVisible(currentVipBuff && currentVipBuff->getItem() == vips[level].get());
    card->need<ClipText>("now.text").setShrinkingText($("now_active"));
    card->setOnClickCallback(Callback(this, [this, level] { select(level); }));
    const UserBankItem* pack = packOf(*vips[level]);
    for (const char* sold : {"days", "money"})
        card->need(sold).setVisible(pack != nullptr);
    if (!pack)
        return;
    card->need<ClipText>("days").setShrinkingText($("days", pack->getPeriod() / DAY));
    card->need<ClipText>("money").setShrinkingText(pack->getLabel());
    if (Settings::needIconForSN())
        card->need<Clip>("money_icon").addChild(UserBankItem::getMoneyIcon());
}

void VipWindow::select(size_t level)
{
    for (size_t other = 0; other < vips.size(); ++other) {
        Ref<Clip> card = part<Clip>(numbered("vip_", other));
        card->need("cont.glow").setVisible(other == level);
        card->setScale(other == level ? 1.1 : 1);
    }
    for (size_t row = 0; row <= MOVES_ROW; ++row)
        drawRow(row, level);
    drawButton(level);
}

void VipWindow::drawRow(size_t row, size_t level)
{
    Ref<Clip> line = part<Clip>(numbered("item_", row));
    for (size_t other = 0; other < vips.size(); ++other)
        line->need(numbered("top_", other)).setVisible(other == level);
    line->need<ClipText>("text").setShrinkingText($(numbered("vip_desc_", row)));
    const Value bonus = vips[level]->getObjectValue()[BONUSES[row]];
    ClipText& value = line->need<ClipText>("value");
    if (row != MOVES_ROW)
        return value.setShrinkingText(percentText(bonus.toReal()));
    value.setShrinkingText($("item_talisman_turns"));
    Clip& icon = line->need<Clip>("icon");
    icon.removeChildren(true);
    icon.addChild($clip("boost_moves_" + bonus.toText()));
}

// Who has a status buys the next one when it is over.
void VipWindow::drawButton(size_t level)
{
    UserBankItem* pack = packOf(*vips[level]);
    bottom->setVisible(pack && !currentVipBuff);
    if (!pack)
        return;
    bottom->removeChildren(true);
    auto onClick = [this, pack = Ref(pack)] { buy(*pack); };
    Ref<CommonButton> button = bottom->addChild(CommonButton::snMoney(
        Callback(this, onClick), $("vip_activate_btn", pack->getLabel()), CommonButtonType::GREEN));
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->setScale(BUTTON_SCALE);
    bottom->setMember("btn", button);
}

void VipWindow::buy(UserBankItem& pack)
{
    Game::getBankController()->onBuy(pack, Callback(this, [this] {
                                         const Callback<> next = afterBuy;
                                         hide();
                                         next();
                                     }));
}

}

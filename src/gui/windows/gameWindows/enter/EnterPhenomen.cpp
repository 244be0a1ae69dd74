#include "gui/windows/gameWindows/enter/EnterPhenomen.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaContainer.h"
#include "global/controllers/MainController.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "localization/Localization.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/shop/ShopItem.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

EnterPhenomen::EnterPhenomen(Clip& center, UserMap* userMap, MapMode* forced, bool isTextTaken,
                             CommonWindow& window)
    : center(&center),
      userMap(userMap),
      guest(forced    ? forced->getPhenomenon()
            : userMap ? userMap->getPhenomenon()
                      : nullptr),
      isForced(forced != nullptr),
      isTextTaken(isTextTaken),
      window(&window)
{
}

EnterPhenomen::~EnterPhenomen() = default;

void EnterPhenomen::onMade()
{
    Disposable::onMade();
    center->need("phenomen_filter").setVisible(guest != nullptr);
    for (const char* control : {"btn_kick", "kick_item"})
        center->need(control).setVisible(guest && !isForced);
    for (const char* text : {"txt_top", "top_panel"})
        center->need(text).setVisible((guest && !isForced) || isTextTaken);
    if (guest)
        draw();
}

void EnterPhenomen::draw()
{
    center->need("phenomen_filter").setAlpha(0);
    if ((anim = guest->getAnimForEnter())) {
        anim->setScale(3);
        anim->setTouchable(false);
        anim->stop();
        center->need<Clip>("phenom_place").addChild(anim);
    }
    if (isForced)
        return;
    drawKick();
    kickButton().setTouchable(false);
    for (const Ref<DisplayObject>& control : controls())
        control->setAlpha(0);
}

void EnterPhenomen::drawKick()
{
    Item& item = *guest->getKickItem();
    Clip& holder = center->need<Clip>("kick_item");
    holder.need<Clip>("icon").addChild(item.getIcon(1.5));
    Hint::headerTextHint(&holder, item.getName(), item.getDescription());
    drawCount();

    ButtonClipOver& button = center->need<ButtonClipOver>("btn_kick");
    ClipText& text = center->need<ClipText>("txt_top");
    const ShopItem* price = item.getPriceForOne();
    if (Game::getUser()->getItems()->getCount(&item) > 0) {
        text.setShrinkingText($("kickPhenomenon"));
        button.setOnClickCallback(Callback(this, &EnterPhenomen::kick));
    } else if (price) {
        button.setVisible(false);
        text.setShrinkingText($("buyAndKickPhenomenon"));
        buyButton = center->addChild(CommonButton::money2(Callback(this, &EnterPhenomen::kick),
                                                          std::to_string(price->getPrice()->getCount()),
                                                          "btn_green"));
        buyButton->setScale(1.2);
        buyButton->moveTo(
            {button.x() - 30 - buyButton->width() / 2, button.y() - 10 - buyButton->height() / 2});
    }
}

void EnterPhenomen::drawCount()
{
    const int count = Game::getUser()->getItems()->getCount(guest->getKickItem());
    Clip& badge = center->need<Clip>("kick_item.count");
    badge.setVisible(count > 0);
    badge.need<ClipText>("count").setShrinkingText(std::to_string(count));
}

DisplayObject& EnterPhenomen::kickButton() const
{
    return buyButton ? *buyButton : center->need("btn_kick");
}

std::vector<Ref<DisplayObject>> EnterPhenomen::controls() const
{
    return {Ref(&center->need("txt_top")), Ref(&center->need("top_panel")), Ref(&center->need("kick_item")),
            Ref(&kickButton())};
}

void EnterPhenomen::show()
{
    if (!guest)
        return;
    if (!isForced) {
        kickButton().setTouchable(true);
        for (const Ref<DisplayObject>& control : controls())
            tween(control, 0.5).alpha(0, 1).start();
    }
    Game::getSoundController()->playPhenomenShow();
    if (anim)
        anim->playSequence({"open", "idle"});
    tween(center->need("phenomen_filter"), 0.5).alpha(0.5).start();
}

void EnterPhenomen::kick()
{
    // The way to it may lead through the bank, and back without a purchase: the window stays free.
    Game::getMainController()->kickPhenomen(*userMap, Callback(this, [this](Callback<>) { onKicked(); }));
}

void EnterPhenomen::onKicked()
{
    // A refusal leaves him where he is.
    if (userMap->getPhenomenon() == guest.get())
        return;
    window->lockWindow();
    drawCount();
    Game::getSoundController()->playPhenomenKick();
    for (const Ref<DisplayObject>& control : controls())
        tween(control, 0.7).alpha(0).start();
    tween(center->need("phenomen_filter"), 0.7).alpha(0).start();
    auto leave = [this] {
        after(0.5, Callback(this, [this] {
                  window->hide();
                  if (AreaContainer* area = Game::getMainContainer()->getAreaContainer())
                      area->updateMap(*userMap);
              }));
    };
    if (!anim)
        return leave();
    anim->gotoAndPlay("close", 1);
    anim->setOnComplete(Callback(this, leave));
}

}

#include "gui/windows/gameWindows/enter/EnterBoosts.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/Utils.h"
#include "platform/tween/Play.h"
#include "staticData/items/Item.h"
#include "staticData/levels/Levels.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

constexpr double iconScale = 1.8;
constexpr double slotStep = 0.1;

int owned(const Item& boost)
{
    return Game::getUser()->getItems()->getCount(&boost);
}

}

EnterBoosts::EnterBoosts(Clip& content, bool isForMonster, bool isForOffer)
    : content(&content),
      adType(isForMonster ? UserAdType::AD_MONSTER_START : UserAdType::AD_MAP_START),
      isForOffer(isForOffer),
      boosts(Levels::getStartBoosts())
{
}

EnterBoosts::~EnterBoosts() = default;

void EnterBoosts::onMade()
{
    Disposable::onMade();
    content->setVisible(false);
    takeRemembered();
    drawAdSlot();
    draw();
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &EnterBoosts::draw));
}

void EnterBoosts::takeRemembered()
{
    for (const Ref<Item>& boost : boosts) {
        if (!Game::getUser()->isBoostSelected(boost.get()))
            continue;
        if (owned(*boost) > 0)
            selected.push_back(boost);
        else
            Game::getUser()->notEnoughBoost(boost.get());
    }
}

std::vector<Item*> EnterBoosts::getSelected() const
{
    std::vector<Item*> result;
    for (const Ref<Item>& boost : selected)
        result.push_back(boost.get());
    return result;
}

void EnterBoosts::draw()
{
    // What closes with their window may change the counts.
    if (content->isDisposed())
        return;
    for (size_t i = 0; i < boosts.size(); ++i)
        drawSlot(content->need<Clip>("item_" + std::to_string(i)), *boosts[i]);
}

void EnterBoosts::drawSlot(Clip& slot, Item& boost)
{
    slot.setOnClickCallback(Callback(this, [this, &boost] { onBoostClick(boost); }));
    Clip& icon = slot.need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(boost.getIcon(iconScale));
    if (Ref<ClipAnim> shine = BUILD_MOBILE ? nullptr : $anim("anim_bust", {}, "idle")) {
        shine->gotoRandomFrame();
        shine->setTouchable(false);
        icon.addChild(shine);
    }
    const int count = owned(boost);
    const bool isSelected = Utils::contains(selected, Ref(&boost));
    slot.need("btn_add").setVisible(count == 0);
    slot.need("btn_check").setVisible(count > 0);
    slot.need("btn_check.check_mark").setVisible(isSelected);
    slot.need("btn_check.text").setVisible(!isSelected);
    slot.need<ClipText>("btn_check.text").setShrinkingText(std::to_string(count));
    Hint::headerTextHint(&slot, boost.getName(), boost.getDescription());
}

void EnterBoosts::onBoostClick(Item& boost)
{
    Game::getSoundController()->boostSelectOnStart();
    if (owned(boost) == 0)
        return Game::getMainController()->showBoostAddWindowOffer(boost, Callback(this, &EnterBoosts::draw));
    Game::getUser()->selectBoost(&boost);
    if (!Utils::removeFromArray(selected, Ref(&boost)))
        selected.push_back(Ref(&boost));
    draw();
}

void EnterBoosts::drawAdSlot()
{
    Clip& slot = content->need<Clip>("item_3");
    if (isForOffer || !Game::getUser()->getAds()->isAdAvailable(adType))
        return slot.removeFromParent(true);
    Ref<Clip> camera = slot.need<Clip>("icon").addChild($clip("camera_icon"));
    camera->setScale(3);
    slot.need("btn_check").setVisible(false);
    slot.need("btn_add.plus").setVisible(false);
    slot.need<Clip>("btn_add").addChild($clip("play_icon"))->setScale(1.5);
    Hint::textHint(&slot, $("watch_ad"));
    slot.setOnClickCallback(Callback(this, &EnterBoosts::onAdClick));
}

void EnterBoosts::onAdClick()
{
    Game::getUser()->getAds()->showAd(adType, Callback(this, [this](bool isWatched) {
                                          if (!isWatched)
                                              return;
                                          Clip& slot = content->need<Clip>("item_3");
                                          slot.setOnClickCallback({});
                                          adBoost = Utils::getRandom(Levels::getBoostsForAd());
                                          SpriteUtils::removeAllChilds(&slot.need<Clip>("icon"));
                                          slot.need<Clip>("icon").addChild(adBoost->getIcon(iconScale));
                                          slot.need("btn_check").setVisible(true);
                                          slot.need("btn_check.text").setVisible(false);
                                          slot.need("btn_add").setVisible(false);
                                      }));
}

Promise<> EnterBoosts::show()
{
    content->setVisible(true);
    content->setTouchable(false);
    double begin = 0;
    for (int i = 0; i < content->numChildren(); ++i, begin += slotStep) {
        DisplayObject& slot = *content->getChildAt(i);
        slot.setAlpha(0);
        const double y = slot.y();
        Timeline popping;
        popping.append(tween(slot, 0.23)
                           .alpha(0, 1)
                           .y(slot.height() + 353, y)
                           .scaleX(0.1, 1.2)
                           .scaleY(0.43, 1.1)
                           .ease(circOut));
        popping.append(tween(slot, 0.16).scale(0.9).ease(circOut));
        popping.append(tween(slot, 0.16).scale(1));
        popping.delay(begin).owner(&slot).play();
    }
    return play(this, tween(begin)).then(Callback(this, [this] { content->setTouchable(true); }));
}

}

/*
 * Sells a way on after a failed level and ends through one of two callbacks, onPlay or
 * onSurrender. An ad, a purchase made here and one made elsewhere all meet in goOn, which drops
 * onSurrender, calls onPlay and hides. Giving up hides the window with onSurrender still set, and
 * onHide fires it; when an offer is running, its loss is told first. Parts are drawn unseen while
 * the window is locked, and outside a duel onShow brings them in before onTopShown unlocks it.
 */
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"

#include "controllers/BankController.h"
#include "controllers/FortuneWheelController.h"
#include "controllers/OffersController.h"
#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "global/GameChecks.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/ServerLogsParams.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/Upright.h"
#include "gui/windows/gameWindows/rescue/RescuePanel.h"
#include "gui/windows/wheel/FortuneWheelWindow2.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "platform/display/Filter.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Level.h"
#include "staticData/levels/ObjectCount.h"
#include "staticData/shop/ShopItem.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/ads/UserAds.h"
#include "userData/bank/UserBankItem.h"

namespace quenbrook {

namespace {

// Set in onShow and cleared in onHide, so a window still waiting for its picture does not count.
PerRun<Weak<GameTargetsFailWindow2>> instance;

// In the content's units.
constexpr double PERS_WIDTH = 436;
constexpr double PERS_HEIGHT = 700;
constexpr double panelHeight = 500;
constexpr double descriptionBelow = 390;
constexpr double descriptionWidth = 1450;
constexpr double descriptionMargin = 60;
constexpr double panelOverlap = 100;
constexpr double surrenderRight = 240;
constexpr double panelStep = 0.25;

bool isExtension(const Item& item)
{
    return item.getType() == "addmoves" || item.getType() == "addtimes";
}

// Anything but a pack or an item gives null, which describe turns into an empty string and
// drawPanels into no panel.
Item* itemOf(const UserMapLooseData::Offer& offer)
{
    if (auto* pack = std::get_if<Ref<UserBankItem>>(&offer))
        return (*pack)->getBuyItem();
    auto* item = std::get_if<Item*>(&offer);
    return item ? *item : nullptr;
}

std::string describe(const UserMapLooseData::Offer& offer)
{
    // Packs are tested first because itemOf answers for them too, and the log would then name the
    // item instead of the pack.
    if (auto* pack = std::get_if<Ref<UserBankItem>>(&offer))
        return "bank_" + (*pack)->getId();
    const Item* item = itemOf(offer);
    return item ? "item_" + std::to_string(item->getId()) : "";
}

}

void GameTargetsFailWindow2::of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool timers,
                                bool, OnPlay onPlay, Callback<> onClose)
{
    auto window = make<GameTargetsFailWindow2>(Ref(userMap), Ref(userMonster), stats, timers,
                                               std::move(onPlay), std::move(onClose));
    // Nobody else holds it until its picture is there.
    window->drawCharacter().then(Callback([window] {
        window->show(false, 0);
        Game::getSoundController()->playMusicLoose();
    }));
}

void GameTargetsFailWindow2::ofPVP(int myScore, int foeScore, PVPFoePlayer& foe, GameStats& stats,
                                   OnPlay onPlay, Callback<> onClose)
{
    // While a window is shown, a second call does nothing and neither of its callbacks is called.
    if (getInstance())
        return;
    make<GameTargetsFailWindow2>(nullptr, nullptr, stats, false, std::move(onPlay), std::move(onClose),
                                 Duel{myScore, foeScore, Ref(&foe)})
        ->show(false, 0);
    Game::getSoundController()->playMusicLoose();
}

GameTargetsFailWindow2* GameTargetsFailWindow2::getInstance()
{
    return instance->alive() ? instance->get() : nullptr;
}

// The arguments are moved into members first, so the ad type is chosen from the members; this
// needs duel and userMap to be declared ahead of adType. A duel wins over a map, and with neither
// the monster's ad is taken. The offers are read once here, for the fail count of this moment.
GameTargetsFailWindow2::GameTargetsFailWindow2(Ref<UserMap> userMap, Ref<UserMonster> userMonster,
                                               GameStats& stats, bool timers, OnPlay onPlay,
                                               Callback<> onSurrender, std::optional<Duel> duel)
    : ShadeWindow($clip("level_fail_content_new")),
      userMap(std::move(userMap)),
      userMonster(std::move(userMonster)),
      stats(&stats),
      timers(timers),
      duel(std::move(duel)),
      onPlay(std::move(onPlay)),
      onSurrender(std::move(onSurrender)),
      adType(this->duel      ? UserAdType::AD_PVP_ADD_MOVES
             : this->userMap ? UserAdType::AD_ADD_MOVES
                             : UserAdType::AD_MONSTER_ADD_MOVES),
      offers(Game::getUser()->getLoseData()->getLooseItems(timers, GameStats::getFailCount()))
{
}

GameTargetsFailWindow2::~GameTargetsFailWindow2() = default;

Ref<ServerLogsParams> GameTargetsFailWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (!params)
        return params;
    params->addUserLevelToParams(stats->getLevel().getId());
    const std::string plain = describe(offers.plain), withBoost = describe(offers.withBoost);
    // The colon stands only between two names: "item_7" and "bank_a" give "item_7:bank_a", while
    // "item_7" alone stays as it is.
    params->add("its", plain + (plain.empty() || withBoost.empty() ? "" : ":") + withBoost);
    return params;
}

// Drawing

void GameTargetsFailWindow2::onMade()
{
    setBackBtnAvailable(false);
    drawTexts();
    drawPanels();
    if (duel) {
        drawDuel();
    } else {
        drawTargets();
        drawOffer();
    }
    ShadeWindow::onMade();
    // These come in later, during the entrance. The target cards are made unseen one by one in
    // drawTargets instead, because onTopShown hands them singly to bumpItems.
    for (const Ref<DisplayObject>& hidden :
         Objects{pers, title, topBack, surrenderButton, counter, description})
        hidden->setAlpha(0);
    getContent().need("pvp_lose_top").setVisible(duel.has_value());
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &GameTargetsFailWindow2::updateBalance));
    // The listener hears only later changes, so the first number is put in by hand.
    updateBalance();
    lockWindow();
}

void GameTargetsFailWindow2::drawTexts()
{
    ClipText& name = title->need<ClipText>("title");
    name.setShrinkingText($("level_fail_title"));
    // There are three title backs, so a difficulty of 0 counts as 1 and one of 5 as 3. Exactly one
    // back stays visible.
    const int difficulty = std::clamp(stats->getLevel().getDifficulty(), 1, 3);
    name.setStroke(AnimHelper::getColorByDifficulty(difficulty));
    for (int level : {1, 2, 3})
        title->need("back_" + std::to_string(level)).setVisible(level == difficulty);

    description->setTouchable(false);
    description->editFormat([](TextFormat& format) { format.size = 72; });
    description->setHeight(152);
    description->setShrinkingText(
        $(Game::getUser()->isFortuneEnabled() ? "moves_add_wheel_desc" : "get_moves_for_money"));
    surrenderButton->need<ClipText>("text").setShrinkingText($("surrender"));
    counter->need<Clip>("btn_plus").setOnClickCallback(Callback([] {
        Game::getBankController()->showBank();
    }));
}

void GameTargetsFailWindow2::updateBalance()
{
    counter->need<ClipText>("txt_count").setShrinkingText(std::to_string(Game::getUser()->getMoney2()));
}

void GameTargetsFailWindow2::drawTargets()
{
    double x = 0;
    for (const Ref<ObjectCount>& object : stats->getLevel().getTargets().getNeedObjects()) {
        Ref<Clip> target = targets->addChild($clip("targets_item_new"));
        target->need<Clip>("icon").addChild(object->getIcon());
        const int collected = stats->getCollectedCountById(object->getId());
        // Reaching the count is enough: 5 of 5 shows the check, while 3 of 5 shows "3/5" under a
        // dimmed icon.
        const bool isMet = collected >= object->getCount();
        target->need("check").setVisible(isMet);
        target->need("count").setVisible(!isMet);
        target->need<ClipText>("count").setShrinkingText(std::to_string(collected) + "/" +
                                                         std::to_string(object->getCount()));
        if (!isMet) {
            target->need("icon").setFilter(ButtonClipOver::LOCK_FILTER());
            target->need("icon").setAlpha(0.6);
        }
        target->setAlpha(0);
        // Takes off the left edge of the card's own bounds, so that its drawn part begins at x.
        // With bounds that start at -40, the card is set at x + 40.
        target->setX(x - target->getBounds(target.get()).x);
        x += target->width() + 20;
    }
}

// Adds two panels at most: first the ad or the plain offer, then the offer with a boost. Either
// may be missing, since add skips the null that sell returns for an offer without an item, or for
// an item without a price.
void GameTargetsFailWindow2::drawPanels()
{
    Items& items = *Game::getStaticData()->getItems();
    auto add = [this](Ref<RescuePanel> panel) {
        if (panel)
            panels.push_back(panelRow->addChild(panel));
    };
    auto sell = [this](const UserMapLooseData::Offer& offer, RescuePanel::Kind kind) -> Ref<RescuePanel> {
        Item* item = itemOf(offer);
        if (!item)
            return nullptr;
        // What it gives comes with the notice of the payment.
        if (auto* pack = std::get_if<Ref<UserBankItem>>(&offer))
            return make<RescuePanel>(
                kind, *item, CommonButton::snMoney({}, $("play_na", (*pack)->getLabel()), "btn_green_2"),
                Callback([pack = *pack] { Game::getBankController()->onBuy(*pack); }));
        // buy dereferences this price without a test, so an item without one must not get a
        // button.
        if (!item->getPriceForOne())
            return nullptr;
        // A price of 0 changes only the look of the button; a press still goes through buy.
        const int price = item->getPriceForOne()->getPrice()->getCount();
        const std::string label = price > 0 ? $("play_na", price) : $("free");
        Ref<CommonButton> button = price > 0 ? CommonButton::money2({}, label, "btn_green_2")
                                             : CommonButton::text(label, "btn_green_2");
        return make<RescuePanel>(kind, *item, button, Callback(this, [this, item] { buy(*item); }));
    };
    // The ad takes the place of the plain offer. This is asked once, while drawing, so the panels
    // stay the same if an ad becomes available later.
    if (canShowAd()) {
        Ref<CommonButton> button = CommonButton::text($("get_for_ad"), "btn_orange_2");
        button->setIcon($clip("camera_icon_white"));
        add(make<RescuePanel>(RescuePanel::Kind::PLAIN, *items.getAddMovesForAd(), button,
                              Callback(this, &GameTargetsFailWindow2::showAd)));
    } else {
        add(sell(offers.plain, RescuePanel::Kind::PLAIN));
    }
    // Decides only the kind of the panel; the offer sold is the same in both cases.
    const bool isPack = Game::getUser()->getLoseData()->isOfferOnLose(GameStats::getFailCount(), timers);
    add(sell(offers.withBoost, isPack ? RescuePanel::Kind::PACK : RescuePanel::Kind::WITH_BOOST));
}

Promise<> GameTargetsFailWindow2::drawCharacter()
{
    if (Game::getUser()->isFortuneEnabled()) {
        drawWheel();
        return Promise<>::resolved();
    }
    Ref<ClipLoader> dragon = pers->addChild(ClipLoader::of("img/fire_dragon.png", 2.5));
    // The negative scale makes the picture run left from its x, so x is set to the right edge:
    // what ran from 0 to 436 now runs from 436 back to 0.
    dragon->setScaleX(-dragon->scaleX());
    dragon->setX(PERS_WIDTH);
    character = dragon;
    return dragon->whenSettled();
}

// The wheel

void GameTargetsFailWindow2::drawWheel()
{
    Ref<ClipAnim> otter = pers->addChild($anim("fortune_dragon", {}, "idle", false));
    otter->setScale(2);
    Ref<Clip> sign = $clip("rotate_btn");
    sign->setScale(0.6);
    otter->replaceSlot("btn_reload", sign);
    otter->setOnClickCallback(Callback(this, &GameTargetsFailWindow2::openWheel));
    character = otter;
}

// Tells the two characters apart by type alone: the wheel's is a ClipAnim, and the cast gives null
// for the dragon or before a character is drawn.
DisplayObject* GameTargetsFailWindow2::getWheelAnim() const
{
    return dynamic_cast<ClipAnim*>(character.get());
}

void GameTargetsFailWindow2::openWheel()
{
    FortuneWheelWindow2* wheel = Game::getFortuneWheelController()->showWindow();
    if (!wheel)
        return;
    Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::WHEEL);
    Game::getTutorControlelr()->removeTutorArrow();
    // Only made invisible, because hide() would lead to onHide and count as giving up. Closing the
    // wheel brings this window back.
    AnimHelper::waitForStartShow(Callback(this, [this] { setVisible(false); }), wheel);
    wheel->setOnCloseCallback(Callback(this, [this] { setVisible(true); }));
}

void GameTargetsFailWindow2::drawOffer()
{
    // Its visibility doubles as a state: once showLoss turns it on, onBtnClose knows that the loss
    // was told and onStageResize makes room for it.
    offerItems->setVisible(false);
    const OffersController::LevelOffers running = Game::getOffersController()->getActiveWindowAnimOffers(
        userMap.get(), userMonster.get(), stats.get(), false);
    if (running.empty())
        return;
    // Just the first running offer is told, even if there are several. Without one, offer stays
    // null and giving up closes at once.
    offer = running.front();
    offerCharacter = pers->addChild(offer->getPersIcon());
    offerCharacter->setVisible(false);
    offerItems->addChild(offer->getClipForFailWindow({.userMap = userMap.get(), .stats = stats.get()}));
}

void GameTargetsFailWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    const SafeArea notch = Mobile::getUtils()->getSafeArea();
    // The safe area is divided by the content's scale to get the content's units: a notch of 60 at
    // scale 0.5 moves the counter by 120.
    counter->setX(counterLeft + notch.left / getContent().scale());
    surrenderButton->setX(area.x - surrenderRight - notch.right / getContent().scale());
    // A duel shares only the places of the counter and the surrender button; placeDuel does the
    // rest.
    if (duel)
        return placeDuel();
    // Beside the character, or above on an upright screen.
    const double left = isUpright() ? 0 : PERS_WIDTH;
    // With an area 1600 wide that is not upright, the room is 1600 - 436 = 1164 and its middle
    // lies at 436 + 582 = 1018.
    const double room = area.x - left, middle = left + room / 2;
    // On an upright screen the character stands below the panels, so the free space ends 700
    // higher.
    const double bottom = isUpright() ? area.y - PERS_HEIGHT : area.y;
    topBack->setWidth(area.x);
    // Centred in its 436, but held at -14 on the left: a width of 500 would give -32.
    pers->moveTo({std::max(-14.0, (PERS_WIDTH - pers->width()) / 2), area.y - PERS_HEIGHT});

    double width = 0;
    for (const Ref<RescuePanel>& panel : panels) {
        // Each panel after the first begins 100 before the end of the row so far. With two panels
        // of 600, the second starts at 500 and the row is 1100 wide.
        panel->setX(width > 0 ? width -= panelOverlap : 0);
        width += panel->getFullWidth();
    }
    // A row of 1100 needs 1430 at scale 1.3, so in a room of 1400 it gets 1.2 and takes 1320.
    const double scale = width * 1.3 > room ? 1.2 : 1.3;
    const double top = topBack->height() + (offer ? 10 : 50);
    // Centres the panels' height below top and adds 50, but never goes above top. With a top of
    // 200, an area 1000 high gives 200 + 150 + 50 = 400, while one 500 high gives 150 and is held
    // at 200.
    const double rowTop = std::max(top, top + (area.y - top - panelHeight) / 2 + 50);
    panelRow->setScale(scale);
    panelRow->moveTo({middle - width * scale / 2, rowTop});
    targets->setX(middle - targets->width() / 2);

    description->setWidth(std::min(descriptionWidth, room - descriptionMargin));
    double below = rowTop + descriptionBelow;
    // Centres the drawn bounds of a part between below and bottom. A part taller than that space
    // starts at below.
    auto putBelow = [&](DisplayObject& part) {
        const Rectangle bounds = part.getBounds(&part);
        const double y = below + std::max(0.0, bottom - below - bounds.height) / 2;
        part.moveTo({middle - bounds.center().x, y - bounds.y});
    };
    // Once the loss is told, the description moves right under the panels and the items are
    // centred in what remains.
    if (offerItems->visible()) {
        description->moveTo({middle - description->width() / 2, below});
        below += description->height();
        putBelow(*offerItems);
    } else {
        putBelow(*description);
    }
}

// The way in

void GameTargetsFailWindow2::onShow()
{
    *instance = this;
    if (duel)
        return void(showShades().then(Callback(this, &GameTargetsFailWindow2::showDuel)));
    showShades().then(Callback(this, [this] {
        showPers(pers.get());
        after(0.08, Callback(this, [this] {
                  AnimHelper::showTop({topBack, surrenderButton, counter, title}, topBack->height())
                      .then(Callback(this, &GameTargetsFailWindow2::onTopShown));
              }));
    }));
}

void GameTargetsFailWindow2::onTopShown()
{
    unlockWindow();
    Objects icons;
    for (int i = 0; i < targets->numChildren(); ++i)
        icons.push_back(Ref(targets->getChildAt(i)));
    bumpItems(icons);
    showAlpha();
    // The first panel appears at once and the second 0.25 later.
    for (size_t i = 0; i < panels.size(); ++i)
        panels[i]->appear(panelStep * i);
    if (DisplayObject* wheel = getWheelAnim())
        Game::getTutorControlelr()->onGameTargetsFailWindowShow(*wheel);
}

// Giving up

void GameTargetsFailWindow2::onBtnClose()
{
    Game::getTutorControlelr()->removeTutorArrow();
    // With an offer, the first press only tells the loss and the second one hides the window.
    if (!offer || offerItems->visible())
        return hide();
    // Off until showLoss, so that a second press can't start the change again while the parts
    // fade. The character stays off, since the offer's character takes its place.
    surrenderButton->setTouchable(false);
    character->setTouchable(false);
    hideAlpha(*character, 0.3);
    offerCharacter->setVisible(true);
    showPers(offerCharacter.get());
    hideAlpha(*description, 0.3).then(Callback(this, &GameTargetsFailWindow2::showLoss));
}

void GameTargetsFailWindow2::showLoss()
{
    surrenderButton->setTouchable(true);
    description->editFormat([](TextFormat& format) { format.size = 62; });
    description->setHeight(102);
    description->setShrinkingText(offer->getLoseItemsDesc());
    offerItems->setVisible(true);
    // Has to follow setVisible, because the layout now takes its other branch.
    onStageResize();
    showAlpha();
    after(0.3, Callback(this, [this] {
              // The cast throws if the first child is no Clip. Its children are gathered so that
              // they are bumped singly and not as a whole.
              Clip& lost = dynamic_cast<Clip&>(*offerItems->getChildAt(0));
              Objects parts;
              for (int i = 0; i < lost.numChildren(); ++i)
                  parts.push_back(Ref(lost.getChildAt(i)));
              bumpItems(parts);
          }));
}

// Going on

bool GameTargetsFailWindow2::canShowAd() const
{
    // An ad is kept from levels with timers and from maps with an offer. The ad's item is tested
    // here because drawPanels and showAd dereference it without asking again.
    return !timers && !(userMap && userMap->getOffer()) &&
           Game::getStaticData()->getItems()->getAddMovesForAd() &&
           Game::getUser()->getAds()->isAdAvailable(adType) && stats->canShowMovesAd();
}

void GameTargetsFailWindow2::showAd()
{
    Game::getUser()->getAds()->showAd(adType, Callback(this, [this](bool isRewarded) {
                                          // Without the reward the window stays open and stats is
                                          // not told of the ad.
                                          if (!isRewarded)
                                              return;
                                          stats->onMovesAdShow();
                                          goOn(*Game::getStaticData()->getItems()->getAddMovesForAd());
                                      }));
}

void GameTargetsFailWindow2::buy(Item& item)
{
    ShopItem& price = *item.getPriceForOne();
    // Both item and price are held by reference until the server answers, so they must outlive the
    // request. The request itself waits until the price check reports enough.
    auto pay = [this, &item, &price] {
        Queries::itemBuyAndUse(price, 1, 1, Callback(this, [this, &item](const Value& reply) {
                                   // Refused: nothing was paid, and nothing is given.
                                   if (reply["error"].isSet())
                                       return;
                                   goOn(item);
                                   Game::getMainContainer()->getDropContainer()->dropFromServer(reply);
                               }));
    };
    Game::getChecks()->price(*price.getPrice(), {.onEnough = Callback(this, pay)});
}

void GameTargetsFailWindow2::onBuyItem(Item& item)
{
    if (!isExtension(item))
        return;
    goOn(item);
    // Here the extras come from the item's own data, while buy takes them from the server's reply.
    // They may be null.
    if (const Drop* extra = item.getDropWhenUse())
        Game::getMainContainer()->getDropContainer()->drop(*extra);
}

void GameTargetsFailWindow2::goOn(Item& item)
{
    // Has to be dropped before hide, since onHide fires whatever is left in it.
    onSurrender = {};
    // The exchange empties onPlay before the call, so a second goOn can't resume the level twice;
    // it would only hide.
    if (OnPlay play = std::exchange(onPlay, {}))
        play(item, 1);
    hide();
}

void GameTargetsFailWindow2::onHide()
{
    *instance = nullptr;
    // A goOn that comes after this finds onPlay empty and can't resume a level that was given up.
    onPlay = {};
    // Empty after goOn, so it fires only when the window closes without a way on.
    fireOnce(onSurrender);
}

}

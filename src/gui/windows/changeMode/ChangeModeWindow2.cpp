/*
 * Runs the change of a map's mode as a card game. A bookmark sets the deck and the price; deal
 * lays the deck out, onShuffle gathers it and deals it face down, and letPick opens the cards to a
 * tap. onCardClick asks the changeMode callback for the change; on success the picked card shows
 * the map's new mode and flies to the panel, and the rest is laid out again. currentBookmark, fan
 * and button are shared by these steps. The window is locked from the shuffle until a card may be
 * picked, and from the pick until the cards lie anew.
 */
#include "gui/windows/changeMode/ChangeModeWindow2.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/Settings.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/ServerLogsParams.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/BuyItemsWindow.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/mapMods/MapMode.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

#include <numbers>

namespace quenbrook {

namespace {

constexpr double CONTENT_SCALE = 0.6;
constexpr double CARDS_SCALE = 1.3;
constexpr double PANEL_CARD_SCALE = 0.75;
// Of the panels at the edges, in the content's units.
constexpr double PANEL_WIDTH = 143;
constexpr double PANEL_BACK_WIDTH = 176;

}

Ref<ChangeModeWindow2> ChangeModeWindow2::of(UserMap& userMap, MapMode* needMode, UserQuestTask* task,
                                             ChangeMode changeMode)
{
    auto window = make<ChangeModeWindow2>(userMap, needMode, task, std::move(changeMode));
    window->show(false, 0);
    return window;
}

ChangeModeWindow2::ChangeModeWindow2(UserMap& userMap, MapMode* needMode, UserQuestTask* task,
                                     ChangeMode changeMode)
    : ShadeWindow($clip("change_mode_content_new"), {.params = {.contentScale = CONTENT_SCALE}}),
      userMap(&userMap),
      needMode(needMode),
      task(task),
      changeMode(std::move(changeMode))
{
}

ChangeModeWindow2::~ChangeModeWindow2() = default;

Ref<ServerLogsParams> ChangeModeWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (params)
        params->addUserMapToParams(*userMap);
    return params;
}

void ChangeModeWindow2::onMade()
{
    for (int i = 0; i < BOOKMARKS; ++i) {
        const std::string number = std::to_string(i);
        openTabs.push_back(part<Clip>("tab_" + number + "_en"));
        closedTabs.push_back(part<Clip>("tab_" + number + "_dis"));
        for (const Ref<Clip>& tab : {openTabs[i], closedTabs[i]})
            tab->need<ClipText>("title").setShrinkingText($("change_mode_bookmark_" + number));
        closedTabs[i]->setHitRect(10, 10, 10, 50);
        closedTabs[i]->setOnClickCallback(Callback(this, [this, i] { selectBookmark(i); }));
    }
    // The closed bookmarks hang below it.
    topLine->setTouchable(false);
    description->setShrinkingText($("choose_map_desc0"));
    // The price icons must exist before showBookmark, which indexes them by bookmark.
    drawPrices();
    drawCurrentMode();
    showBookmark(openingBookmark());
    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& hidden :
         Objects{description, topLine, closeButton, countPanel, currentPanel, openTabs[0], openTabs[1],
                 closedTabs[0], closedTabs[1]})
        hidden->setAlpha(0);
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &ChangeModeWindow2::drawCount));
}

// Bookmarks

int ChangeModeWindow2::openingBookmark()
{
    // A needed phenomenon mode asks for the phenomenon side, anything else for the side of the
    // map's own mode. Say a phenomenon is needed on a common map while the user has none
    // available: refusal gets the reason, the common bookmark opens, and onShow tells the reason
    // later.
    const int own = userMap->hasPhenomenon() ? BOOKMARK_PHENOMS : BOOKMARK_COMMON;
    const bool isGuestNeeded =
        needMode && (needMode->getPhenomenon() || needMode == MapMode::ALL_PHENOMS->get());
    const int wanted = isGuestNeeded ? BOOKMARK_PHENOMS : own;
    refusal = whyClosed(wanted);
    return refusal ? own : wanted;
}

// Gives the localization key of the reason, or null when the bookmark is open. A phenomenon on the
// map bars the common side.
const char* ChangeModeWindow2::whyClosed(int bookmark) const
{
    if (bookmark == BOOKMARK_COMMON && userMap->hasPhenomenon())
        return "cant_change_pmode";
    if (bookmark == BOOKMARK_PHENOMS && Game::getUser()->getAvailablePhenoms().empty())
        return "pmode_not_avaliable";
    return nullptr;
}

void ChangeModeWindow2::selectBookmark(int bookmark)
{
    if (const char* reason = whyClosed(bookmark)) {
        InfoWindow::ofOk($("attention"), $(reason));
        return;
    }
    Game::getSoundController()->openCommonWindow();
    showBookmark(bookmark);
    deal(true);
}

void ChangeModeWindow2::showBookmark(int bookmark)
{
    currentBookmark = bookmark;
    for (int i = 0; i < BOOKMARKS; ++i) {
        openTabs[i]->setVisible(i == bookmark);
        closedTabs[i]->setVisible(i != bookmark);
        if (priceIcons[i])
            priceIcons[i]->setVisible(i == bookmark);
    }
    drawCount();
}

CardFan::Deck ChangeModeWindow2::deck() const
{
    const CardFan::Deck& drawn = userMap->getChangedMods(currentBookmark);
    // A copy, so erasing leaves the user's list alone. Out go the current mode, those in drawn,
    // and those of the other kind: a phenomenon mode on the common bookmark gives true != false
    // and is erased.
    CardFan::Deck modes = Game::getUser()->getMaps()->getAllAvailableMapModes();
    std::erase_if(modes, [&](const Ref<MapMode>& mode) {
        return mode.get() == userMap->getMode() || std::ranges::find(drawn, mode) != drawn.end() ||
               (mode->getPhenomenon() != nullptr) != (currentBookmark == BOOKMARK_PHENOMS);
    });
    return modes;
}

// CHANGE_MODE_ITEMS and CHANGE_MODE_CNT are indexed by bookmark and need an entry for each. The id
// may have no item, so drawButton checks for null.
Item* ChangeModeWindow2::price() const
{
    return Game::getStaticData()->getItems()->getById((*Settings::CHANGE_MODE_ITEMS)[currentBookmark]);
}

int ChangeModeWindow2::priceCount() const
{
    return (*Settings::CHANGE_MODE_CNT)[currentBookmark];
}

int ChangeModeWindow2::owned() const
{
    return Game::getUser()->getItems()->getCount(price());
}

// Drawing

void ChangeModeWindow2::drawPrices()
{
    for (int id : *Settings::CHANGE_MODE_ITEMS) {
        const Item* item = Game::getStaticData()->getItems()->getById(id);
        // A missing item still adds an entry, or the later icons would slip to the wrong bookmark.
        priceIcons.push_back(item ? countPanel->need<Clip>("icon").addChild(item->getIcon()) : nullptr);
    }
}

void ChangeModeWindow2::drawCount()
{
    countPanel->need<ClipText>("count").setShrinkingText(std::to_string(owned()));
}

void ChangeModeWindow2::drawCurrentMode()
{
    Clip& holder = currentPanel->need<Clip>("icon");
    SpriteUtils::removeAllChilds(&holder);
    const MapMode* mode = userMap->getMode();
    if (!mode)
        return;
    holder.addChild(mode->getCard(PANEL_CARD_SCALE));
    Hint::textHint(&holder, mode->getName());
}

// Needs fan, since an empty one locks the button; deal therefore makes the fan first.
void ChangeModeWindow2::drawButton()
{
    SpriteUtils::removeFromParent(button.get());
    button = CommonButton::text($("shuffle_for", priceCount()), CommonButtonType::GREEN,
                                Callback(this, &ChangeModeWindow2::onShuffle));
    if (const Item* item = price())
        button->setIcon(item->getIcon(0.5));
    button->setWidth(300);
    button->alignContentByWidth();
    button->setScale(2);
    buttonHolder->addChild(button);
    button->moveTo({-button->width() / 2, -button->height() / 2});
    if (fan->isEmpty())
        button->lock(Locked::GREY);
}

void ChangeModeWindow2::showButton()
{
    button->setVisible(true);
    tween(button, 0.5).alpha(0, 1).start();
}

void ChangeModeWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    constexpr double OVERLAP = 25;
    const Point area = contentArea();
    const SafeArea notch = Mobile::getUtils()->getSafeArea();
    topLine->setWidth(area.x);
    // The open tabs overlap by 2 * 25 around the middle: in an area 1000 wide, a first tab of 300
    // spans 225 to 525 and the second starts at 475.
    openTabs[0]->setX(area.x / 2 + OVERLAP - openTabs[0]->width());
    openTabs[1]->setX(area.x / 2 - OVERLAP);
    for (int i = 0; i < BOOKMARKS; ++i)
        closedTabs[i]->setX(openTabs[i]->x() + (openTabs[i]->width() - closedTabs[i]->width()) / 2);

    cardHolder->moveTo({area.x / 2, area.y / 2 + 300});
    cardHolder->setScale(CARDS_SCALE);
    buttonHolder->moveTo({area.x / 2, cardHolder->y() + 100});

    // Their backs reach the edges beside a notch.
    const double left = notch.left / CONTENT_SCALE, right = notch.right / CONTENT_SCALE;
    // The notch was divided by the content's scale, so 30 became 50. The panel then starts at 50,
    // while its back, at -50 inside it, starts at 0 and is 176 + 50 = 226 wide.
    countPanel->setX(left);
    countPanel->need("back").setX(-left);
    countPanel->need("back").setWidth(PANEL_BACK_WIDTH + left);
    currentPanel->setX(area.x - PANEL_WIDTH - right);
    currentPanel->need("back").setWidth(PANEL_BACK_WIDTH + right);
}

// The way in

void ChangeModeWindow2::onShow()
{
    AnimHelper::showTop({topLine, closeButton, openTabs[0], openTabs[1], closedTabs[0], closedTabs[1]},
                        openTabs[0]->height());
    // The order of the delays matters: deal at 0.1 makes the button that checkTutor measures at
    // 0.2.
    showShades().then(Callback(this, [this] {
        after(0.1, Callback(this, [this] {
                  deal(true);
                  if (refusal)
                      InfoWindow::ofOk($("attention"), $(refusal));
              }));
        after(0.2, Callback(this, &ChangeModeWindow2::checkTutor));
        after(0.3, Callback(this, [this] {
                  showAlpha();
                  slidePanelsIn();
              }));
    }));
}

void ChangeModeWindow2::slidePanelsIn()
{
    // A panel's present x, set by onStageResize, is where it ends: the count comes from 176
    // further left, the current mode from 176 further right.
    for (const auto& [panel, way] :
         {std::pair{countPanel, -PANEL_BACK_WIDTH}, {currentPanel, PANEL_BACK_WIDTH}})
        tween(panel, 0.31).x(panel->x() + way, panel->x()).alpha(0, 1).start();
}

void ChangeModeWindow2::checkTutor()
{
    UserData& user = *Game::getUser();
    // The arrow is made last in the condition, so a failed check creates none, and the tutor is
    // marked as seen just when the arrow is there.
    if (user.getLevel() < *Settings::MODE_LEVEL ||
        user.getSettings()->wasTutor(UserSettings::Tutor::CHANGE_MODE) ||
        !user.getQuests()->getMainQuestForMapNotCurrentMode(*userMap) || !(arrow = $anim("tutor_arrow")))
        return;
    // Above the button it would hide the text.
    arrow->setScale(2);
    arrow->setRotation(-std::numbers::pi / 2);
    arrow->setTouchable(false);
    arrow->setX(-button->width() / 2);
    buttonHolder->addChild(arrow);
    user.getSettings()->setTutor(UserSettings::Tutor::CHANGE_MODE);
}

// The cards

Promise<> ChangeModeWindow2::deal(bool faceUp)
{
    description->setShrinkingText($("choose_map_desc0"));
    drawCurrentMode();
    SpriteUtils::removeFromParent(fan.get());
    fan = cardHolder->addChild(make<CardFan>(*userMap, deck()));
    drawButton();
    // The button stays hidden until the last card is on its way. The promise then waits another
    // 0.3, so what follows starts after that pause.
    button->setVisible(false);
    return fan->deal(faceUp).then(Callback(this, [this] {
        showButton();
        return play(fan.get(), tween(0.3));
    }));
}

void ChangeModeWindow2::onShuffle()
{
    SpriteUtils::removeFromParent(arrow.get());
    // Too few price items open a purchase instead, and the shuffle has to be tapped again
    // afterwards. This method takes no payment: changeMode is not called until a card is picked.
    if (owned() < priceCount())
        return BuyItemsWindow::of(*price(), 0, Callback([](const ShopItemCount& chosen) {
            Game::getUser()->getItems()->itemBuy(*chosen.getShopItem(), chosen.getCount());
        }));
    lockWindow();
    tween(button, 0.5).alpha(0).start();
    fan->gather()
        .then(Callback(this, [this] { return deal(false); }))
        .then(Callback(this, &ChangeModeWindow2::letPick));
}

// Also the way back when changeMode reports no change: the cards still lie face down and take a
// tap again.
void ChangeModeWindow2::letPick()
{
    unlockWindow();
    description->setShrinkingText($("choose_card"));
    fan->setOnPick(Callback(this, &ChangeModeWindow2::onCardClick));
}

void ChangeModeWindow2::onCardClick(ChangeModeCard& card)
{
    lockWindow();
    // Together with the lock this keeps a second tap from asking for another change while the
    // first is awaited.
    fan->setOnPick({});
    // The callback counts bookmarks from 1: bookmark 0 goes out as 1.
    changeMode(currentBookmark + 1, Callback(this, [this, card = Ref(&card)](bool isChanged) {
                   if (isChanged)
                       uncover(*card);
                   else
                       letPick();
               }));
}

void ChangeModeWindow2::uncover(ChangeModeCard& card)
{
    // The map's mode decides what the card shows, not the mode the card held. It must be set and
    // non-null by the time changeMode reports success.
    fan->uncover(card, *userMap->getMode()).then(Callback(this, [this, card = Ref(&card)] {
        flyToPanel(*card);
    }));
}

void ChangeModeWindow2::flyToPanel(ChangeModeCard& card)
{
    // Out of the fan first, so that isEmpty and arrange in onLanded no longer count it.
    fan->remove(card);
    // The card moves to the content so that its x and y share the coordinates of place. It ends at
    // PANEL_CARD_SCALE, the scale drawCurrentMode gives the panel's card.
    SpriteUtils::changeParent(card, getContent());
    const Point place = SpriteUtils::translateCoords(currentPanel->need("icon"), getContent());
    after(0.8, Callback(this, [] { Game::getSoundController()->playCardApply(); }));
    play(this, tween(card, 1).x(place.x).y(place.y).scale(PANEL_CARD_SCALE).rotation(0))
        .then(Callback(this, [this, card = Ref(&card)] { onLanded(*card); }));
}

void ChangeModeWindow2::onLanded(ChangeModeCard& card)
{
    // The panel draws its card before the flying one goes, so the place does not go bare in
    // between.
    drawCurrentMode();
    card.removeFromParent(true);
    if (fan->isEmpty()) {
        deal(true).then(Callback(this, [this] { unlockWindow(); }));
        return;
    }
    // deck() is asked anew because the map's mode has changed; the remaining cards turn up and
    // close the gap.
    fan->arrange(deck()).then(Callback(this, [this] {
        description->setShrinkingText($("choose_map_desc0"));
        drawButton();
        unlockWindow();
    }));
}

void ChangeModeWindow2::realHide(bool sound)
{
    if (Game::getMainContainer()->getWindowContainer()->isClosingAll())
        return ShadeWindow::realHide(sound);
    lockWindow();
    // The window stays up, locked, until the map begins to show, and hides from onStartShow.
    Game::getMainController()->toMap(
        *userMap, needMode.get(), task.get(),
        {.onStartShow = Callback(this, [this, sound] { ShadeWindow::realHide(sound); })});
}

}

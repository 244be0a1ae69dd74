#include "gui/windows/gameWindows/GameEnterWindow2.h"

#include "controllers/OffersController.h"
#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "global/controllers/MainController.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "gui/hud/Upright.h"
#include "gui/windows/gameWindows/enter/EnterBoosts.h"
#include "gui/windows/gameWindows/enter/EnterModes.h"
#include "gui/windows/gameWindows/enter/EnterPhenomen.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/ImageLoader.h"
#include "platform/controls/List.h"
#include "platform/display/Quad.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/quests/Task.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/quests/UserQuestTask.h"

namespace quenbrook {

namespace {

PerLoad<Ref<UserQuestTask>> lastTask;
PerLoad<Weak<GameEnterWindow2>> last;

// In the content's units.
constexpr double CENTER_TOP = 280;
constexpr double CENTER_HEIGHT = 684;
constexpr Point PICTURE{1000, 671};
constexpr Point CHARACTER{454, 700};
// The frame of the picture reaches out so far.
constexpr double OFFER_MARGIN = 40;
constexpr double FIND_WIDTH = 200;
constexpr double FIND_MARGINS = 400;
constexpr double FIND_HEIGHT = 120;

// One level at a time: a place may be touched just before the way that the player chose leads to another.
Ref<GameEnterWindow2> prepared(Ref<GameEnterWindow2> window)
{
    window->takePlace();
    if (Ref<GameEnterWindow2> before(std::exchange(*last, Weak(window.get())).get()); before)
        before->hide();
    return window;
}

}

Ref<GameEnterWindow2> GameEnterWindow2::ofUserMap(UserMap& userMap, MapMode* mode, UserQuestTask* task)
{
    *lastTask = Ref(task);
    return prepared(make<GameEnterWindow2>(Ref(&userMap), nullptr, Ref(mode)));
}

Ref<GameEnterWindow2> GameEnterWindow2::ofMonster(UserMonster& userMonster, UserQuestTask* task)
{
    *lastTask = Ref(task);
    return prepared(make<GameEnterWindow2>(nullptr, Ref(&userMonster), nullptr));
}

UserQuestTask* GameEnterWindow2::getTask()
{
    return lastTask->get();
}

GameEnterWindow2::GameEnterWindow2(Ref<UserMap> userMap, Ref<UserMonster> userMonster, Ref<MapMode> needMode)
    : ShadeWindow($clip("start_level_content_new")),
      userMap(std::move(userMap)),
      userMonster(std::move(userMonster)),
      needMode(std::move(needMode))
{
}

GameEnterWindow2::~GameEnterWindow2() = default;

DisplayObject* GameEnterWindow2::getPlayButton() const
{
    return playButton.get();
}

Ref<ServerLogsParams> GameEnterWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (params && userMap) {
        params->addUserMapToParams(*userMap);
        params->addUserLevelToParams(userMap->getLevel());
    } else if (params) {
        params->addMonster(userMonster->getMonsterId());
    }
    return params;
}

// The level's rules

MapMode* GameEnterWindow2::forcedMode() const
{
    if (!userMap)
        return nullptr;
    if (const UserOfferLevels* offer = userMap->getOffer(); offer && offer->getMapMode())
        return offer->getMapMode();
    const UserQuestTask* task = getTask();
    return task && task->getTask()->isNeedForceMapMode() ? task->getNeedMode() : nullptr;
}

int GameEnterWindow2::offerId() const
{
    const UserOfferLevels* offer = userMap ? userMap->getOffer() : nullptr;
    return offer ? offer->getId() : 0;
}

// Drawing

void GameEnterWindow2::onMade()
{
    MapMode* forced = forcedMode();
    if (forced && userMap->getOffer() && forced->getPhenomenon())
        userMap->setMode(forced);

    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& hidden :
         Objects{title, topBack, closeButton, findHolder, offerPanel, offerCharacter})
        hidden->setAlpha(0);
    // Both hang over the button below.
    title->setTouchable(false);
    topBack->setTouchable(false);
    getContent().need("buffs").setVisible(false);
    drawTitle();
    drawFinds();

    boosts = make<EnterBoosts>(getContent().need<Clip>("boosts_container"), userMonster != nullptr,
                               offerId() != 0);
    modes =
        make<EnterModes>(*center, userMap.get(), needMode.get(), forced, Callback(this, [this] { hide(); }));
    phenomen = make<EnterPhenomen>(*center, userMap.get(), forced, modes->isHelpNeeded(), *this);
    for (const Ref<DisplayObject>& hidden : Objects{center, playButton})
        hidden->setVisible(false);
    playButton->setOnClickCallback(Callback(this, &GameEnterWindow2::onPlay));
    prepare();
}

void GameEnterWindow2::drawTitle()
{
    title->need<ClipText>("title").setShrinkingText(userMap ? userMap->getName()
                                                            : userMonster->getMonster()->getName());
    int energy = 0;
    if (userMonster)
        energy = userMonster->getMonster()->getNeedEnergy();
    else
        energy = userMap->getMap()->getNeedEnergy() + (forcedMode() ? 0 : userMap->getAddEnergy());
    title->need<ClipText>("energy").setText(std::to_string(energy));
    for (const char* plate : {"back_2", "back_3"})
        title->need(plate).setVisible(false);
}

void GameEnterWindow2::drawFinds()
{
    ItemCounts items;
    if (userMonster)
        items = userMonster->getMonster()->getCanFindItems();
    else
        for (const Ref<Item>& item : userMap->getCanFindItems())
            items.push_back(make<ItemCount>(item, 0));
    findsHolder->setVisible(false);
    finds = FindItemsContainer::ofNew(*findsHolder, std::move(items), FIND_WIDTH);

    auto& button = findHolder->need<ButtonClipOver>("btn_find");
    button.need("down").setVisible(false);
    button.need<ClipText>("txt_find").setShrinkingText($("can_find"));
    if (Ref<ClipAnim> arrow = $anim("arrow_find", {}, "idle")) {
        arrow->setScale(1.8);
        button.need<Clip>("anim").addChild(arrow);
    }
    button.setNeedTouchAnimation(false);
    button.setOnClickCallback(Callback(this, &GameEnterWindow2::onShowFind));
}

int GameEnterWindow2::findsInView() const
{
    const int room = static_cast<int>((contentArea().x - FIND_MARGINS) / FIND_WIDTH);
    return std::min<int>(room, finds->getItems().size());
}

void GameEnterWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    dynamic_cast<DisplayObject&>(*topBack->getChildAt(0)).setWidth(area.x);
    findHolder->setX((area.x - findHolder->width()) / 2);
    center->setX((area.x - PICTURE.x) / 2);
    const double top = CENTER_TOP + loweredMiddle(area);
    center->setY(top);
    arrangeOkBtn(*playButton);
    offerPanel->setScale(1);
    offerPanel->setScale(std::min(1.0, (center->x() - OFFER_MARGIN) / offerPanel->width()));
    offerCharacter->moveTo({std::max(-50.0, (center->x() - CHARACTER.x) / 2), area.y - CHARACTER.y});
    // What the character says; upright it stands far below the picture.
    offerPanel->moveTo({(center->x() - OFFER_MARGIN - offerPanel->width()) / 2,
                        isUpright() ? offerCharacter->y() - offerPanel->height() : top});

    Clip& boostHolder = getContent().need<Clip>("boosts_container");
    const Rectangle boostBounds = boostHolder.getBounds(&boostHolder);
    boostHolder.moveTo(
        {(area.x - boostBounds.width) / 2 - boostBounds.x, area.y - 50 - boostBounds.bottom()});

    finds->setListWidth(FIND_WIDTH * findsInView());
    finds->updateArrowPosition(FIND_WIDTH);
    finds->showHideArrows(findsInView() != int(finds->getItems().size()));
    findsHolder->setX((area.x - finds->getContentWidth()) / 2);
    arrangeTitle();

    getContent().need("sparks_anim").moveTo({area.x / 2, area.y / 2});
    if (sparks)
        sparks->setScale(std::max(area.x / 900, area.y / 650));
}

// The name, the energy's picture and its count in a row on their plate.
void GameEnterWindow2::arrangeTitle()
{
    constexpr double BEFORE_ICON = 40, AFTER_ICON = 14;
    ClipText& name = title->need<ClipText>("title");
    ClipText& count = title->need<ClipText>("energy");
    DisplayObject& icon = title->need("energy_icon");
    const Rectangle nameBounds = name.textBounds(), countBounds = count.textBounds();
    const Rectangle iconBounds = icon.getBounds(&icon);
    const double width = nameBounds.width + BEFORE_ICON + iconBounds.width + AFTER_ICON + countBounds.width;
    double x = title->need("back_1").x() + (title->need("back_1").width() - width) / 2;
    name.setX(x - nameBounds.x);
    x += nameBounds.width + BEFORE_ICON;
    icon.setX(x - iconBounds.x);
    x += iconBounds.width + AFTER_ICON;
    count.setX(x - countBounds.x);
}

// Before it shows

void GameEnterWindow2::prepare()
{
    all(std::vector{loadPicture(), drawOffer(), askDifficulty()}).then(Callback(this, [this] {
        applyDifficulty();
        show(false, 0);
    }));
}

Promise<> GameEnterWindow2::loadPicture()
{
    Clip& holder = center->need<Clip>("img");
    Ref<Quad> window = make<Quad>(PICTURE.x, PICTURE.y);
    holder.setMask(window);
    Ref<ClipLoader> picture;
    if (userMap)
        picture = userMap->getMap()->getMapMovie(1.76);
    else
        picture = ClipLoader::of(userMonster->getMonster()->getImagePath(), 3.2,
                                 {.onLoad = Callback(this, [](ClipLoader& loaded) {
                                      if (loaded.getContent()->numChildren() > 0)
                                          SpriteUtils::cropImage(
                                              dynamic_cast<Image*>(loaded.getContent()->getChildAt(0)), 54,
                                              54, 0, 0);
                                  })});
    holder.addChild(picture);
    return picture->whenSettled();
}

Promise<> GameEnterWindow2::drawOffer()
{
    const OffersController::LevelOffers offers = Game::getOffersController()->getActiveWindowAnimOffers(
        userMap.get(), userMonster.get(), nullptr, true);
    const bool isShown = userMap && !offers.empty();
    offerPanel->setVisible(isShown);
    offerCharacter->setVisible(isShown);
    if (!isShown)
        return Promise<>::resolved();
    const UserOfferWindowAnim& offer = *offers.front();
    offerPanel->need<Clip>("offer_items").addChild(offer.getClipForEnterWindow({.userMap = userMap.get()}));
    Deferred<> drawn;
    offerCharacter->addChild(offer.getPersIcon(Callback([drawn] { drawn.resolve(); })));
    return drawn.promise();
}

Promise<> GameEnterWindow2::askDifficulty()
{
    Deferred<> told;
    const Queries::LevelEntry entry{.mapId = userMap ? userMap->getMapId() : 0,
                                    .userMonster = userMonster.get(),
                                    .boosts = boosts->getSelected(),
                                    .offerId = offerId()};
    Queries::getMapDifficulty(entry, Callback(this, [this, told](const Value& reply) {
                                  const int level = reply["level_dif"].toInt();
                                  difficulty = level == 2 || level == 3 ? level : 1;
                                  told.resolve();
                              }));
    return told.promise();
}

void GameEnterWindow2::applyDifficulty()
{
    for (int level : {1, 2, 3}) {
        const std::string number = std::to_string(level);
        title->need("back_" + number).setVisible(level == difficulty);
        title->need("energy_icon.energy_" + number).setVisible(level == difficulty);
        center->need("shines.shine_" + number).setVisible(level == difficulty);
    }
    for (const char* text : {"title", "energy"})
        title->need<ClipText>(text).setStroke(AnimHelper::getColorByDifficulty(difficulty));
    if (difficulty > 1 && (sparks = $anim("dif_" + std::to_string(difficulty), {}, "open"))) {
        sparks->setTouchable(false);
        sparks->stop();
        getContent().need<Clip>("sparks_anim").addChild(sparks);
    }
}

void GameEnterWindow2::realShow(double tweenTime, bool)
{
    ShadeWindow::realShow(tweenTime, false);
    Game::getSoundController()->playSoundOpenGameEnterWindow();
}

// The way in

void GameEnterWindow2::onShow()
{
    showShades();
    dropTitle();
    after(0.3, Callback(this, &GameEnterWindow2::popCenter));
    after(0.6, Callback(this, [this] {
              if (sparks)
                  sparks->playSequence({"open", "idle"});
          }));
    after(0.9, Callback(this, [this] {
              phenomen->show();
              modes->showCards();
          }));
    after(1.2, Callback(this, [this] { showPers(); }));
    after(1.7, Callback(this, [this] { showAlpha(offerPanel.get()); }));
}

void GameEnterWindow2::dropTitle()
{
    AnimHelper::showTop({topBack, title, closeButton, findHolder}, topBack->height());
}

void GameEnterWindow2::popCenter()
{
    AnimHelper::popUp(center, PICTURE);
    boosts->show().then(Callback(this, &GameEnterWindow2::popPlayButton));
    after(0.25, Callback(this, [this] { modes->showChangeButton(); }));
}

void GameEnterWindow2::popPlayButton()
{
    const double scale = playButton->scale();
    playButton->setVisible(true);
    Timeline popping;
    popping.append(tween(playButton, 0.25).scale(0.28 * scale, 1.2 * scale).alpha(0, 1).ease(circOut));
    popping.append(tween(playButton, 0.25).scale(0.88 * scale).ease(circInOut));
    popping.append(tween(playButton, 0.16).scale(scale));
    play(this, popping).then(Callback(this, [this] {
        Game::getTutorControlelr()->onGameEnterWindowShow(*this);
    }));
}

// Touches

void GameEnterWindow2::onShowFind()
{
    findHolder->setTouchable(false);
    findsHolder->setVisible(true);
    tween(topBack, 0.5).height(topBack->height() + FIND_HEIGHT).start();
    tween(findHolder, 0.5).y(findHolder->y() + FIND_HEIGHT).start();
    tween(findHolder, 0.3).delay(0.1).scaleY(0).alpha(0).start();
    findsHolder->setAlpha(0);
    findsHolder->setTouchable(false);
    after(0.4, Callback(this, [this] {
              showAlpha(findsHolder.get(), 0.5);
              bumpItems(AnimHelper::getAllItemsFromList(&finds->getList())).then(Callback(this, [this] {
                  findsHolder->setTouchable(true);
              }));
          }));
}

void GameEnterWindow2::onPlay()
{
    if (!GameChecks::energy(userMap ? userMap->getNeedEnergy() : userMonster->getMonster()->getNeedEnergy()))
        return;
    std::vector<Item*> taken = boosts->getSelected();
    std::ranges::copy(takeBuffs(), std::back_inserter(taken));
    if (MapMode* forced = forcedMode())
        userMap->setMode(forced);
    Game::getMainController()->startGame(userMap.get(), userMonster.get(), taken, boosts->getAdBoost(),
                                         difficulty);
}

std::vector<Item*> GameEnterWindow2::takeBuffs() const
{
    const UserBuffs& buffs = *Game::getUser()->getBuffs();
    const UserBuff* talisman = buffs.getBuffByType("item_talisman_turns");
    return buffs.getStartBoosts(talisman && talisman->isUsingForUserMap(userMap.get(), userMonster.get()));
}

void GameEnterWindow2::realHide(bool)
{
    ShadeWindow::realHide(false);
    Game::getSoundController()->playSoundCloseGameEnterWindow();
}

}

#include "gui/windows/pvp/PVPFoeFindWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/base/Random.h"
#include "platform/display/Quad.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/leagues/PVPLeague.h"
#include "staticData/levels/Levels.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"
#include "userData/pvp/UserPVPData.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 100;
constexpr double DOTS_INTERVAL = 0.5;
constexpr int MOST_DOTS = 4;

constexpr int COLUMNS = 3;
constexpr Point BOOST_PITCH{182, 190};
constexpr double START_PITCH = 184;
constexpr double START_LEFT = 20;
constexpr double FOUR_PITCH = 142;

constexpr double SWORD_UP = 700;
constexpr double SWORD_DOWN = 1080;
constexpr double SWORD_ROOM = 738;

constexpr double FADE = 0.5;
constexpr double STAGGER = 0.1;

std::vector<Ref<Item>> boardBoosts()
{
    const Items& items = *Game::getStaticData()->getItems();
    std::vector<Ref<Item>> boosts;
    for (Item* boost :
         {items.getBoostOneObjectRemove(), items.getBoostRow(), items.getBoostColumn(),
          items.getBoostColorRemove(), items.getBoostSwapper(), items.getBoostFiveObjectsRemove(),
          items.getBoostShuffle(), items.getBoostDestroyAllBombs(), items.getBoostExtraBombMoves()})
        boosts.push_back(Ref(boost));
    return boosts;
}

}

Ref<PVPFoeFindWindow> PVPFoeFindWindow::of(Promise<Ref<PVPFightData>> search, OnBattle onBattle)
{
    auto window =
        make<PVPFoeFindWindow>($clip("pvp_find_foe_content"), std::move(search), std::move(onBattle));
    window->show();
    return window;
}

PVPFoeFindWindow::PVPFoeFindWindow(Ref<Clip> content, Promise<Ref<PVPFightData>> search, OnBattle onBattle)
    : CommonWindow(content, {.params = {.contentScale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.5}}),
      search(std::move(search)),
      onBattle(std::move(onBattle))
{
}

PVPFoeFindWindow::~PVPFoeFindWindow() = default;

// Building

void PVPFoeFindWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_title")->setShrinkingText($("find_foe_title"));
    drawPlayer();
    Ref<Clip> circle = part<Clip>("circle");
    circle->setAlpha(0.2);
    circle->addChild(ClipLoader::of("img/circle.png", 2.5));
    drawSides();
    UserPVPData::drawMap(*map);
    map->setVisible(false);
    drawSword();
    drawMultiplier();

    button->need<ClipText>("txt").setShrinkingText($("next"));
    button->setOnClickCallback(Callback(this, &PVPFoeFindWindow::onNext));
    button->lock(Locked::GREY);
    portal = part<Clip>("portal")->addChild($animNoCache("pvp_portal", 2, "open"));
    portal->stop();
    showDots();
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &PVPFoeFindWindow::updateCounts));
    updateCounts();
}

void PVPFoeFindWindow::drawPlayer()
{
    const UserData& user = *Game::getUser();
    part<ClipText>("txt_left_name")->setShrinkingText(user.getFirstNameOnServer());
    part<ClipText>("txt_right_name")->setText("");
    part("left_ava.vopros")->setVisible(false);
    part<ClipText>("right_ava.vopros")->setText("?");
    part<Clip>("left_ava.ava")->addChild(user.getAvatar(AVATAR_WIDTH));
}

void PVPFoeFindWindow::drawSides()
{
    const Items startBoosts = Levels::getStartBoosts();
    Items mine = startBoosts;
    if (Game::getUser()->getAds()->isAdAvailable(UserAdType::AD_PVP_ADD_BOOST))
        mine.push_back(Random::general().pick(startBoosts));
    for (Side* side : {&me, &foe}) {
        side->boosts = addTiles(*side->boostPlace, boardBoosts(), false);
        side->startBoosts = addTiles(*side->startPlace, side == &me ? mine : startBoosts, true);
        side->startPlace->setVisible(false);
    }
    foe.boostPlace->setVisible(false);
    for (const Ref<Clip>& place : {foe.boostPlace, foe.startPlace})
        place->setTouchable(false);
    for (const Tiles& tiles : {me.boosts, me.startBoosts})
        for (const Ref<PVPBoostTile>& tile : tiles)
            tile->setOnClickCallback(Callback(this, [this, tile = tile.get()] { onTileClick(*tile); }));
}

PVPFoeFindWindow::Tiles PVPFoeFindWindow::addTiles(Clip& place, const Items& items, bool isStart) const
{
    Tiles tiles;
    for (const Ref<Item>& item : items) {
        const int index = static_cast<int>(tiles.size());
        // There are three, and a fourth one for an advert.
        const auto startKind = index < COLUMNS ? PVPBoostTile::START_BOOST : PVPBoostTile::ADVERT;
        Ref<PVPBoostTile> tile =
            place.addChild(make<PVPBoostTile>(*item, isStart ? startKind : PVPBoostTile::BOOST));
        if (!isStart)
            tile->moveTo({index % COLUMNS * BOOST_PITCH.x, index / COLUMNS * BOOST_PITCH.y});
        else if (items.size() > COLUMNS)
            tile->setX(index * FOUR_PITCH);
        else
            tile->setX(START_LEFT + index * START_PITCH);
        tiles.push_back(tile);
    }
    return tiles;
}

void PVPFoeFindWindow::drawSword()
{
    Ref<Clip> holder = part<Clip>("sword");
    const int league = Game::getUser()->getPVP()->getLeague()->getId();
    sword = holder->addChild($animNoCache("pvp_wnd_sw" + std::to_string(league), 2, "idle_sh"));
    sword->setY(SWORD_UP);
    const Rectangle room = sword->getBounds(holder.get());
    Ref<Quad> mask = make<Quad>(room.width, SWORD_ROOM);
    mask->setX(room.x);
    holder->setMask(mask);
}

void PVPFoeFindWindow::drawMultiplier()
{
    const int index = UserPVPData::getMultiplierAnimIndexByStep(Game::getUser()->getPVP()->getCurrentStep());
    part("vs")->setVisible(index == 0);
    if (index == 0) {
        part<Clip>("vs")->addChild(ClipLoader::of("img/pvp/vs_icon.png", 1.25));
        return;
    }
    Ref<ClipAnim> badge = $anim("pvp_wnd_up", {}, "st_" + std::to_string(index));
    badge->setScale(1.5);
    part<Clip>("plus_anim")->addChild(badge);
}

// The search

void PVPFoeFindWindow::showDots()
{
    if (state != SEARCH)
        return;
    searchText->setShrinkingText($("find_foe_search") + std::string(dots + 1, '.'));
    dots = (dots + 1) % MOST_DOTS;
    after(DOTS_INTERVAL, Callback(this, &PVPFoeFindWindow::showDots));
}

void PVPFoeFindWindow::onShow()
{
    portal->gotoAndPlay("open", 1);
    portal->setOnComplete(Callback(this, [this] {
        portal->gotoAndPlay("idle");
        search.then(Callback(this, &PVPFoeFindWindow::onFoeFound));
    }));
}

void PVPFoeFindWindow::onFoeFound(const Ref<PVPFightData>& fightData)
{
    log("[PVP] onFoeFound");
    const PVPFoePlayer* found = fightData ? &fightData->getFoe() : nullptr;
    const ItemCounts boosts = found ? found->getBoosts() : ItemCounts();
    int strength = 0;
    for (const Ref<PVPBoostTile>& tile : foe.startBoosts)
        tile->showCount(countIn(boosts, tile->getItem()), false);
    for (const Ref<PVPBoostTile>& tile : foe.boosts) {
        const int count = countIn(boosts, tile->getItem());
        tile->showCount(count, false);
        strength += count;
    }
    state = BOOSTS;
    portal->gotoAndPlay("close", 1);
    portal->setOnComplete(Callback(this, [this, fightData, found, strength] {
        portal->removeFromParent(true);
        showFoe(found, strength);
    }));
}

void PVPFoeFindWindow::showFoe(const PVPFoePlayer* found, int strength)
{
    searchText->editFormat([](TextFormat& format) { format.horizontalAlign = HorizontalAlign::Right; });
    searchText->setShrinkingText($("boost_strength", strength));
    if (found) {
        part("right_ava.vopros")->setVisible(false);
        part<Clip>("right_ava.ava")->addChild(found->getAvatar({.width = AVATAR_WIDTH}));
        part<ClipText>("txt_right_name")->setShrinkingText(found->getFullName());
    }
    foe.boostPlace->setVisible(true);
    bringIn(foe.boosts, {200, 0});
    button->unlock();
}

// The button

void PVPFoeFindWindow::onNext()
{
    if (state == BOOSTS)
        toStartBoosts();
    else if (state == START_BOOSTS)
        toBattle();
}

void PVPFoeFindWindow::toStartBoosts()
{
    state = START_BOOSTS;
    button->need<ClipText>("txt").setShrinkingText($("to_battle"));
    Game::getSoundController()->playSound("hammer_take");
    play(this, tween(sword, FADE).y(SWORD_UP, SWORD_DOWN).ease(backIn(1.7)))
        .then(Callback(this,
                       [this] {
                           for (const Ref<Clip>& place : {me.boostPlace, foe.boostPlace})
                               tween(place, FADE).alpha(0).start();
                           return play(this, tween(FADE));
                       }))
        .then(Callback(this,
                       [this] {
                           for (const Ref<Clip>& place : {me.boostPlace, foe.boostPlace})
                               place->setVisible(false);
                           for (const Ref<Clip>& place : {me.startPlace, foe.startPlace})
                               place->setVisible(true);
                           Tiles all = me.startBoosts;
                           all.insert(all.end(), foe.startBoosts.begin(), foe.startBoosts.end());
                           return bringIn(all, {0, -200});
                       }))
        .then(Callback(this, &PVPFoeFindWindow::showMap));
}

void PVPFoeFindWindow::showMap()
{
    map->setVisible(true);
    for (int i = 0; i < map->numChildren(); ++i) {
        DisplayObject& step = *map->getChildAt(i);
        tween(step, 0.3).delay(STAGGER * i).y(step.y() - 40, step.y()).alpha(0, 1).start();
    }
}

void PVPFoeFindWindow::toBattle()
{
    // What waits would open before the duel's board, and over it.
    postpone();
    hide();
    onBattle(selectedBoosts, adBoost.get());
}

// One after the other. Resolved when the last one stands.
Promise<> PVPFoeFindWindow::bringIn(const Tiles& tiles, Point from)
{
    Promise<> arrived = Promise<>::resolved();
    int index = 0;
    for (const Ref<PVPBoostTile>& tile : tiles)
        arrived = play(this, tween(tile, FADE)
                                 .delay(STAGGER * index++)
                                 .x(tile->x() + from.x, tile->x())
                                 .y(tile->y() + from.y, tile->y())
                                 .alpha(0, 1));
    return arrived;
}

// Boosts

void PVPFoeFindWindow::updateCounts()
{
    const UserItems& owned = *Game::getUser()->getItems();
    int strength = 0;
    for (const Ref<PVPBoostTile>& tile : me.startBoosts)
        tile->showCount(owned.getCount(&tile->getItem()), true);
    for (const Ref<PVPBoostTile>& tile : me.boosts) {
        const int count = owned.getCount(&tile->getItem());
        tile->showCount(count, true);
        strength += count;
    }
    part<ClipText>("txt_left_bottom")->setShrinkingText($("boost_strength", strength));
}

void PVPFoeFindWindow::onTileClick(PVPBoostTile& tile)
{
    Game::getSoundController()->boostSelectOnStart();
    if (tile.getKind() == PVPBoostTile::ADVERT)
        showAdvert(tile);
    else if (tile.getKind() == PVPBoostTile::START_BOOST &&
             Game::getUser()->getItems()->getCount(&tile.getItem()) > 0)
        select(tile);
    else
        buy(tile);
}

void PVPFoeFindWindow::select(PVPBoostTile& tile)
{
    const Ref<Item> item(&tile.getItem());
    const bool isNew = std::erase(selectedBoosts, item) == 0;
    if (isNew)
        selectedBoosts.push_back(item);
    tile.setSelected(isNew);
}

// A start boost that was bought is chosen at once.
void PVPFoeFindWindow::buy(PVPBoostTile& tile)
{
    auto onBuy = [this, &tile] {
        updateCounts();
        if (tile.getKind() == PVPBoostTile::START_BOOST)
            onTileClick(tile);
    };
    Game::getMainController()->showBoostAddWindowOffer(tile.getItem(), Callback(this, onBuy));
}

// Once for each window, whatever comes of it.
void PVPFoeFindWindow::showAdvert(PVPBoostTile& tile)
{
    auto onShown = [this, &tile](bool isWatched) {
        log("addCallback = " + std::string(isWatched ? "true" : "false"));
        tile.setOnClickCallback({});
        if (!isWatched)
            return;
        tile.showEarned();
        adBoost = Ref(&tile.getItem());
    };
    Game::getUser()->getAds()->showAd(UserAdType::AD_PVP_ADD_BOOST, Callback(this, onShown));
}

}

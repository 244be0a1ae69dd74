#include "gui/windows/gameWindows/GameWinWindow2.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "global/logs/Log.h"
#include "gui/collectionItemsPanel/CollectionItems.h"
#include "gui/components/ParticleTrail.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/gameWindows/WinChest.h"
#include "gui/windows/offers/NoAdButton.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/runtime/Clock.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMapRewards.h"
#include "utils/Bezye.h"

#include <algorithm>

namespace quenbrook {

namespace {

const UserAdType& AD_TYPE = UserAdType::AD_DOUBLE_REWARD;

// Of the row of rewards, in the content's units.
constexpr double SLOT_WIDTH = 200;
constexpr double STRIP_MARGINS = 400;
constexpr double STRIP_HEIGHT = 120;
// Of the title's bar.
constexpr double TOP_HEIGHT = 345;

// Players of the first levels open their chests themselves.
constexpr int LAST_TUTOR_LEVEL = 2;

bool isOfAlbum(const Ref<ItemCount>& reward)
{
    return reward->getItem()->getType() == "coll_album";
}

int chestType()
{
    const int type = Game::getUser()->getMapRewards()->getChestType();
    if (type == -1)
        log("[GameWinWindow] chestType -1");
    return type == -1 ? 1 : type;
}

int prizeExp(const Map& map)
{
    return map.getPrizeExp() + std::max(0, map.getPrizeExpBonus());
}

int prizeMoney(const Map& map)
{
    return map.getPrizeMoney1() + std::max(0, map.getPrizeMoney1Bonus());
}

void popIn(DisplayObject& button)
{
    const double scale = button.scale();
    button.setVisible(true);
    Timeline()
        .append(tween(button, 0.25).scale(0.28 * scale, 1.2 * scale).alpha(0, 1).ease(circOut))
        .append(tween(button, 0.25).scale(0.88 * scale).ease(circInOut))
        .append(tween(button, 0.16).scale(scale))
        .owner(&button)
        .play();
}

}

Ref<GameWinWindow2> GameWinWindow2::of(UserMap& userMap, GameStats& stats, const Value& dataFromServer,
                                       Callback<> playCallback)
{
    auto window = make<GameWinWindow2>(userMap, stats, dataFromServer, std::move(playCallback));
    window->show(false, 0);
    return window;
}

GameWinWindow2::GameWinWindow2(UserMap& userMap, GameStats& stats, const Value& dataFromServer,
                               Callback<> playCallback)
    : ShadeWindow($clip("complete_level_content_new")),
      userMap(&userMap),
      stats(&stats),
      playCallback(std::move(playCallback)),
      rewards(UserItems::getDroppedItemsFromServer(dataFromServer, "maprwrd"))
{
    std::ranges::stable_partition(rewards, std::not_fn(isOfAlbum));
}

GameWinWindow2::~GameWinWindow2() = default;

void GameWinWindow2::onMade()
{
    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& part : Objects{title, topBack, closeButton, okButton, shine, prize})
        part->setAlpha(0);
    for (const Ref<DisplayObject>& part : Objects{closeButton, okButton, adHolder, stripHolder})
        part->setVisible(false);

    title->need<ClipText>("title").setShrinkingText($("prize"));
    title->need<Clip>("money").addChild(Game::getStaticData()->getItems()->getMoney1Item()->getIcon());
    showDifficulty(std::max(1, Game::getUser()->getMapRewards()->getChestType()));
    showPrize(1);

    circle = shine->addChild($anim("un_circle_anim"));
    circle->setScale(3);
    circle->setTouchable(false);
    circle->stop();
    chest = prize->addChild(make<WinChest>(chestType()));
    prize->setButtonMode(true);
    prize->setOnClickCallback(Callback(this, &GameWinWindow2::openChest));

    noAdButton = getContent().addChild(make<NoAdButton>());
    noAdButton->setVisible(false);
    strip = FindItemsContainer::ofNew(*stripHolder, rewards, SLOT_WIDTH * slotsInView());
    addDoubleReward();
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
    lockWindow();
}

void GameWinWindow2::showDifficulty(int difficulty)
{
    for (int level : {1, 2, 3})
        title->need("back_" + std::to_string(level)).setVisible(level == difficulty);
    for (const char* text : {"title", "money_prize", "exp_prize"})
        title->need<ClipText>(text).setStroke(AnimHelper::getColorByDifficulty(difficulty));
}

void GameWinWindow2::showPrize(int times)
{
    const Map& map = *userMap->getMap();
    title->need<ClipText>("exp_prize").setShrinkingText(std::to_string(times * prizeExp(map)));
    title->need<ClipText>("money_prize").setShrinkingText(std::to_string(times * prizeMoney(map)));
}

int GameWinWindow2::slotsInView() const
{
    const int room = static_cast<int>((contentArea().x - STRIP_MARGINS) / SLOT_WIDTH);
    return std::min<int>(room, rewards.size());
}

void GameWinWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    const Point middle = {area.x / 2, TOP_HEIGHT + (area.y - TOP_HEIGHT) / 2 + 135};
    topBack->setWidth(area.x);
    prize->moveTo(middle);
    adHolder->moveTo(middle - Point{0, 10});
    shine->moveTo(middle - Point{0, 170});
    arrangeOkBtn(*okButton);
    if (!strip)
        return;

    noAdButton->moveTo({okButton->x(), okButton->y() - 250});
    strip->setListWidth(SLOT_WIDTH * slotsInView());
    strip->updateArrowPosition(SLOT_WIDTH);
    strip->showHideArrows(slotsInView() < int(rewards.size()));
    stripHolder->setX((area.x - strip->getContentWidth()) / 2);
}

// The way in

void GameWinWindow2::onShow()
{
    showShades();
    AnimHelper::showTop({topBack, title}, topBack->height());
    after(0.5, Callback(this, &GameWinWindow2::showChest));
}

void GameWinWindow2::showChest()
{
    circle->playSequence({"in", "idle"});
    chest->appear();
    showAlphaArray({shine, prize});
    // On phones a touch anywhere will do.
    if (BUILD_MOBILE)
        setOnWindowClick(Callback(this, &GameWinWindow2::openChest));
    else
        unlockWindow();
    if (Game::getUser()->getLevel() > LAST_TUTOR_LEVEL)
        autoOpening = after(1, Callback(this, &GameWinWindow2::openChest));
    after(0.5, Callback(this, [this] { Game::getTutorControlelr()->onGameWinWindowTutor(*this); }));
}

DisplayObject* GameWinWindow2::getNextFreeChest() const
{
    return opened ? nullptr : prize.get();
}

DisplayObject* GameWinWindow2::getNextButton() const
{
    return okButton.get();
}

// The chest

void GameWinWindow2::openChest()
{
    if (std::exchange(opened, true))
        return;
    autoOpening.stop();
    setOnWindowClick({});
    prize->setTouchable(false);
    unlockWindow();
    Game::getTutorControlelr()->onGameWinWindowTutor(*this, true);

    Ref<ClipAnim> star = $anim("super_boom_strike", {}, "idle");
    const ParticleTrail trail(getContent(), star, "particle_sboom", "hud_new/particles/super_boom.png", {});
    const Point to{prize->x(), prize->y()};
    Game::getSoundController()->playMagic(stats->getStars());
    trail.fly(Bezye::through({}, to + Point{300, 200}, to - Point{0, 100}), 1)
        .then(Callback(this, [this, star, trail] {
            tween(star, 0.5).scale(5).start();
            trail.end(0.5);
            releaseRewards();
        }));
}

void GameWinWindow2::releaseRewards()
{
    const int count = static_cast<int>(rewards.size());
    chest->open(count);
    strip->setItems({});
    if (count == 0)
        return onReady();

    after(count * 0.2 + 0.5, Callback(this, &GameWinWindow2::openStrip));
    chest->giveOut(rewards, {.screen = &getContent(),
                             .strip = strip,
                             .placeOf = [this](int slot) { return placeInStrip(slot); },
                             .onAllLanded = Callback(this, &GameWinWindow2::onReady)});
}

void GameWinWindow2::openStrip()
{
    tween(topBack, 0.5).height(topBack->height() + STRIP_HEIGHT).start();
    stripHolder->setVisible(true);
    stripHolder->setAlpha(0);
    after(0.5, Callback(this, [this] { showAlpha(stripHolder.get()); }));
}

Point GameWinWindow2::placeInStrip(int slot) const
{
    const double x = slot < slotsInView() ? (slot + 1) * SLOT_WIDTH - 28 : strip->getContentWidth() - 128;
    return {stripHolder->x() + x, stripHolder->y() - 10};
}

void GameWinWindow2::onReady()
{
    Game::getTutorControlelr()->onGameWinWindowTutor(*this);
    closeButton->setVisible(true);
    showAlpha(closeButton.get());
    popIn(*okButton);
    popIn(*noAdButton);
    if (!adButton)
        return;
    Game::getMainContainer()->getCollectionItems()->hideFirstItem();
    adHolder->setVisible(true);
    showClip(*adHolder);
}

// The advert that doubles the prize

void GameWinWindow2::addDoubleReward()
{
    if (!Game::getUser()->getAds()->isAdAvailable(AD_TYPE))
        return;
    adButton = CommonButton::doubleReward(Callback(this, &GameWinWindow2::showAd));
    adButton->moveTo({-adButton->width() / 2, -adButton->height() / 2});
    adHolder->addChild(adButton);
}

void GameWinWindow2::showAd()
{
    auto onShown = [this, start = Clock::current().milliseconds()](bool isWatched) {
        if (!isWatched)
            return;
        const uint32_t time = Clock::current().milliseconds() - start;
        Queries::adDoubleReward(static_cast<int>(time), userMap->getMapId(),
                                Callback(this, &GameWinWindow2::onDoubled));
    };
    Game::getUser()->getAds()->showAd(AD_TYPE, Callback(this, onShown));
}

void GameWinWindow2::onDoubled(const Value& reply)
{
    adButton->setTouchable(false);
    hideAlpha(*adButton);
    if (reply["rs"].toInt() != 1)
        return UserAds::showAdNotAvailable();
    showPrize(2);
    const Map& map = *userMap->getMap();
    const Items& items = *Game::getStaticData()->getItems();
    PayInfoWindow::ofDoubleReward({make<ItemCount>(Ref(items.getExpItem()), prizeExp(map)),
                                   make<ItemCount>(Ref(items.getMoney1Item()), prizeMoney(map))});
}

void GameWinWindow2::onHide()
{
    playCallback();
}

}

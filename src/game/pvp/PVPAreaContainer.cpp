#include "game/pvp/PVPAreaContainer.h"

#include "core/Game.h"
#include "core/assets/ResourceManager.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaViewPort.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"
#include "staticData/leagues/PVPLeague.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

namespace {

// The series is complete there: a win leads back to the start, too.
constexpr int LAST_OF_SERIES = 7;
// Seconds until a falling figure has landed.
constexpr double FALL = 3;
// The view goes along.
constexpr double WAY = 1.5;
constexpr double ICON_SCALE = 0.35;
// At the right edge, in stage units.
constexpr double STANDINGS_WIDTH = 240;

std::string standing(int number)
{
    return "st_" + std::to_string(number);
}

UserPVPData& pvp()
{
    return *Game::getUser()->getPVP();
}

Item& climbingBoost()
{
    return *Game::getStaticData()->getItems()->getBoostFiveObjectsRemove();
}

}

PVPAreaContainer::PVPAreaContainer() = default;
PVPAreaContainer::~PVPAreaContainer() = default;

std::vector<ResourceEntry> PVPAreaContainer::getResourcesToLoad()
{
    const std::string back = "pvp_map_back/pvp_map_back";
    std::vector<ResourceEntry> entries = {{back + "_0.jpg"}, {back + "_0.xml"}, {back + "_symbols"}};
    for (const std::string& name : getAnimNames())
        for (ResourceEntry& entry : ResourcesList::skeletalSet(name, name))
            entries.push_back(std::move(entry));
    return ResourcesList::applyVersions(std::move(entries));
}

std::vector<std::string> PVPAreaContainer::getAnimNames()
{
    return {"pvp_map_anim", "pvp_anims"};
}

void PVPAreaContainer::onMade()
{
    Clip::onMade();
    drawContent();
    const int step = pvp().getCurrentStep();
    animate(true, step, step);
}

// The map

void PVPAreaContainer::drawContent()
{
    content = make<Clip>();
    Ref<Clip> back = content->addChild($clip("pvp_back_back"));
    SpriteUtils::setBlendModeInAllImages(*back, BlendMode::None);
    steps = content->addChild($clip("pvp_map_content"));
    path = content->addChild($animNoCache("pvp_map_anim", 1, standing(1)));
    multiplier = $anim("pvp_up_knight", {}, standing(0));
    path->replaceSlot("Up", multiplier);
    for (int step = 1; step <= pvp().getLeague()->getSteps(); ++step)
        drawStep(*steps, step);

    addChild(content);
    viewPort = make<AreaViewPort>(*content, back->getBounds(back.get()));
    viewPort->setZoom(1);
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, [this] { showSteps(shownStep); }));
}

void PVPAreaContainer::showSteps(int around, double time)
{
    shownStep = std::max(1, around);
    const Stage& stage = *Game::getStage();
    const Rectangle all = steps->getBounds(&stage);
    const double room = stage.stageWidth() - STANDINGS_WIDTH;
    if (const auto* own = steps->find("lvl_" + std::to_string(shownStep)); own && all.width > room) {
        const Point place = own->getBounds(content.get()).center();
        return viewPort->centerTo({place.x + STANDINGS_WIDTH / 2 / content->scale(), place.y}, time);
    }
    const double hidden = all.right() > room ? all.right() - room : std::min(0.0, all.x);
    if (hidden == 0)
        return;
    const Point middle = content->globalToLocal({stage.stageWidth() / 2.0, stage.stageHeight() / 2.0});
    viewPort->centerTo({middle.x + hidden, middle.y}, time);
}

void PVPAreaContainer::drawStep(Clip& steps, int step)
{
    const int current = pvp().getCurrentStep();
    const std::string number = std::to_string(step);
    auto* marker = steps.find<Clip>("lvl_" + number);
    if (!marker)
        return;
    marker->need<ClipText>("lvl").setShrinkingText(number);
    marker->need("pipka_com").setVisible(step < current);
    marker->need("pipka_dis").setVisible(step > current);
    marker->need("pipka_en").setVisible(step == current);
    Clip& ground = steps.need<Clip>("lvl_pipka_" + number);
    ground.need("rock_2").setVisible(step == current);
    ground.need("rock_3").setVisible(step < current);
    path->replaceSlot("lvl_prize_" + number, step < current ? nullptr : prizeOf(step));
}

Ref<Clip> PVPAreaContainer::prizeOf(int step)
{
    const bool isChest = pvp().isChestReward(step);
    const ItemCounts* rewards = pvp().getRewardForStep(step);
    if (!isChest && (!rewards || rewards->empty()))
        return nullptr;
    Ref<Clip> prize = $clip("pvp_prize");
    prize->need("flag").setVisible(!isChest);
    prize->need("chest").setVisible(isChest);
    auto& count = prize->need<ClipText>("count");
    if (isChest) {
        count.setText("");
        return prize;
    }
    const ItemCount& reward = *rewards->front();
    prize->need<Clip>("icon").addChild(reward.getItem()->getIcon(ICON_SCALE));
    count.setShrinkingText("x" + std::to_string(reward.getCount()));
    return prize;
}

// Moving on it

void PVPAreaContainer::animate(bool win, int wasStep, int curStep)
{
    endWay();
    if (wasStep == curStep) {
        showSteps(curStep);
        path->gotoAndPlay(standing(curStep));
        return showMultiplier(wasStep, curStep, 0);
    }
    if (wasStep < curStep) {
        Game::getSoundController()->questComplete();
        go(standing(wasStep) + "-" + std::to_string(curStep), curStep);
        return showMultiplier(wasStep, curStep, 0);
    }
    Game::getSoundController()->pvpFail();
    go(standing(wasStep) + (win && wasStep == LAST_OF_SERIES ? "w" : "f"), curStep);
    showMultiplier(wasStep, curStep, FALL);
}

void PVPAreaContainer::go(const std::string& way, int curStep)
{
    isOnWay = true;
    showSteps(curStep, WAY);
    Game::getSoundController()->boostStartUse(climbingBoost());
    path->gotoAndPlay(way, 1);
    path->setOnComplete(Callback(this, [this, curStep] {
        endWay();
        path->gotoAndPlay(standing(curStep));
    }));
}

// Its sound goes on until somebody ends it.
void PVPAreaContainer::endWay()
{
    if (!std::exchange(isOnWay, false))
        return;
    path->setOnComplete({});
    Game::getSoundController()->boostCancelUse(climbingBoost());
}

void PVPAreaContainer::showMultiplier(int wasStep, int curStep, double delay)
{
    const int was = UserPVPData::getMultiplierAnimIndexByStep(wasStep);
    const int now = UserPVPData::getMultiplierAnimIndexByStep(curStep);
    multiplierDelay.stop();
    multiplier->setOnComplete({});
    if (was == now)
        return multiplier->gotoAndPlay(standing(now));
    multiplierDelay =
        after(delay, Callback(this, [this, was, now] {
                  multiplier->playSequence({standing(was) + "-" + std::to_string(now), standing(now)});
              }));
}

// Its end

void PVPAreaContainer::free()
{
    dispose();
}

void PVPAreaContainer::dispose()
{
    if (isDisposed())
        return;
    endWay();
    if (viewPort)
        viewPort->dispose();
    Clip::dispose();
}

void PVPAreaContainer::unload()
{
    Game::getResourceManager()->unload(getResourcesToLoad());
}

}

#include "gui/hud/targetsPanel/TargetsPanel.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/gameObjects/GameObject.h"
#include "global/Cheats.h"
#include "global/mobile/Mobile.h"
#include "gui/components/BackGlass.h"
#include "gui/components/ParticleTrail.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/Upright.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/hud/targetsPanel/ScoreRing.h"
#include "gui/hud/targetsPanel/TargetItem.h"
#include "localization/Localization.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "staticData/levels/Level.h"
#include "staticData/levels/ObjectCount.h"
#include "staticData/mapMods/MapMode.h"
#include "swfParser/Builders.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "utils/Bezye.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// In the panel's own units, of which the stage is 1300 high. Upright it is 1800 wide.
constexpr double HEIGHT = 1300;
constexpr double uprightScale = 0.5;
constexpr double glassThickness = 350;
constexpr double glassEdge = 40;
constexpr double panelX = -20;
constexpr double targetStep = 150;
constexpr double targetScale = 1.2;
constexpr double firstTarget = 90;
constexpr double platePerTarget = 170;
constexpr double plateMargin = 75;
constexpr double plateWidth = 200;
constexpr double rowHeight = 220;
constexpr double rowMargin = 50;
constexpr Point counterPlace{36, 76};
constexpr double counterScale = 0.66;

struct Places {
    Point plate;
    Point score;
};
constexpr Places ordinary{{95, 350}, {195, 180}};
constexpr Places duel{{65, 350}, {165, 130}};

// The counter turns orange and red with the last moves.
constexpr int fewMoves = 5;
constexpr int lastMoves = 2;

}

TargetsPanel::TargetsPanel(GameFieldController& controller) : controller(&controller) {}

TargetsPanel::~TargetsPanel() = default;

bool TargetsPanel::isFight() const
{
    return controller->getFightMoves() > 0;
}

void TargetsPanel::onMade()
{
    Clip::onMade();
    content = addChild($clip(isFight() ? "targets_content_pvp" : "targets_content"));
    score = Ref(&content->need<Clip>("score"));
    back = content->addChildAt(make<BackGlass>(HEIGHT, glassThickness, BackGlass::LEFT), 0);
    drawScore();
    drawTargets();
    updateMoves();
    updateScore();
    onStageResize();
}

void TargetsPanel::drawScore()
{
    score->need<ClipText>("moves_text").setShrinkingText($("moves"));
    if (const UserMap* userMap = controller->getUserMap(); userMap && userMap->getMode())
        score->need<Clip>("mode_icon").addChild(userMap->getMode()->getIcon());
    if (const UserOfferDiamonds* offer = controller->getUserOfferDiamonds();
        offer && !controller->getUserMonster() && !isFight())
        drawCounter(*offer);
    if (!isFight())
        ring = make<ScoreRing>(*score, *controller->getStats());
    if (BUILD_MOBILE && Game::getCheats())
        score->setOnClickCallback(Callback(this, [] { Game::getCheats()->mobileShow(); }));
}

void TargetsPanel::drawCounter(const UserOfferDiamonds& offer)
{
    counter = score->addChild(offer.getCounter());
    counter->moveTo(counterPlace);
    counter->setScale(counterScale);
    auto& text = counter->need<ClipText>("txt_count");
    text.setHeight(60);
    text.editFormat([](TextFormat& format) { format.size = 50; });
    updateDiamondsCount();
}

void TargetsPanel::drawTargets()
{
    items = content->addChild(make<Clip>());
    items->setScale(targetScale);
    for (const Ref<ObjectCount>& object : controller->getLevel()->getTargets().getNeedObjects())
        targets.push_back(items->addChildAt(make<TargetItem>(*object), 0));
}

void TargetsPanel::free()
{
    removeFromParent(true);
}

// Places

double TargetsPanel::layoutScale() const
{
    return isUpright() ? uprightScale : Game::getStage()->stageHeight() / HEIGHT;
}

Point TargetsPanel::place() const
{
    return isUpright() ? Point{0, Mobile::getUtils()->getSafeArea().top} : Point{panelX, 0};
}

void TargetsPanel::onStageResize()
{
    moveTo(place());
    content->setScale(layoutScale());
    back->setType(isUpright() ? BackGlass::TOP : BackGlass::LEFT);
    isUpright() ? placeRow() : placeColumn();
    for (size_t i = 0; i < targets.size(); ++i)
        targets[i]->moveTo(isUpright() ? Point{targetStep * i, 0} : Point{0, targetStep * i});
}

void TargetsPanel::placeColumn()
{
    const MobileUtils& device = *Mobile::getUtils();
    const bool hasNotch = device.isIPhoneXVariant();
    const double inset = hasNotch ? device.getSafeArea().left / layoutScale() - 15 : 0;
    const auto& [platePlace, scorePlace] = isFight() ? duel : ordinary;

    back->setY(0);
    back->setSize(HEIGHT, glassThickness + (hasNotch ? 250 / device.getContainerScale() : 0));
    score->moveTo({scorePlace.x + inset, scorePlace.y});
    DisplayObject& plate = content->need("targets_back");
    plate.moveTo({platePlace.x + inset, platePlace.y});
    plate.setWidth(plateWidth);
    plate.setHeight(platePerTarget * targets.size() + plateMargin);
    items->moveTo({plate.x() + plate.width() / 2, plate.y() + firstTarget});
}

// The targets stand in the middle of what the score leaves free.
void TargetsPanel::placeRow()
{
    const double scale = layoutScale(), width = Game::getStage()->stageWidth() / scale;
    const double above = glassEdge + place().y / scale;
    back->setY(-above);
    back->setSize(width, glassThickness + above);
    const Point scorePlace = (isFight() ? duel : ordinary).score;
    score->moveTo(scorePlace);
    DisplayObject& plate = content->need("targets_back");
    plate.setWidth(targetStep * targetScale * targets.size() + rowMargin);
    plate.setHeight(rowHeight);
    plate.moveTo(
        {(width + 2 * scorePlace.x - plate.width()) / 2, (glassThickness - glassEdge - rowHeight) / 2});
    items->moveTo({plate.x() + (rowMargin + targetStep * targetScale) / 2, plate.y() + firstTarget});
}

PanelMargins TargetsPanel::offset() const
{
    const Stage& stage = *Game::getStage();
    const double scale = layoutScale();
    const SafeArea inset = Mobile::getUtils()->getSafeArea();
    if (isUpright()) {
        const double height = MathExt::clampLine(1730, 300, 2310, 500)(stage.stageHeight() / scale);
        return {.top = nearest(height) * scale + 5 + inset.top};
    }
    const double width = MathExt::clampLine(1730, 300, 2310, 400)(stage.stageWidth() / scale);
    return {.left = nearest(width) * scale + 5 + inset.left};
}

// Numbers

void TargetsPanel::updateScore()
{
    if (ring)
        ring->update();
}

void TargetsPanel::updateMoves(int number, bool forced)
{
    const int left = controller->getStats()->getMovesLeft();
    score->need<ClipText>("moves").setShrinkingText(std::to_string(forced ? number : left));
    score->need("green_glass").setVisible(left > fewMoves);
    score->need("orange_glass").setVisible(left <= fewMoves && left > lastMoves);
    score->need("red_glass").setVisible(left <= lastMoves);
    if (controller->needShowHelper())
        showHelper();
}

TargetItem* TargetsPanel::findTarget(int type) const
{
    const auto found = std::ranges::find(
        targets, type, [](const Ref<TargetItem>& target) { return target->getNeedObject()->getId(); });
    return found == targets.end() ? nullptr : found->get();
}

void TargetsPanel::updateObjectCount(int type)
{
    if (TargetItem* target = findTarget(type))
        target->updateCount(controller->getStats()->getCollectedCountById(type));
    updateScore();
}

void TargetsPanel::updateDiamondsCount()
{
    if (counter)
        counter->need<ClipText>("txt_count")
            .setShrinkingText(std::to_string(controller->getStats()->getCollectedDiamonds()));
}

Point TargetsPanel::getCollectTargetPoint(const GameObject& object) const
{
    const TargetItem* target = findTarget(object.getType());
    return target ? target->getTargetPoint() : Point();
}

Point TargetsPanel::getTurnsTargetPoint() const
{
    return score->localToGlobal({});
}

// The hint at a boost

void TargetsPanel::showHelper()
{
    if (std::exchange(showedHelper, true))
        return;
    GameContainer* screen = controller->getContainer();
    Item* boost = controller->getLevel()->getSuggestedBoost();
    const BoostsPanel* boosts = screen ? screen->getBoostsPanel() : nullptr;
    Sprite* icon = boost && boosts ? boosts->getBoostIcon(*boost) : nullptr;
    if (!icon)
        return;
    Ref<Clip> helper = screen->addChild($clip("boost_helper"));
    helper->setScale(0.5);
    helper->setTouchable(false);
    if (Ref<ClipAnim> dragon = $anim("dragon2", {}, "animtion0", false)) {
        Ref<Clip> bubble = $clip("dragon_bubble");
        bubble->need<Clip>("icon").addChild(boost->getIcon());
        dragon->replaceBone("boost", bubble);
        helper->need<Clip>("anim").addChild(dragon);
    }
    Timeline visit;
    visit.append(tween(helper, 0.5).x(-350, 0));
    visit.append(tween(helper, 0.5).x(-350), 3);
    visit.onComplete(Callback(helper.get(), [gone = helper.get()] { gone->removeFromParent(true); }));
    visit.play();
    after(2.5, Callback(helper.get(), [this, icon = Weak(icon), helper = helper.get()] {
              if (icon.alive())
                  pointAt(*icon.get(), *helper);
          }));
}

void TargetsPanel::pointAt(Sprite& boostIcon, Clip& helper)
{
    Stage& stage = *Game::getStage();
    const Rectangle dragon = helper.getBounds(&stage);
    const Point from = dragon.center(), to = boostIcon.localToGlobal({});
    Ref<ClipAnim> star = $anim("super_boom_strike", {}, "idle");
    if (!star)
        return;
    Game::getSoundController()->playMagic();
    const ParticleTrail trail(stage, star, "particle_sboom", "hud_new/particles/super_boom.png", from);
    // The icon may be gone by then, and the level with it.
    auto arrive = [star = star.get(), trail, icon = Weak(&boostIcon)] {
        trail.end(0.5);
        tween(star, 0.5).scale(5).start();
        if (!icon.alive())
            return;
        if (Ref<ClipAnim> circle = $anim("circle_boost", {}, "idle"))
            icon->addChildAt(circle, 0);
        ButtonClipOver::onSomeTouch(*icon.get());
    };
    const Point bend = isUpright() ? Point{-100, -300} : Point{-300, 100};
    trail.fly(Bezye::through(from, to + bend, to), 2).then(Callback(star.get(), arrive));
}

}

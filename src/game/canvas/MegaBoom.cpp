#include "game/canvas/MegaBoom.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/GameFieldDestroy.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectBoomStar.h"
#include "game/logic/LogicOperationDestroy.h"
#include "global/logs/Log.h"
#include "gui/MapPreloader.h"
#include "gui/components/ParticleTrail.h"
#include "gui/components/SkipMegaBoomText.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Seconds
constexpr double NEXT_BOMB = 0.2;
constexpr double NEXT_STAR = 0.17;
constexpr double STAR_FLIGHT = 0.7;
constexpr double STAR_FADE = 1;
constexpr double FIRST_STAR_BOOM = 0.3;

}

MegaBoom::MegaBoom(GameFieldCanvas& canvas) : GameFieldAnimation(canvas) {}

MegaBoom::~MegaBoom() = default;

void MegaBoom::free()
{
    boomObjects.clear();
    destroyingAllBombsCallback = {};
    // It lies on the stage, over whatever comes after the level.
    if (skipMegaBoomText)
        skipMegaBoomText->removeFromParent(true);
}

bool MegaBoom::isSkipped() const
{
    return canvas.getController().getStats()->isMegaBoomSkipped();
}

TargetsPanel* MegaBoom::targetsPanel() const
{
    GameContainer* screen = canvas.getController().getContainer();
    return screen ? screen->getTargetsPanel() : nullptr;
}

void MegaBoom::init(Callback<> onSkip)
{
    log("[megaBoomInit]");
    GameFieldController& controller = canvas.getController();
    if (!controller.onMegaBoomStart())
        return;
    auto skip = [&controller, onSkip] {
        controller.getStats()->setMegaBoomSkip();
        onSkip();
    };
    if (!skipMegaBoomText && Game::getStage()) {
        skipMegaBoomText = make<SkipMegaBoomText>(Callback(&controller, skip));
        MapPreloader::addBelowQuestion(*skipMegaBoomText);
    }
    destroyAllBombs(Callback(&canvas, [this] { spawnStars(); }));
}

Combinations MegaBoom::allBombs() const
{
    Random::Use use(canvas.getRandom());
    return CombinationBuilder::getAllBombsCombination(*canvas.getMatrix());
}

void MegaBoom::destroyAllBombs(Callback<> onComplete)
{
    log("[destroyAllBombs]");
    isDestroyingAllBombs = true;
    if (isSkipped())
        return;
    const Combinations combinations = allBombs();
    if (combinations.empty())
        return onComplete();

    auto settle = [this, onComplete] {
        if (!isSkipped())
            canvas.moveAndAddNewObjects(onComplete);
    };
    const Callback<> then = afterAll(combinations.size(), Callback(&canvas, settle));
    double delay = 0;
    for (const Ref<Combination>& combination : combinations) {
        Ref<LogicOperationDestroy> wave = LogicOperationDestroy::ofMegaBoom(canvas, {combination});
        canvas.run(*wave);
        auto show = [this, wave, then] { make<GameFieldDestroy>(canvas)->run(*wave, then); };
        after(delay, Callback(&canvas, show));
        delay += NEXT_BOMB;
    }
}

void MegaBoom::onBoardAtRest()
{
    if (isSkipped())
        return;
    if (isDestroyingAllBombs)
        destroyAllBombs(destroyingAllBombsCallback);
    else
        starBoom();
}

void MegaBoom::spawnStars()
{
    log("[spawnMegaBoomStars]");
    GameFieldController& controller = canvas.getController();
    isDestroyingAllBombs = false;
    const int moves = controller.getStats()->getMovesLeft();
    GameObjects pieces;
    {
        Random::Use use(canvas.getRandom());
        pieces = canvas.getRandomObjectsToGenerate(-1, moves);
    }
    if (pieces.empty())
        return controller.onWinCollectComplete();

    TargetsPanel* panel = targetsPanel();
    const Point from = panel ? panel->getTurnsTargetPoint() : Point();
    Clip* content = panel ? panel->getContent() : nullptr;
    if (auto* counter = content ? content->find<DisplayObjectContainer>("score") : nullptr)
        if ((counterLight = $anim("super_boom_top", {}, "idle")))
            counter->addChild(counterLight);

    for (int i = 0; i < static_cast<int>(pieces.size()); ++i) {
        const bool isLast = i + 1 == static_cast<int>(pieces.size());
        auto spawn = [=, this, piece = pieces[static_cast<size_t>(i)]] {
            if (!isSkipped())
                spawnStar(piece, from, moves - i - 1, isLast);
        };
        after(NEXT_STAR * i, Callback(&canvas, spawn));
    }
}

void MegaBoom::spawnStar(Ref<GameObject> piece, Point from, int movesLeft, bool isLast)
{
    if (TargetsPanel* panel = targetsPanel())
        panel->updateMoves(movesLeft, true);
    Ref<GameObjectBoomStar> star = make<GameObjectBoomStar>(static_cast<GameColorObject&>(*piece).getColor());
    star->setPosition(piece->getPosition());
    star->moveTo({piece->x(), piece->y()});
    canvas.getMatrix()->getCellOnPosition(piece->getPosition())->setObject(star);
    boomObjects.push_back(star);

    GameContainer* screen = canvas.getController().getContainer();
    DisplayObjectContainer& sky = screen ? static_cast<DisplayObjectContainer&>(*screen) : canvas;
    ParticleTrail strike(sky, $anim("super_boom_strike"), "particle_sboom",
                         "hud_new/particles/super_boom.png", from);
    Game::getSoundController()->playMagic();

    auto land = [=, this] {
        strike.end(STAR_FADE);
        onStarArrived(*star, *piece);
        if (isLast)
            after(FIRST_STAR_BOOM, Callback(&canvas, [this] { starBoom(); }));
    };
    auto onWay = [=, sky = Ref(&sky)](double part) {
        // It moves when the phone is turned.
        const Point to = sky->globalToLocal(piece->localToGlobal({}));
        strike.moveTo(from + (to - from) * part);
    };
    tween(STAR_FLIGHT)
        .ease(linear)
        .onUpdate(Callback(&canvas, onWay))
        .onComplete(Callback(&canvas, land))
        .start();
}

void MegaBoom::onStarArrived(GameObjectBoomStar& star, GameObject& piece)
{
    star.redraw();
    canvas.getObjectsContent().addChildAt(star, 0);
    piece.free();
    GameCell& cell = *canvas.getMatrix()->getCellOnPosition(star.getPosition());
    if (Ref<GameTopObject> cover{cell.getTopObject()}) {
        cover->free();
        cell.setTopObject(nullptr);
    }
}

void MegaBoom::starBoom()
{
    log("[starBoom]");
    if (counterLight)
        counterLight->removeFromParent(true);
    counterLight = nullptr;
    if (isSkipped())
        return;
    isDestroyingAllBombs = false;
    std::ranges::stable_sort(
        boomObjects, {}, [](const Ref<GameObjectBoomStar>& star) { return star->getPosition()->getGameY(); });
    if (!allBombs().empty())
        return destroyAllBombs(Callback(&canvas, [this] { starBoom(); }));

    while (!boomObjects.empty()) {
        Ref<GameObjectBoomStar> star = std::move(boomObjects.front());
        boomObjects.erase(boomObjects.begin());
        // An earlier blast may have taken it.
        if (canvas.getMatrix()->getObjectOnPosition(star->getPosition()) == star.get())
            return explode(*star);
    }
    canvas.getController().delayFinish(true);
}

void MegaBoom::explode(GameObjectBoomStar& star)
{
    const GameObjects pieces = star.getBoomDestroyObjects(*canvas.getMatrix());
    Ref<LogicOperationDestroy> wave = LogicOperationDestroy::ofMegaBoom(
        canvas, {make<Combination>(pieces, Ref<GameObject>(&star), CombinationType::BOMB_9)});
    canvas.run(*wave);
    auto settle = [this] {
        if (!isSkipped())
            canvas.moveAndAddNewObjects();
    };
    auto show = [this, wave, settle] {
        make<GameFieldDestroy>(canvas)->run(*wave, Callback(&canvas, settle));
    };
    after(0, Callback(&canvas, show));
}

}

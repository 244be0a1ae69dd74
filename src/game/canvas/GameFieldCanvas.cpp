/*
 * Builds the board model, its layers and the steps of the turn, draws the first state, and takes
 * it all down in free. The state lives in `parts`, which exists from construction but is mostly
 * filled in onMade, so accessors that dereference its members need onMade to have run. Touch input
 * hangs on one counter of holds, which the controller's lock shares with the tokens from hold.
 * News of destroyed pieces is passed on to the steps that deal with it later in the turn.
 */
#include "game/canvas/GameFieldCanvas.h"

#include "game/GameFieldController.h"
#include "game/canvas/BoardPlaces.h"
#include "game/canvas/GameFieldBoomAnimation.h"
#include "game/canvas/GameFieldCanvasParts.h"
#include "game/gameObjects/GameCellDropDownCollector.h"
#include "game/gameObjects/GameFindObject.h"
#include "global/GameTimer.h"
#include "otherutils/EventController.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

GameFieldCanvas::GameFieldCanvas(GameFieldController& controller)
    : controller(controller), parts(std::make_unique<Parts>())
{
}

// Defined here because the unique_ptr needs the complete type Parts to delete it, and the header
// only declares that type.
GameFieldCanvas::~GameFieldCanvas() = default;

void GameFieldCanvas::onMade()
{
    Sprite::onMade();
    Level& level = *controller.getLevel();
    // The matrix comes first: the object factory takes a pointer to it, and generate then needs
    // that factory.
    parts->matrix = make<GameFieldMatrix>(*this, level.getWidth(), level.getHeight());
    parts->objectFactory = std::make_unique<GameObjectFactory>(level, parts->matrix.get());
    parts->steps = std::make_unique<TurnSteps>(*this);
    parts->megaBoom = std::make_unique<MegaBoom>(*this);
    {
        // The board's own chance is current just for this block, so the pieces of the first board
        // are drawn from it.
        Random::Use use(parts->random);
        parts->matrix->generate(*parts->objectFactory);
    }

    // The order of adding is the order of drawing: cells at the bottom, then pieces, then top
    // objects, and effects over everything.
    parts->cellSprite = addChild(make<CellSpriteContainer>(*parts->matrix));
    parts->objectsContent = addChild(make<ObjectsSpriteContainer>());
    parts->topSpriteContainer = addChild(make<TopSpriteContainer>(*parts->matrix));
    parts->effectsContent = addChild(make<EffectsContent>(*this));
    parts->objectsContent->moveTo(HALF_CELL);
    parts->effectsContent->moveTo(HALF_CELL);
    // Only the cell layer is left out, so the layers above it do not catch the touches meant for
    // the cells.
    for (DisplayObject* layer : std::initializer_list<DisplayObject*>{
             parts->objectsContent.get(), parts->topSpriteContainer.get(), parts->effectsContent.get()})
        layer->setTouchable(false);

    parts->cellMouseController = make<CellMouseController>(*this);
    // Reads the generated matrix and fills the layers, so both must be there by now.
    draw();
    if (Timer* timer = GameTimer::getTimer())
        EventController::addEventListener(timer, Timer::TIMER, Callback(this, &GameFieldCanvas::onGameTimer));
}

void GameFieldCanvas::draw()
{
    for (const Ref<GameCell>& cell : parts->matrix->getCells()) {
        if (cell->isInvisible())
            continue;
        // A piece that covers several cells is drawn from its own one.
        if (GameObject* piece = cell->getObject(); piece && piece->getPosition() == cell->getPosition())
            parts->objectsContent->addObject(*cell, *piece);
        if (cell->getTopObject())
            parts->objectsContent->addTopObject(*cell, *cell->getTopObject());
        if (cell->isDropDownCollector()) {
            // This object is made for display here, unlike the others, which the cell itself
            // holds; it has to draw itself before it is added.
            Ref<GameCellDropDownCollector> collector = make<GameCellDropDownCollector>();
            collector->redraw();
            parts->cellSprite->addCellObject(*cell, *collector);
        }
        if (cell->getFindObject())
            parts->cellSprite->addFindObject(*cell, *cell->getFindObject());
        if (cell->getCellObject())
            parts->cellSprite->addCellObject(*cell, *cell->getCellObject());
    }
}

void GameFieldCanvas::free()
{
    // A missing matrix marks a board that was freed already or never made, so a second call does
    // nothing.
    if (!parts->matrix)
        return;
    parts->cellSprite->free();
    parts->matrix->free();
    parts->matrix = nullptr;
    parts->cellMouseController->free();
    parts->movingTimeLineAll.stop();
    parts->megaBoom->free();
    // Whatever is still to come of tweens and timers ends with the display.
    removeFromParent();
    dispose();
}

GameFieldMatrix* GameFieldCanvas::getMatrix() const
{
    return parts->matrix.get();
}

GameObjectFactory& GameFieldCanvas::getObjectsFactory() const
{
    return *parts->objectFactory;
}

CellSpriteContainer& GameFieldCanvas::getCellSprite() const
{
    return *parts->cellSprite;
}

ObjectsSpriteContainer& GameFieldCanvas::getObjectsContent() const
{
    return *parts->objectsContent;
}

EffectsContent& GameFieldCanvas::getEffectsContent() const
{
    return *parts->effectsContent;
}

CellMouseController& GameFieldCanvas::getMouseController() const
{
    return *parts->cellMouseController;
}

Random& GameFieldCanvas::getRandom()
{
    return parts->random;
}

void GameFieldCanvas::lock()
{
    // However often the controller locks, it has one hold, and a single unlock gives that back.
    // The board stays locked while others hold it.
    if (!parts->controllerHold.isHeld())
        parts->controllerHold = hold();
}

void GameFieldCanvas::unlock()
{
    parts->controllerHold.release();
    // The game time starts again even when another hold keeps the board locked.
    parts->gameTime = 0;
}

bool GameFieldCanvas::isLocked() const
{
    return parts->holds > 0;
}

BoardHold GameFieldCanvas::hold()
{
    return BoardHold(*this);
}

void GameFieldCanvas::addHold()
{
    // Only the first hold switches input off. With two holders the count goes 0, 1, 2 and back to
    // 1, 0, and input returns at the last step alone.
    if (parts->holds++ > 0)
        return;
    setTouchable(false);
    parts->cellMouseController->removeListeners();
}

void GameFieldCanvas::removeHold()
{
    if (--parts->holds > 0)
        return;
    setTouchable(true);
    parts->cellMouseController->addListeners();
    // The time spent under holds does not count, so the game time begins anew with the player's
    // next chance to touch.
    parts->gameTime = 0;
}

bool GameFieldCanvas::getWasUserMove() const
{
    return parts->wasUserMove;
}

GameObjects& GameFieldCanvas::getBucketObjects()
{
    return parts->bucketObjects;
}

int GameFieldCanvas::destroyedComboCount() const
{
    return parts->destroyedComboCount;
}

void GameFieldCanvas::setDestroyedComboCount(int value)
{
    parts->destroyedComboCount = value;
}

LogicOperationUpdateChainGenerators& GameFieldCanvas::getLogicUpdateChainGenerator() const
{
    return *parts->steps->chainGenerators;
}

void GameFieldCanvas::onMilkDestroy()
{
    parts->steps->milk->setUpdated();
}

void GameFieldCanvas::onCageDestroy()
{
    parts->steps->cageGenerators->setUpdated();
    parts->steps->cageGenerators->resetTurnFinished();
}

void GameFieldCanvas::onRemoveChain(GameObject& chain)
{
    parts->steps->chainGenerators->onRemoveChain(chain);
}

void GameFieldCanvas::onBoom(const Position& epicenter, double delay)
{
    // The capture copies the epicentre, so the caller's position may be gone when the delay ends.
    // The pieces that are on the board at that moment get the push.
    after(delay, Callback(this, [=, this] { GameFieldBoomAnimation(*this).boom(epicenter); }));
}

void GameFieldCanvas::megaBoomInit(Callback<> onComplete)
{
    parts->megaBoom->init(std::move(onComplete));
}

SkipMegaBoomText* GameFieldCanvas::getSkipMegaBoomText() const
{
    return parts->megaBoom->getSkipText();
}

}

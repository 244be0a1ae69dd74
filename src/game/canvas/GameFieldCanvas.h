#pragma once

#include "game/canvas/BoardHold.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectDestroyInfo.h"
#include "game/logic/info/ObjectsAddedInfo.h"
#include "game/logic/info/ObjectsMovedInfo.h"
#include "platform/base/Random.h"
#include "platform/tween/Timeline.h"

namespace quenbrook {

class CellMouseController;
class CellSpriteContainer;
class EffectsContent;
class GameFieldController;
class GameObjectFactory;
class Item;
class LogicOperationUpdateChainGenerators;
class LogicRandomShake;
class ObjectsSpriteContainer;
class SkipMegaBoomText;
class TopSpriteContainer;

// What moves the pieces, which decides how fast and how they go.
enum class MoveKind { Fall, Belt, Spinner, PieceSwapper, BoostSwapper };

// Display root of the board and driver of every turn of one level. A turn is a chain: a step of the logic
// changes the model at once and leaves records, an animation replays them, and its end calls the next step.
// Steps and animations reach the board, its layers and the level controller through this object.
class GameFieldCanvas : public Sprite, public IFinalizable {
public:
    explicit GameFieldCanvas(GameFieldController& controller);
    ~GameFieldCanvas() override;
    void free() override;

    // The board and what belongs to it. The matrix is none once the board was freed.
    GameFieldMatrix* getMatrix() const;
    GameFieldController& getController() const { return controller; }
    GameObjectFactory& getObjectsFactory() const;
    CellSpriteContainer& getCellSprite() const;
    ObjectsSpriteContainer& getObjectsContent() const;
    EffectsContent& getEffectsContent() const;
    CellMouseController& getMouseController() const;
    // The board's own chance: it is made current while rules are computed.
    Random& getRandom();

    // The turn
    void start();
    void userMove(const GameObjects& swaped);
    void destroyObjects(const GameObjects* swaped = nullptr, Item* boost = nullptr,
                        const Combinations* combinations = nullptr);
    // Falls and refills until nothing moves; then the mechanics of the turn and its end.
    void moveAndAddNewObjects(Callback<> onComplete = {});
    Ref<LogicRandomShake> randomShakeMatrix(bool forced, bool applyMove = true);
    void updateBoxes();
    void onTurnFinish(bool badMove = false);
    // Marks the mechanics as done for this turn.
    void setUpdated();
    // Computes a step with the board's own chance.
    LogicOperationResult run(ILogicOperation& step);

    // The level controller's own hold; others take tokens. Touches come through while nobody holds the board.
    void lock();
    void unlock();
    bool isLocked() const;
    [[nodiscard]] BoardHold hold();

    // The player has tried a swap in this level.
    bool getWasUserMove() const;
    // Buckets that the present move filled already.
    GameObjects& getBucketObjects();
    int destroyedComboCount() const;
    void setDestroyedComboCount(int value);

    // How destroyed pieces reach the mechanics of the turn
    LogicOperationUpdateChainGenerators& getLogicUpdateChainGenerator() const;
    void onMilkDestroy();
    void onCageDestroy();
    void onRemoveChain(GameObject& chain);
    // Pushes the pieces around a blast.
    void onBoom(const Position& epicenter, double delay = 0);

    // Scores and what flies to the targets panel
    ObjectDestroyInfo getObjectDestroyInfo(GameObject& object, Combination& combination,
                                           const GameObjects& swaped = {});
    void incDestroyKoef();
    bool isObjectNeeded(const ObjectDestroyInfo& info) const;
    // Pieces in flight by type; an entry is there only while something flies.
    std::map<int, int>& getCollectingCount();
    int getCollectingCountById(int id) const;
    GameObjects getRandomObjectsToGenerate(int color, int count,
                                           const GameObjects* excludeGenerated = nullptr,
                                           bool topAvailable = true);

    // Falls, refills and other moves on screen
    void applyAddNewObjects(const ObjectsMovedInfo& moved, const ObjectsAddedInfo& added);
    void applyMoveObjects(const ObjectsMovedInfo* moved, const ObjectsAddedInfo* added, Callback<> onComplete,
                          MoveKind kind = MoveKind::Fall);
    // Seconds.
    static double getMoveTime(const Position& from, const Position& to);

    // Boosts. False when there was nothing to act on.
    bool boostUse(Item& boost, const GameObjects& pieces, const Combinations& combinations);
    void generateColorRemoveObject(int count);
    void generateBomb9Object(int count);
    void applyStartBoostMoves(Item& item, Callback<> onComplete, int count = 1);
    void onTimerBoombsBoostUse(Item& item);

    // The bonus blast after a win
    void megaBoomInit(Callback<> onComplete = {});
    SkipMegaBoomText* getSkipMegaBoomText() const;

protected:
    void onMade() override;

private:
    friend class BoardHold;
    struct Parts;

    void draw();
    void addHold();
    void removeHold();

    bool settle();
    bool hasCombination();
    bool hasMove();
    void showShake(LogicRandomShake& shake);
    bool countDownTimerBombs();

    void beginBoost();
    bool useSwapper(const GameObjects& pieces);
    bool useShuffle();
    bool useExtraBombMoves();
    bool useDestroyAllBombs(Item& boost);
    Ref<GameObject> takeRandomChip(const std::string& effect);
    void placeSpecial(Ref<GameObject> special, const Position& position);

    void onGameTimer();
    void showHint();

    GameFieldController& controller;
    std::unique_ptr<Parts> parts;
};

}

#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectChanges.h"
#include "game/logic/info/ObjectDestroyInfo.h"
#include "game/logic/info/ObjectsAddedInfo.h"
#include "staticData/items/Item.h"

namespace quenbrook {

class LevelObject;

// One destruction wave: what is hit leaves the board or reacts by the rule of its kind. It is made for one
// wave, runs once, and is then the record from which the animation replays it.
class LogicOperationDestroy : public LogicOperation {
public:
    // Searches the board. After a swap it gets the pair.
    explicit LogicOperationDestroy(GameFieldCanvas& gameField, GameObjects swaped = {});
    // These hit what they are given.
    static Ref<LogicOperationDestroy> ofBoost(GameFieldCanvas& gameField, Item& boost,
                                              Combinations combinations);
    static Ref<LogicOperationDestroy> ofMegaBoom(GameFieldCanvas& gameField, Combinations combinations);

    LogicOperationResult run() override;

    const Combinations& getCombinations() const { return combinations; }
    const DestroyInfos& getDestroyed() const { return destroyed; }
    const ObjectsAddedInfo& getAddedObjects() const { return added; }
    const std::vector<ObjectChangeState>& getChanged() const { return changed; }
    const std::vector<ObjectChangeColor>& getChangedColors() const { return changedColors; }
    bool isDestroyedDropDown() const { return destroyedDropDown; }
    // None outside boosts.
    const Item* getBoost() const { return boost.get(); }

private:
    // The wave, in this order
    void checkPotions();
    void destroyCombinations();
    void checkBoxes();
    void checkFindObjects();
    void activateNear();
    void createSpecials();

    void destroyMember(const Ref<GameObject>& member, Combination& combination);
    void changeToBombs(Combination& combination);
    void hitByBoost(GameObject& piece, Combination& combination);
    void destroyPiece(GameCell& cell, Combination& combination);
    void activate(GameObject& piece);
    void activateColors(GameObject& piece);
    Ref<GameObject> newSpecial(int combinationType, const GameObject& main) const;

    // By kind
    void onDestroyObject(GameObject& piece, Combination* combination);
    Ref<GameObject> replacementOf(GameObject& piece);
    void onDestroyObjectOnCell(GameCell& cell, const GameObject& piece, Combination& combination);
    bool removeTopObject(GameCell& cell);
    void turnSunMoon(GameObject& piece, Combination* combination);
    void colorWith(GameObject& coloring, Combination* combination);
    void takeFromPlate(GameObject& plate);
    void giveStone(GameObject& generator);
    void chargeGenerator(GameObject& generator, Combination* combination);
    void fillBucket(GameObject& bucket, Combination* combination);
    void crackAround(GameObject& breaker);
    void spreadStones(GameCell& cell, GameObject& generator);
    int getColorForCookie(const GameObject& cookie);
    int getColorOfCombination(const GameObject& target, const Combination& combination);

    // Records
    void record(GameObject& piece, Combination& combination);
    // A piece that is hit or given by itself.
    Combination& recordAlone(GameObject& piece);
    void changeState(GameObject& piece, int state, Combination* combination);
    void showReleased(GameObject& piece, const GameObject& source);
    void throwPiece(const GameObject& target, LevelObject& kind, GameObject& creator);
    bool isDestroyed(const GameObject& piece) const;
    GameCell& cellOf(const GameObject& piece) const;

    GameObjects swaped;
    bool destroyedDropDown = false;
    Ref<Item> boost;
    bool isSearching = true;
    // The last colour that a cookie took.
    int lastType = 0;
    // It grows while the wave runs.
    Combinations combinations;
    DestroyInfos destroyed;
    ObjectsAddedInfo added;
    std::vector<ObjectChangeState> changed;
    std::vector<ObjectChangeColor> changedColors;
    // Colours of the matches, in the order met.
    std::vector<int> colors;
    // Pieces and cells that generators have touched already.
    GameObjects excludeGenerated;
    std::vector<GameCell*> excludeCell;
};

}

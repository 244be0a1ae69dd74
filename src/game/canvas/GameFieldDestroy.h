#pragma once

#include "game/canvas/BlastEffects.h"
#include "game/canvas/GameFieldAnimation.h"
#include "game/logic/info/ObjectChanges.h"
#include "game/logic/info/ObjectDestroyInfo.h"
#include "game/logic/info/ObjectsAddedInfo.h"
#include "platform/tween/Timeline.h"

#include <set>

namespace quenbrook {

class Item;
class LogicOperationDestroy;

// Shows one destruction wave: pieces burst where they stand or fly to the targets panel, others take new
// states and colours, new ones come in. The turn goes on before the flying ones have arrived.
class GameFieldDestroy : public Counted, private GameFieldAnimation {
public:
    // Called when no piece of the board flies any more.
    explicit GameFieldDestroy(GameFieldCanvas& canvas, Callback<> onCompleteCollecting = {});

    void run(const LogicOperationDestroy& wave, Callback<> onComplete = {});

private:
    static constexpr int MAX_BOOM_COUNT = 20;

    void changeState(const ObjectChangeState& change, const Item* boost);
    void sendColor(Timeline& wave, const ObjectChangeColor& change);

    // New pieces
    void addPiece(Timeline& wave, const ObjectAddedInfo& info);
    void throwPiece(Timeline& wave, const ObjectAddedInfo& info);
    void showPiece(GameObject& piece);

    // Destroyed ones
    void destroy(Timeline& wave, const ObjectDestroyInfo& info, const Item* boost);
    void playKindEffect(const GameObject& piece);
    void destroyByScaling(Timeline* waited, const ObjectDestroyInfo& info, double delay, double scale);
    void onDestroyObject(const ObjectDestroyInfo& info);
    void playCommonBoom(const GameColorObject& piece);

    // To the targets panel
    void flyToTargets(Timeline* waited, const ObjectDestroyInfo& info, double delay);
    void fly(const ObjectDestroyInfo& info, Point from);
    void onLanded(GameObject& piece);

    BlastEffects blasts;
    Callback<> onCompleteCollecting;
    int commmonBoomCount = 0;
    // Where the wave itself puts pieces: a burst would hide them.
    std::vector<Position> refilled;
    // Pieces of this wave that are counted as being on their way.
    std::set<GameObject*> flying;
};

}

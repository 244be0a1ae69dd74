#pragma once

#include "game/canvas/CellMouseController.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/MegaBoom.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/canvas/TopSpriteContainer.h"
#include "game/canvas/TurnSteps.h"
#include "game/gameObjects/GameObjectFactory.h"

namespace quenbrook {

struct GameFieldCanvas::Parts {
    Random random = Random::general().stream("board");

    Ref<GameFieldMatrix> matrix;
    std::unique_ptr<GameObjectFactory> objectFactory;

    // The layers from the bottom up, and what touches do on the lowest one.
    Ref<CellSpriteContainer> cellSprite;
    Ref<ObjectsSpriteContainer> objectsContent;
    Ref<TopSpriteContainer> topSpriteContainer;
    Ref<EffectsContent> effectsContent;
    Ref<CellMouseController> cellMouseController;

    std::unique_ptr<TurnSteps> steps;
    std::unique_ptr<MegaBoom> megaBoom;
    TweenHandle movingTimeLineAll;

    // Who keeps touches off: the level controller, a shuffle while it is shown, and the turn that follows it.
    int holds = 0;
    BoardHold controllerHold;
    BoardHold shakeHold;
    BoardHold shakenTurnHold;

    // Of the present move
    bool wasUserMove = false;
    GameObjects bucketObjects;
    int destroyedComboCount = 0;
    int destroyKoef = 1;

    std::map<int, int> collectingCount;
    // Seconds since the board was opened to touches.
    int gameTime = 0;
};

}

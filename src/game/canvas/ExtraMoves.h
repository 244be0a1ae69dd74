#pragma once

#include "game/canvas/GameFieldAnimation.h"
#include "gui/components/ParticleTrail.h"
#include "staticData/items/Item.h"

namespace quenbrook {

// Extra moves that the player got already: a banner, a flight to the moves counter, and there they are
// counted on one by one.
class ExtraMoves : public Counted, private GameFieldAnimation {
public:
    ExtraMoves(GameFieldCanvas& canvas, Item& item, Callback<> onComplete)
        : GameFieldAnimation(canvas), item(&item), onComplete(std::move(onComplete))
    {
    }

    // Several items of one moment stand side by side, by their index.
    void start(int index);

private:
    void fly(ParticleTrail trail, Point from);
    void countUp();

    Ref<Item> item;
    Callback<> onComplete;
    int counted = 0;
};

}

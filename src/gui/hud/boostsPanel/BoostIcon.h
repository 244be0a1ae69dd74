#pragma once

#include "gui/components/commonButton/ButtonClipOver.h"

namespace quenbrook {

class GameFieldController;
class Item;

// A boost beside the board: it begins to be used, or is sold where none is left.
class BoostIcon : public ButtonClipOver {
public:
    BoostIcon(Item& item, GameFieldController& controller);

    Item* getItem() const { return item.get(); }
    // The count again.
    void draw();

protected:
    ~BoostIcon() override;

    void onMade() override;

private:
    void onTap();

    Ref<Item> item;
    Weak<GameFieldController> controller;
    Ref<Clip> content;
};

}

#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class Item;

class BoostsPanel : public Sprite {
public:
    // The icon of a boost, or none when the panel doesn't offer it.
    Sprite* getBoostIcon(const Item& item) const;
};

}

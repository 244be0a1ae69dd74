#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"
#include "platform/base/Geometry.h"

#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

class Clip;
class Item;
class UserBuff;

// Charms: items that give an advantage for a time.
class BuffsController : public Disposable {
public:
    // Those at work that the HUD shows, in its order.
    static std::vector<UserBuff*> getActiveBuffs();
    // Those of a type of items, to be used.
    void showWindow(const std::string& type = {});
    // Uses a piece, or buys one for that. Asks first where one of its kind is at work already. The callback
    // runs when it was done.
    static void onBuffBuy(Item& item, Callback<> callback);

    // The item's icon flies from the card's `icon`, or from the middle of the screen, to the energy in the
    // HUD or another place on the stage. Energy arrives with a flash.
    static void animate(Item& item, const Clip* card, bool isEnergy = false,
                        std::optional<Point> target = {});
};

}

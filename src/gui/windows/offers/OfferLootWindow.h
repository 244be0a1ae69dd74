#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class ClipAnim;
class FindItemsContainer;
class LootChest;

// Base of the windows where chests are opened by a touch. What was inside lands in a strip below.
class OfferLootWindow : public CommonWindow {
protected:
    OfferLootWindow(const char* symbol, std::string title);
    ~OfferLootWindow() override;

    void onMade() override;
    void onHide() override;
    Placement showContentParams() const override;

    // The server is being asked. Counters of the screen rise when the window has gone.
    static Ref<ClipAnim> waitForPrize(Clip& chestHolder);
    // Locks touches until the lid is off.
    void open(LootChest& chest, const ItemCounts& won, Callback<> onOpened = {});
    static void shrinkAway(Ref<Clip> clip, double seconds);

private:
    void addReceiveButton();

    std::string titleText;
    Ref<DisplayObject> board = part("viemka");
    Ref<ClipText> received = part<ClipText>("desc");
    Ref<Clip> bottom = part<Clip>("bottom");
    Ref<Clip> stripHolder = part<Clip>("bottom.prize");
    Ref<FindItemsContainer> strip;
    // What landed there, and what is on its way.
    size_t found = 0;
};

}

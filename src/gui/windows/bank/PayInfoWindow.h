#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class ClipAnim;
class Value;

// Shows what a purchase, or an advert, brought.
class PayInfoWindow : public CommonWindow {
public:
    // Calls back when it closes, and at once for what needs no window.
    static void of(const Value& reply, bool byAd = false, Callback<> onClose = {});
    // What an advert added to a prize.
    static void ofDoubleReward(const ItemCounts& rewards, Callback<> onClose = {});

    struct Gain {
        std::string title;
        ItemCounts items;
        // A heap of this currency lies in a chest.
        const Item* currency = nullptr;
        bool byAd = false;
    };
    explicit PayInfoWindow(Gain gain);
    ~PayInfoWindow() override;

protected:
    void onMade() override;
    void onShow() override;

private:
    void drawSeveral();
    void drawOne(const ItemCount& gained);
    void addCard(const ItemCount& gained, Point place);
    void addIcon(const ItemCount& gained, Point place);
    void drawCharacter();
    Ref<ClipAnim> addAnim(const char* place, const std::string& name, double scale);

    Gain gain;
    Ref<Clip> holder = part<Clip>("chest");
    Ref<ClipAnim> chestAnim;
};

}

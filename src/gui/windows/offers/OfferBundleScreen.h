#pragma once

#include "gui/windows/offers/OfferScreen.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

// A bundle in a chest, which opens and lets its things fly out.
class OfferBundleScreen : public OfferPackScreen {
protected:
    struct Look {
        const char* symbol;
        Ribbon ribbon;
        // Of the character from a quarter of the screen.
        double persShift;
        // Seconds before the chest.
        double chestDelay;
    };

    OfferBundleScreen(UserOffer& offer, UserBankItem& pack, std::string character, const Look& look,
                      OfferBuy buy);
    ~OfferBundleScreen() override;

    void onMade() override;
    void onStageResize() override;
    void showParts() override;

private:
    void drawGems();
    void drawItems();

    void openChest();
    void showItems();
    void flyOut(Clip& slot, double delay);

    Look look;
    std::string character;

    Ref<Clip> chestHolder = part<Clip>("chest");
    Ref<Clip> container = part<Clip>("items_container");
    Ref<ClipText> gems = part<ClipText>("items_container.count");
    Ref<DisplayObject> gemsIcon = part("items_container.money_icon");
    Ref<ClipAnim> chest;
    // In the order in which they fill.
    std::vector<Ref<Clip>> slots;
};

}

/*
 * Declares the energy window, which is both a host for its carousel cards and a shaded window with
 * side buttons. The cards call back into it through pick and isMoving. The tab numbers tie the
 * rest together, since they index the tab clips and decide what is visible.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"

namespace quenbrook {

class Carousel;
class Item;

// Energy to use or buy, and what makes it come back faster.
class EnergyAddWindow : public ShadeWindow {
public:
    // The item, its card, and whether it was paid with an advert.
    using OnPick = Callback<Item&, Clip&, bool>;

    static Ref<EnergyAddWindow> of(std::vector<Ref<Item>> items, OnPick callback);

    EnergyAddWindow(std::vector<Ref<Item>> items, OnPick callback);

    // For the cards
    void pick(Item& item, Clip& card, bool byAd = false) { callback(item, card, byAd); }
    // Cards ignore clicks while this is true.
    bool isMoving() const;

protected:
    ~EnergyAddWindow() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onNaviLeft() override;
    void onNaviRight() override;

private:
    // ENERGY is 0 and RECOVERY 1, matching the order of the clips in tabs. NONE must not be used
    // as an index.
    enum Tab { NONE = -1, ENERGY, RECOVERY };

    void drawTabs();
    void selectTab(int tab);
    void layOut();
    void drawList();
    void centerList();
    int firstPage() const;
    void updateArrows();
    void drawRecoveryItems();
    void drawRecoveryItem(Item& item);
    void centerRecoveryItems();
    void onRecoveryPick(Item& item, Clip& card);

    // The order is that of the carousel's pages, on which firstPage relies.
    std::vector<Ref<Item>> items;
    OnPick callback;
    // Starts as NONE so that the first selectTab is not taken for a repeat and skipped.
    int currentTab = NONE;
    Ref<Carousel> carousel;
    // Empty when no recovery item is owned or for sale.
    std::vector<Ref<Clip>> recoveryCards;

    Ref<DisplayObject> topLine = part("top_line");
    std::vector<Ref<Clip>> tabs = {part<Clip>("tab_0"), part<Clip>("tab_1")};
    Ref<ClipText> description = part<ClipText>("txt_desc");
};

}

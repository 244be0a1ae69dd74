#pragma once

#include "gui/windows/offers/OfferWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class UserGameOffer;

// The way to a special place: what is still needed for it, and what for once it is open.
class GameOfferWindow : public OfferWindow {
public:
    static constexpr int MAX_NEED_ITEMS = 6;

    static void of(UserGameOffer& offer, bool inQueue = false);

    explicit GameOfferWindow(UserGameOffer& offer);
    ~GameOfferWindow() override;

protected:
    void onMade() override;
    bool isTimeInWords() const override { return true; }

private:
    void drawTexts();
    void drawNeedItems();
    void drawAfterOpenItems();
    void drawItem(Clip& slot, const ItemCount& needed);
    void drawMapButton();
    void drawPrize();
    void drawQuestButton();
    void toCollectionOf(const Item& item);

    Ref<UserGameOffer> gameOffer;
};

}

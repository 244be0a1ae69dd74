#pragma once

#include "gui/components/ShadeWindow.h"

namespace quenbrook {

class BoostPackCard;
class ClipLoader;
class Item;
class ShopItem;

// Sells a boost that the player has run out of, in up to three packs.
class BoostAddWindowOffer2 : public ShadeWindow {
public:
    // None while one is open. It shows itself once its picture is there.
    static Ref<BoostAddWindowOffer2> of(Item& item, Callback<> onBuy, Callback<> onClose = {});

    BoostAddWindowOffer2(Item& item, Callback<> onBuy);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~BoostAddWindowOffer2() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;

private:
    Ref<ClipLoader> drawDragon();
    void drawItems();
    void drawCard(Clip& card, ShopItem& offer);
    void updateBalance();
    void onTopShown();
    void buy(ShopItem& offer);

    Ref<Item> item;
    Callback<> onBuy;

    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> description = part("txt_desc");
    Ref<DisplayObject> topBack = part("top_back");
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> counter = part<Clip>("counter");
    Ref<Clip> pers = part<Clip>("pers_icon");
    Ref<Clip> itemRow = part<Clip>("items");
    std::vector<Ref<BoostPackCard>> cards;
};

}

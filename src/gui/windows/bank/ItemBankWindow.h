#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Item;
class ShopItem;
class Value;

// Sells an item in three packs.
class ItemBankWindow : public CommonWindow {
protected:
    // How the layout calls its parts, and where texts and pictures are found.
    struct Shelf {
        // Keys "…_title" and "…_desc"
        std::string text;
        // "….png", numbered from 1
        std::string picture;
        std::string money;
        std::string card;
        std::string count;
        std::string discount;
        std::string discountText;
        double buttonScale;
    };

    // The callback runs after a purchase.
    ItemBankWindow(Ref<Clip> content, Ref<Item> item, Shelf shelf, Callback<> onBought);
    ~ItemBankWindow() override;

    void onMade() override;

private:
    void drawPack(int number, ShopItem* pack);
    void updateMoney();
    void buy(ShopItem& pack);
    void onReply(const Value& reply);

    Ref<Item> item;
    const Shelf shelf;
    Callback<> onBought;
};

}

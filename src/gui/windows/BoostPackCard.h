#pragma once

#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipText.h"

namespace quenbrook {

class CommonButton;
class Item;

// A card of the boost offer, over its part of the window's layout: so many pieces for a price.
class BoostPackCard : public Disposable {
public:
    BoostPackCard(Clip& card, Item& item, int count, Ref<CommonButton> button, Callback<> onBuy);

    // Turns in, then its details pop up. It takes touches from then on.
    void appear(double delay);

protected:
    ~BoostPackCard() override;

    void onMade() override;

private:
    void placeButton();
    void showIcon();
    void popDetails();

    Ref<Clip> card;
    Ref<Item> item;
    int pieces;
    Ref<CommonButton> button;
    Callback<> onBuy;

    Ref<Clip> icon = card->part<Clip>("icon");
    Ref<ClipText> count = card->part<ClipText>("count");
    // Only the best one has it.
    Ref<Clip> ribbon = Ref(card->find<Clip>("ribbon"));
};

}

/*
 * Declares the data of one advert step and the card that draws it. The card is a row that is
 * filled with a step and at the same time a carousel card that hears its distance from the middle.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/Carousel.h"
#include "gui/components/SymbolRow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class OfferAdWindow2;

// What an advert pays. None for a step without a prize.
struct OfferAdStep : Counted {
    OfferAdStep(int number, ItemCount* prize) : number(number), prize(prize) {}

    // Counts from 1, like the steps of the offer.
    int number;
    Ref<ItemCount> prize;
};

class OfferAdItem : public SymbolRow<OfferAdStep>, public CarouselCard {
public:
    static constexpr double WIDTH = 450;
    static constexpr double HEIGHT = 400;

    explicit OfferAdItem(OfferAdWindow2& window);

    // Both bases ask for the content; this answers with the one that SymbolRow holds.
    Clip& getContent() const override { return SymbolRow::getContent(); }
    void setDistance(double distance) override;

    // The step was taken; it is the next one now.
    void hideCircle();
    void showCircle();

protected:
    ~OfferAdItem() override;

    void onMade() override;

private:
    void fill(OfferAdStep& step) override;

    // A plain pointer, as the window holds the carousel with its cards and a counted reference
    // back would make a cycle.
    OfferAdWindow2* window;
    // These look up parts of the symbol, which the SymbolRow base has been given before the fields
    // are set.
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> count = part<ClipText>("count");
    Ref<DisplayObject> taken = part("blue");
    Ref<DisplayObject> present = part("circle");
    Ref<DisplayObject> later = part("yellow");
};

}

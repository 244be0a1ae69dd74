/*
 * Declares a card that is both a row filled from a Collection and a member of a carousel, which
 * tells it its distance from the middle. The style is set once in the constructor, and the Ref
 * members hold the named parts of the symbol that filling and fading change.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/Carousel.h"
#include "gui/components/SymbolRow.h"
#include "staticData/collections/Collection.h"

namespace quenbrook {

class CollectionCardItem2 : public SymbolRow<Collection>, public CarouselCard {
public:
    // rowOf() in CollectionsWindow2.cpp takes this as the card width of the carousel, so a change
    // here also alters that row.
    static constexpr double WIDTH = 380;
    static constexpr double HEIGHT = 370;

    // Among all that can be baked it shows no prize, and is faint until the player has baked it.
    explicit CollectionCardItem2(bool isCollectedStyle);
    ~CollectionCardItem2() override;

    Clip& getContent() const override { return SymbolRow::getContent(); }
    void setDistance(double distance) override;

protected:
    void onMade() override;

private:
    void fill(Collection& collection) override;
    bool wasBaked() const;

    bool isCollectedStyle;
    Ref<DisplayObject> glow = part("glow");
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> title = part<ClipText>("collect_info.title");
    Ref<ClipText> money = part<ClipText>("collect_info.money_prize");
    Ref<ClipText> exp = part<ClipText>("collect_info.exp_prize");
    Ref<ClipText> completed = part<ClipText>("collect_info.completed");
    Ref<DisplayObject> star = part("collect_info.star");
    Ref<DisplayObject> coin = part("collect_info.coin");
};

}

#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/Carousel.h"
#include "gui/components/SymbolRow.h"
#include "staticData/items/Item.h"

namespace quenbrook {

class CommonButton;
class EnergyAddWindow;

// A helping of energy with the button that uses or buys it, and one that pays with an advert.
class EnergyItemClip : public SymbolRow<Item>, public CarouselCard {
public:
    static constexpr double WIDTH = 480;
    static constexpr double HEIGHT = 400;

    explicit EnergyItemClip(EnergyAddWindow& window);

    Clip& getContent() const override { return SymbolRow::getContent(); }
    void setDistance(double distance) override;

protected:
    ~EnergyItemClip() override;

    void onMade() override;

private:
    void fill(Item& item) override;
    void drawButton(Item& item, int owned, bool isAd);
    void drawAdButton(Item& item);
    void showFade();
    void onClick(Item& item);
    void onAdClick(Item& item);
    // Of the outer cards only the pictures are seen.
    bool isActive() const;

    EnergyAddWindow* window;
    double fade = 1;
    Ref<Clip> icon = part<Clip>("icon");
    Ref<Clip> rays = part<Clip>("rays");
    Ref<Clip> shine = part<Clip>("shine");
    Ref<DisplayObject> glow = part("glow");
    Ref<ClipText> description = part<ClipText>("desc");
    Ref<ClipText> count = part<ClipText>("count");
    Ref<CommonButton> button;
    Ref<Clip> adButton;
};

}

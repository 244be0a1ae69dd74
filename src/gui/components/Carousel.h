#pragma once

#include "platform/controls/List.h"

namespace quenbrook {

class Clip;

// A card that the carousel scales and moves with its way from the middle.
class CarouselCard {
public:
    virtual ~CarouselCard() = default;
    // Its origin is the middle of the card.
    virtual Clip& getContent() const = 0;
    // In cards; 0 is the middle.
    virtual void setDistance(double) {}
};

// Cards side by side, a page each. The one in the middle is the largest and lies above its neighbours.
class Carousel : public List {
public:
    // In its own units.
    struct Shape {
        double cardWidth;
        double height;
        // In view on each side of the middle one.
        int neighbours = 2;
        double paddingX = 0;
        double paddingTop = 0;
        double paddingBottom = 0;
        // How much smaller each card is than the one beside it.
        double scaleStep = 0.5;
        double leastScale = 0.8;
        // How far a card beyond the neighbours moves to the middle, and up.
        Point shift = {130, 100};
        // The smaller, the further to the middle.
        bool isShiftScaled = false;

        double width() const { return 2 * (neighbours * cardWidth + paddingX); }
    };

    Carousel(const Shape& shape, RendererFactory factory);

    void setShape(const Shape& value);
    const Shape& getShape() const { return shape; }

    template <typename Entry>
    void setCards(const std::vector<Ref<Entry>>& cards)
    {
        // Empty places let the first and the last card reach the middle.
        std::vector<Ref<Counted>> places(static_cast<size_t>(shape.neighbours));
        places.insert(places.end(), cards.begin(), cards.end());
        places.resize(places.size() + static_cast<size_t>(shape.neighbours));
        setData(places);
    }
    // None in an empty carousel.
    template <typename Entry>
    Entry* getCentred()
    {
        return dynamic_cast<Entry*>(data()->at(horizontalPageIndex() + shape.neighbours));
    }
    void turnPage(int by);
    // None when it is out of view.
    ItemRenderer* getCardOf(const Counted& entry);

protected:
    void onMade() override;
    void draw() override;
    void onScrolled() override;

private:
    void arrangeCards();
    void restack(std::vector<std::pair<double, ItemRenderer*>> cards);

    Shape shape;
    int lastPage = 0;
};

}

#pragma once

#include "platform/controls/List.h"

namespace quenbrook {

class Clip;

// A card that the carousel scales, moves and fades with its way from the middle.
class CarouselCard {
public:
    virtual ~CarouselCard() = default;
    virtual Clip& getContent() const = 0;
    // In cards; 0 is the middle.
    virtual void setDistance(double) {}
};

// Cards side by side, a page each. The one in the middle is the largest and lies above its neighbours.
class BookCarousel : public List {
public:
    // In its own units.
    struct Shape {
        double cardWidth;
        double height;
        // In view on each side of the middle one.
        int neighbours;
        double paddingX;
        double paddingTop = 0;
        double paddingBottom = 0;
        // From its upper edge to what the eye takes for its middle.
        double halfHeight;
        double largestScale;

        double width() const { return 2 * (neighbours * cardWidth + paddingX); }
    };

    BookCarousel(const Shape& shape, RendererFactory factory);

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

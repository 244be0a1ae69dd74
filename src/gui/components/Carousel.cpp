#include "gui/components/Carousel.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/Clip.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

constexpr double CENTER_SCALE = 1.5;

Layout layoutOf(const Carousel::Shape& shape)
{
    Layout layout = Layout::row();
    layout.paddingLeft = shape.paddingX;
    layout.paddingRight = shape.paddingX - shape.cardWidth;
    layout.paddingTop = shape.paddingTop;
    layout.paddingBottom = shape.paddingBottom;
    return layout;
}

}

Carousel::Carousel(const Shape& shape, RendererFactory factory)
    : List(layoutOf(shape), std::move(factory)), shape(shape)
{
    setShape(shape);
    setHorizontalScrolling(ScrollPolicy::On);
    setVerticalScrolling(ScrollPolicy::Off);
    setSnapToPages(true);
}

void Carousel::onMade()
{
    List::onMade();
    // The one in the middle reaches beyond the list.
    setClipContent(false);
}

void Carousel::setShape(const Shape& value)
{
    shape = value;
    setLayout(layoutOf(shape));
    setSize(shape.width(), shape.height);
    setPageWidth(shape.cardWidth);
}

void Carousel::turnPage(int by)
{
    scrollToPage(horizontalPageIndex() + by, 0, 0.3);
}

ItemRenderer* Carousel::getCardOf(const Counted& entry)
{
    const std::vector<ItemRenderer*> cards = getRenderers();
    auto found = std::ranges::find_if(
        cards, [&entry](const ItemRenderer* card) { return card->data<Counted>() == &entry; });
    return found == cards.end() ? nullptr : *found;
}

void Carousel::draw()
{
    List::draw();
    arrangeCards();
}

void Carousel::onScrolled()
{
    List::onScrolled();
    arrangeCards();
    const int page = horizontalPageIndex();
    if (std::exchange(lastPage, page) != page && isScrolling())
        Game::getSoundController()->playSoundScrollItem();
}

void Carousel::arrangeCards()
{
    std::vector<std::pair<double, ItemRenderer*>> cards;
    for (ItemRenderer* row : getRenderers()) {
        const double way = (row->x() - position().x - shape.width() / 2) / shape.cardWidth;
        const double distance = std::abs(way);
        const double scale =
            std::clamp(CENTER_SCALE - distance * shape.scaleStep, shape.leastScale, CENTER_SCALE);
        const double beyond = std::clamp(distance - 1, 0.0, shape.neighbours - 1.0);
        auto& card = dynamic_cast<CarouselCard&>(*row);
        card.getContent().setScale(scale);
        const double inwards = beyond * shape.shift.x / (shape.isShiftScaled ? scale : 1);
        card.getContent().moveTo({std::copysign(inwards, -way), -beyond * shape.shift.y});
        card.setDistance(distance);
        cards.emplace_back(scale, row);
    }
    restack(std::move(cards));
}

void Carousel::restack(std::vector<std::pair<double, ItemRenderer*>> cards)
{
    std::ranges::stable_sort(cards, {}, [](const auto& card) { return std::round(card.first * 100); });
    for (int index = 0; index < int(cards.size()); ++index)
        if (ItemRenderer& card = *cards[size_t(index)].second; viewPort().getChildIndex(&card) != index)
            viewPort().setChildIndex(card, index);
}

}

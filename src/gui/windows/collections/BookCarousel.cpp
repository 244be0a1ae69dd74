/*
 * Turns a paged list into a carousel by restyling its rows whenever the list draws or scrolls.
 * Each row's distance from the middle, measured in cards, gives its scale, its shift and its place
 * in the stack. A page is one card wide, so the page index also tells which card is centred.
 */
#include "gui/windows/collections/BookCarousel.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/Clip.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

constexpr double CENTER_SCALE = 1.5;
constexpr double LEAST_SCALE = 0.8;
// Cards beyond the neighbours move closer together, and up.
constexpr double DELTA_X = 90;
constexpr double DELTA_Y = 50;

// The right padding is a card narrower because a row's origin, not its centre, is brought to the
// middle. With cards of 100, two neighbours and paddingX 50 the view is 500 wide. One card with
// its four empty places takes 50 + 500 - 50 = 500 and cannot scroll; each further card adds one
// page.
Layout layoutOf(const BookCarousel::Shape& shape)
{
    Layout layout = Layout::row();
    layout.paddingLeft = shape.paddingX;
    layout.paddingRight = shape.paddingX - shape.cardWidth;
    layout.paddingTop = shape.paddingTop;
    layout.paddingBottom = shape.paddingBottom;
    return layout;
}

// Gives 1.5 in the middle, 1.25 one card away, 1 at two, and 0.8 from 2.8 on.
double scaleAt(double distance)
{
    return std::clamp(CENTER_SCALE - distance / 4, LEAST_SCALE, CENTER_SCALE);
}

}

BookCarousel::BookCarousel(const Shape& shape, RendererFactory factory)
    : List(layoutOf(shape), std::move(factory)), shape(shape)
{
}

void BookCarousel::onMade()
{
    List::onMade();
    setShape(shape);
    setHorizontalScrolling(ScrollPolicy::On);
    setVerticalScrolling(ScrollPolicy::Off);
    setSnapToPages(true);
    // The light behind the middle one reaches further.
    setClipContent(false);
}

void BookCarousel::setShape(const Shape& value)
{
    shape = value;
    setLayout(layoutOf(shape));
    setSize(shape.width(), shape.height);
    setPageWidth(shape.cardWidth);
}

void BookCarousel::turnPage(int by)
{
    scrollToPage(horizontalPageIndex() + by, 0, 0.3);
}

ItemRenderer* BookCarousel::getCardOf(const Counted& entry)
{
    const std::vector<ItemRenderer*> cards = getRenderers();
    // Entries are compared by address, so an equal copy is not found.
    auto found = std::ranges::find_if(
        cards, [&entry](const ItemRenderer* card) { return card->data<Counted>() == &entry; });
    return found == cards.end() ? nullptr : *found;
}

void BookCarousel::draw()
{
    List::draw();
    arrangeCards();
}

void BookCarousel::onScrolled()
{
    List::onScrolled();
    arrangeCards();
    const int page = horizontalPageIndex();
    // The exchange stands first so that lastPage follows every page change, even one without
    // scrolling, which stays silent.
    if (std::exchange(lastPage, page) != page && isScrolling())
        Game::getSoundController()->playSoundScrollItem();
}

void BookCarousel::arrangeCards()
{
    std::vector<std::pair<double, ItemRenderer*>> cards;
    for (ItemRenderer* row : getRenderers()) {
        const double way = (row->x() - position().x - shape.width() / 2) / shape.cardWidth;
        const double distance = std::abs(way), scale = scaleAt(distance);
        // Direct neighbours are not shifted. A card three places to the right has scale 0.8 and
        // beyond 2, so it moves 2 * 90 / 0.8 = 225 left and 100 up.
        const double beyond = std::max(distance - 1, 0.0);
        // The factory has to make rows that are also CarouselCards; the cast throws for others.
        auto& card = dynamic_cast<CarouselCard&>(*row);
        card.getContent().setScale(scale);
        card.getContent().moveTo({std::copysign(beyond * DELTA_X / scale, -way), -beyond * DELTA_Y});
        card.setDistance(distance);
        cards.emplace_back(scale, row);
    }
    restack(std::move(cards));
}

void BookCarousel::restack(std::vector<std::pair<double, ItemRenderer*>> cards)
{
    // Rounding to hundredths makes nearly equal scales tie, and the stable sort keeps tied cards
    // in their given order, so tiny differences do not reshuffle them.
    std::ranges::stable_sort(cards, {}, [](const auto& card) { return std::round(card.first * 100); });
    // Indices are filled from the bottom up, so moving a card leaves those already placed where
    // they are.
    for (int index = 0; index < int(cards.size()); ++index)
        if (ItemRenderer& card = *cards[size_t(index)].second; viewPort().getChildIndex(&card) != index)
            viewPort().setChildIndex(card, index);
}

}

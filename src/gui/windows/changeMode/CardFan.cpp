/*
 * Lays out a fan of cards and moves it as a whole: dealing, turning, gathering and rearranging.
 * onMade builds a card for each mode of the deck, and the moves work on that cards vector. deal
 * leaves delayed turns in coming; gather and arrange go through turnAll, which cancels those
 * first, and slide the cards once the turns are done. places supplies the end positions for deal
 * and arrange.
 */
#include "gui/windows/changeMode/CardFan.h"

#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "staticData/mapMods/MapMode.h"
#include "userData/maps/UserMap.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace quenbrook {

namespace {

constexpr CardFan::Place together{0, -100, 0};
constexpr double SLIDE = 0.5;
// Between one card and the next.
constexpr double STEP = 0.1;

}

// Of five cards the middle one lies at (0, -370), its right neighbour at (180 + 50, -370 + 40) =
// (230, -330), turned 20 degrees, and the outer right one at (360 + 70, -370 + 80 + 80) = (430,
// -210), turned 40. The left side mirrors x and rotation.
std::vector<CardFan::Place> CardFan::places(int count)
{
    constexpr double OFFSET_X = 180, OFFSET_Y = -370, DEGREES = std::numbers::pi / 180;
    const double middle = (count - 1) / 2.0;
    std::vector<Place> result;
    for (int i = 0; i < count; ++i) {
        const double fromMiddle = i - middle;
        // Truncation gives the two middle cards of an even fan distance 0: of four cards they sit
        // at -0.5 and 0.5, upright, with x = -90 and 90.
        const int distance = static_cast<int>(std::abs(fromMiddle));
        const int side = distance == 0 ? 0 : (fromMiddle > 0 ? 1 : -1);
        const bool isFar = distance > 1;
        result.push_back({OFFSET_X * fromMiddle + side * (isFar ? 70 : 50),
                          OFFSET_Y + 40 * distance + (isFar ? 80 : 0), 20 * DEGREES * distance * side});
    }
    return result;
}

CardFan::CardFan(UserMap& userMap, Deck deck) : userMap(&userMap), deck(std::move(deck)) {}

CardFan::~CardFan() = default;

void CardFan::onMade()
{
    Clip::onMade();
    for (const Ref<MapMode>& mode : deck)
        cards.push_back(addChild(make<ChangeModeCard>(*userMap, *mode)));
}

void CardFan::setOnPick(OnPick callback)
{
    for (const Ref<ChangeModeCard>& card : cards) {
        card->setButtonMode(bool(callback));
        if (callback)
            card->setOnClickCallback(Callback(this, [callback, card = card.get()] { callback(*card); }));
        else
            card->setOnClickCallback({});
    }
}

void CardFan::remove(const ChangeModeCard& card)
{
    std::erase_if(cards, [&](const Ref<ChangeModeCard>& other) { return other.get() == &card; });
}

// Ways

Promise<> CardFan::slide(ChangeModeCard& card, const Place& place) const
{
    return play(&card, tween(card, SLIDE).x(place.x).y(place.y).rotation(place.rotation));
}

Promise<> CardFan::deal(bool faceUp)
{
    const std::vector<Place> ends = places(static_cast<int>(cards.size()));
    const int last = static_cast<int>(cards.size()) - 1;
    for (int i = 0; i <= last; ++i) {
        ChangeModeCard& card = *cards[i];
        const double begin = STEP * (faceUp ? i : last - i);
        card.moveTo({together.x, together.y});
        card.setAlpha(faceUp ? 0 : 1);
        tween(card, SLIDE).delay(begin).x(ends[i].x).y(ends[i].y).rotation(ends[i].rotation).alpha(1).start();
        // The turn begins 0.4 into a slide of 0.5, so the card opens as it arrives.
        if (faceUp)
            coming.push_back(after(begin + 0.4, Callback(&card, [&card] { card.turnNew(); })));
    }
    return play(this, tween(STEP * (last + 1)));
}

Promise<> CardFan::turnAll(bool faceUp)
{
    // A turn still waiting from deal would flip its card again after this one.
    for (const TweenHandle& turn : std::exchange(coming, {}))
        turn.stop();
    std::vector<Promise<>> turns;
    for (size_t i = 0; i < cards.size(); ++i)
        if (cards[i]->isFaceUp() != faceUp)
            turns.push_back(cards[i]->turn(STEP * static_cast<double>(i)));
    return all(turns);
}

Promise<> CardFan::gather()
{
    return turnAll(false).then(Callback(this, [this] {
        std::vector<Promise<>> ways;
        for (const Ref<ChangeModeCard>& card : cards)
            ways.push_back(slide(*card, together));
        return all(ways);
    }));
}

Promise<> CardFan::arrange(const Deck& deck)
{
    // deck is captured by value, since the turns outlast the argument, which may be a temporary. A
    // card whose mode is not in it stays where it is.
    return turnAll(true).then(Callback(this, [this, deck] {
        const std::vector<Place> ends = places(static_cast<int>(deck.size()));
        std::vector<Promise<>> ways;
        for (const Ref<ChangeModeCard>& card : cards)
            if (auto found = std::ranges::find(deck, Ref(&card->getMode())); found != deck.end())
                ways.push_back(slide(*card, ends[found - deck.begin()]));
        return all(ways);
    }));
}

Promise<> CardFan::uncover(ChangeModeCard& picked, MapMode& drawn)
{
    // The two modes swap, so neither shows twice: if picked holds A and another card B, drawing B
    // leaves A on that other card.
    const Ref<MapMode> former(&picked.getMode());
    for (const Ref<ChangeModeCard>& card : cards)
        if (&card->getMode() == &drawn)
            card->setMode(*former);
    picked.setMode(drawn);
    return picked.turn(0, true);
}

}

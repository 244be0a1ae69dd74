#pragma once

#include "gui/windows/changeMode/ChangeModeCard.h"

#include <vector>

namespace quenbrook {

// The cards of a deck, fanned out above the origin.
class CardFan : public Clip {
public:
    struct Place {
        double x;
        double y;
        double rotation;
    };
    using Deck = std::vector<Ref<MapMode>>;
    using OnPick = Callback<ChangeModeCard&>;

    // From left to right.
    static std::vector<Place> places(int count);

    CardFan(UserMap& userMap, Deck deck);
    ~CardFan() override;

    bool isEmpty() const { return cards.empty(); }
    // Without a callback the cards take no touches.
    void setOnPick(OnPick callback);

    // One card after the other, from below. With their faces up they come out of nothing. Resolved when the
    // last one is on its way.
    Promise<> deal(bool faceUp);
    // Turns their backs up and puts them together.
    Promise<> gather();
    // Turns their faces up, and each goes where it lies in this deck.
    Promise<> arrange(const Deck& deck);

    // The card that was picked shows what was drawn. Another card with that mode gets the picked one's.
    Promise<> uncover(ChangeModeCard& picked, MapMode& drawn);
    void remove(const ChangeModeCard& card);

protected:
    void onMade() override;

private:
    Promise<> turnAll(bool faceUp);
    Promise<> slide(ChangeModeCard& card, const Place& place) const;

    Ref<UserMap> userMap;
    Deck deck;
    std::vector<Ref<ChangeModeCard>> cards;
    std::vector<TweenHandle> coming;
};

}

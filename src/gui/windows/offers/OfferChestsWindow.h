#pragma once

#include "gui/windows/offers/OfferLootWindow.h"

#include <vector>

namespace quenbrook {

class UserOfferChests;
class UserOfferOneChest;

// Three chests, each with a button that tells what it needs. They can be opened again and again.
class OfferChestsWindow : public OfferLootWindow {
public:
    // Called by a touch on a chest, with its id. It answers once: by the first with what was won, by the
    // second when the chest stays closed.
    using OnOpen = Callback<OfferChestsWindow&, int, Callback<const ItemCounts&>, Callback<>>;

    static void of(UserOfferChests& offer, OnOpen onOpen, bool inQueue = false);

    OfferChestsWindow(UserOfferChests& offer, OnOpen onOpen);
    ~OfferChestsWindow() override;

    Ref<ServerLogsParams> getLogParams() const override;

    // Adverts and waits have changed.
    void updateButtons();

protected:
    void onMade() override;

private:
    struct Place;

    void addChest(size_t index);
    static Ref<Clip> newButton(const UserOfferOneChest& chest);
    void updateTime();

    void askForPrize(size_t index);
    void onWon(size_t index, const ItemCounts& won);

    Ref<UserOfferChests> offer;
    OnOpen onOpen;
    std::vector<Place> places;
};

}

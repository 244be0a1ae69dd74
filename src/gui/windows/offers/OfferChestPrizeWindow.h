#pragma once

#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/offers/OfferLootWindow.h"

namespace quenbrook {

class ClipLoader;
class Map;

// A chest to be opened by a touch. Whoever shows the window claims what is inside.
class OfferChestPrizeWindow : public OfferLootWindow {
public:
    // Under which the server puts rewards for it.
    static constexpr auto NAME = "OfferChestPrizeWindow";

    // Called by the touch. It answers once, by the first with what was won, or by the second when there is
    // nothing to win any more.
    using OnOpen = Callback<Callback<const ItemCounts&>, Callback<>>;

    static Ref<OfferChestPrizeWindow> of(const std::string& title, OnOpen onOpen, bool inQueue = false);
    // Before a place of the world.
    static Ref<OfferChestPrizeWindow> ofMap(const std::string& title, const Map& map, OnOpen onOpen,
                                            bool inQueue = false);

    OfferChestPrizeWindow(std::string title, OnOpen onOpen);
    ~OfferChestPrizeWindow() override;

protected:
    void onMade() override;

private:
    void addArrow();
    void onMapPicture(ClipLoader& picture);

    void askForPrize();
    void hideLoader();
    void onWon(const ItemCounts& won);

    OnOpen onOpen;

    Ref<ButtonClipOver> holder = part<ButtonClipOver>("prize");
    Ref<LootChest> chest;
    Ref<Clip> arrow;
    Ref<ClipAnim> loader;
};

}

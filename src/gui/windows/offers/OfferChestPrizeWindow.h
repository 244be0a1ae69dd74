#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class ClipAnim;
class ClipLoader;
class FindItemsContainer;
class LootChest;
class Map;

// A chest to be opened by a touch. Whoever shows the window claims what is inside.
class OfferChestPrizeWindow : public CommonWindow {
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
    void onHide() override;
    Placement showContentParams() const override;

private:
    void addReceiveButton();
    void addArrow();
    void onMapPicture(ClipLoader& picture);

    void askForPrize();
    void hideLoader();
    void open(const ItemCounts& won);

    std::string titleText;
    OnOpen onOpen;

    Ref<DisplayObject> board = part("viemka");
    Ref<ClipText> received = part<ClipText>("desc");
    Ref<Clip> bottom = part<Clip>("bottom");
    Ref<Clip> stripHolder = part<Clip>("bottom.prize");
    Ref<ButtonClipOver> holder = part<ButtonClipOver>("prize");
    Ref<LootChest> chest;
    Ref<FindItemsContainer> strip;
    Ref<Clip> arrow;
    Ref<ClipAnim> loader;
};

}

#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/tween/TweenHandle.h"
#include "userData/quests/UserAdventure.h"

namespace quenbrook {

class CommonButton;
class List;

// The player's adventures, one at a time: its place, its monster, its prize, and what is still to be
// gathered.
class AdventuresWindow : public CommonWindow {
public:
    // Opens a chest instead, where one waits; nothing without an adventure to show.
    static void of(UserAdventure* toSelect = nullptr);

    explicit AdventuresWindow(std::vector<Ref<UserAdventure>> adventures, UserAdventure* toSelect);
    ~AdventuresWindow() override;

    // For the cells
    void onAdventureClick(UserAdventure& adventure);
    void onNeedItemClick(const Item& item);
    void drawNeedItem(Clip& slot, const ItemCount& itemCount, bool needFilter = false);

protected:
    void onMade() override;

private:
    void addTopStrip();
    void addItemStrip();
    UserAdventure* firstChoice() const;

    // Choosing one
    int indexOf(const UserAdventure& adventure) const;
    void select(int index);
    void onTopStripRest();
    void placeSelector();

    // What the chosen one shows
    void updateByOffer();
    void showMap();
    void showItems();
    void showPrize();
    void showButtons();
    void setButton(const std::string& text, Callback<> onClick = {});
    void updateItemArrows();
    void turnItems(int pages);

    void toTasks();
    void play();

    std::vector<Ref<UserAdventure>> adventures;
    Ref<UserAdventure> curAdventure;
    int currentIndex = 0;

    Ref<ClipText> description = part<ClipText>("desc");
    Ref<Clip> mapHolder = part<Clip>("back_img");
    Ref<Clip> prizeHolder = part<Clip>("prize_icon");
    Ref<DisplayObject> selector = part("top.selector");
    Ref<ButtonClipOver> leftButton = part<ButtonClipOver>("btn_left");
    Ref<ButtonClipOver> rightButton = part<ButtonClipOver>("btn_right");
    Ref<ButtonClipOver> itemsLeft = part<ButtonClipOver>("bottom.btn_left");
    Ref<ButtonClipOver> itemsRight = part<ButtonClipOver>("bottom.btn_right");
    Ref<List> topStrip;
    Ref<List> itemStrip;
    Ref<CommonButton> tasksButton;
    Ref<CommonButton> button;
    Ref<Clip> mapPicture;
    TweenHandle mapFade;
    TweenHandle slide;
};

}

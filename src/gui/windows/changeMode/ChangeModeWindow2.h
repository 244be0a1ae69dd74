#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "gui/windows/changeMode/CardFan.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

class ClipAnim;
class CommonButton;
class Item;
class UserQuestTask;

// Changes the mode of a place. Its modes lie there as cards, the common ones and those of guests; the player
// pays for shuffling them and picks one. Which mode is on that card the server decides.
class ChangeModeWindow2 : public ShadeWindow {
public:
    // Gets a deck as the server counts them, and whom to tell whether the server changed the mode.
    using ChangeMode = Callback<int, Callback<bool>>;

    // The wanted mode and the task are none or those for which the place is entered.
    static Ref<ChangeModeWindow2> of(UserMap& userMap, MapMode* needMode, UserQuestTask* task,
                                     ChangeMode changeMode);

    ChangeModeWindow2(UserMap& userMap, MapMode* needMode, UserQuestTask* task, ChangeMode changeMode);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~ChangeModeWindow2() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    // The window before the level takes its place.
    void realHide(bool sound) override;

private:
    enum Bookmark { BOOKMARK_COMMON, BOOKMARK_PHENOMS, BOOKMARKS };

    // Bookmarks, each with its deck and its price
    int openingBookmark();
    const char* whyClosed(int bookmark) const;
    void selectBookmark(int bookmark);
    void showBookmark(int bookmark);
    CardFan::Deck deck() const;
    Item* price() const;
    int priceCount() const;
    int owned() const;

    void drawPrices();
    void drawCount();
    void drawCurrentMode();
    void drawButton();
    void showButton();
    void slidePanelsIn();
    void checkTutor();

    Promise<> deal(bool faceUp);
    void onShuffle();
    void letPick();
    void onCardClick(ChangeModeCard& card);
    void uncover(ChangeModeCard& card);
    void flyToPanel(ChangeModeCard& card);
    void onLanded(ChangeModeCard& card);

    Ref<UserMap> userMap;
    Ref<MapMode> needMode;
    Ref<UserQuestTask> task;
    ChangeMode changeMode;
    int currentBookmark = BOOKMARK_COMMON;
    // Why the bookmark that the player came for is closed, or none.
    const char* refusal = nullptr;

    Ref<ClipText> description = part<ClipText>("txt_desc");
    Ref<DisplayObject> topLine = part("top_line");
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> countPanel = part<Clip>("card_count_panel");
    Ref<Clip> currentPanel = part<Clip>("card_current_panel");
    Ref<Clip> buttonHolder = part<Clip>("btn");
    Ref<Clip> cardHolder = part<Clip>("cards");
    std::vector<Ref<Clip>> openTabs;
    std::vector<Ref<Clip>> closedTabs;
    std::vector<Ref<DisplayObject>> priceIcons;
    Ref<CardFan> fan;
    Ref<CommonButton> button;
    Ref<ClipAnim> arrow;
};

}

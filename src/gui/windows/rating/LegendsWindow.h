/*
 * Declares the window with its paged list and its scrolling boards, both of which are created in
 * onMade and used by the handlers afterwards.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

class List;
class ScrollView;
class UserRatingAchivement;

// The legends of past weeks, and who leads the boards of this one.
class LegendsWindow : public CommonWindow {
public:
    static Ref<LegendsWindow> of();
    LegendsWindow();
    // Defined in the source file, where the types declared forward above are complete.
    ~LegendsWindow() override;

protected:
    void onMade() override;

private:
    void drawLegends();
    void drawBoards();
    void updateTime();
    void updateArrows();
    void turnPage(int by);
    static void showHelp();
    void onInfo(UserRatingAchivement& board);

    Ref<ClipText> time = part<ClipText>("time");
    Ref<Clip> leftArrow = part<Clip>("btn_top_navi_left");
    Ref<Clip> rightArrow = part<Clip>("btn_top_navi_right");
    Ref<List> legends;
    Ref<ScrollView> boards;
};

}

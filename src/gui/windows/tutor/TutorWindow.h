#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/tutor/Lessons.h"

namespace quenbrook {

class List;

// The older book of lessons: one lesson a page, with a strip of icons below. Nothing opens it now that there
// is `TutorWindow2`.
class TutorWindow : public CommonWindow {
public:
    // To the pages of the book. Data: Ref<Lesson>, the one that is open.
    static constexpr auto SELECT_TUTOR = "select tutor";

    // Opens where it was left, or at a lesson. In the check box players switch lessons off.
    static Ref<TutorWindow> of(Lesson* lesson = nullptr, bool queue = false, bool firstTutor = false);

    TutorWindow(Ref<Lesson> lesson, bool needCheckBox);
    ~TutorWindow() override;

    // A touch on an icon of the strip.
    void onBookmarkClick(Lesson& lesson);

protected:
    void onMade() override;
    void onShow() override;
    void realShow(double tweenTime, bool sound) override;
    Placement hideContentParams() const override;

private:
    const Lessons::Group& getGroup() const;
    int getIndex() const;
    bool isScrolling() const;

    void drawCheckBox();
    void hideCheckBox();
    void openAt(Lesson* lesson);
    void selectBookmark(int index);
    void drawLists();
    void select(Lesson& lesson, double seconds);
    void scroll(List& pages, int by);
    void onListScrolled();
    void onStripScrolled();
    void moveSlider();
    void updateArrows();

    Ref<Lesson> lesson;
    bool needCheckBox;
    int bookmark = 0;

    Ref<ClipText> title = part<ClipText>("title");
    Ref<ClipText> description = part<ClipText>("desc");
    Ref<DisplayObject> slider = part("slider");
    Ref<ButtonClipOver> left = part<ButtonClipOver>("btn_left");
    Ref<ButtonClipOver> right = part<ButtonClipOver>("btn_right");
    Ref<ButtonClipOver> stripLeft = part<ButtonClipOver>("btn_bm_left");
    Ref<ButtonClipOver> stripRight = part<ButtonClipOver>("btn_bm_right");
    std::vector<Ref<Clip>> marks;
    Ref<List> list;
    Ref<List> strip;
    TweenHandle sliding;
};

}

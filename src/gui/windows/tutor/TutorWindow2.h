/*
 * Declares the book's window, which keeps one open bookmark and one open lesson and lets the
 * column's tiles ask for and change that lesson.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "gui/windows/tutor/Lessons.h"

namespace quenbrook {

class List;

// The book of all lessons, in bookmarks.
class TutorWindow2 : public ShadeWindow {
public:
    static Ref<TutorWindow2> of();

    TutorWindow2();
    ~TutorWindow2() override;

    // For the tiles of the column
    bool isSelected(const Lesson* lesson) const { return curTutorObject.get() == lesson; }
    void onObjectClick(Lesson& lesson);

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    // The navigation calls share `step()`, so both obey the same limits at the ends of a group.
    void onNaviLeft() override { step(-1); }
    void onNaviRight() override { step(1); }

private:
    const Lessons::Group& getGroup() const;
    int getIndex() const;

    void selectBookmark(int index);
    void drawList();
    void resizeList();
    void select(Lesson& lesson);
    void showLesson();
    void step(int by);

    Ref<Lesson> curTutorObject;
    // No bookmark yet. With 0 here the first `selectBookmark(0)` would return early and draw
    // nothing.
    int curBookmark = -1;

    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> center = part<Clip>("center");
    Ref<Clip> panel = part<Clip>("center.back");
    Ref<Clip> anim = part<Clip>("center.anim");
    Ref<DisplayObject> animMask = part("center.anim_mask");
    Ref<ClipText> description = part<ClipText>("center.txt_desc");
    Ref<Clip> bookmarks = part<Clip>("bookmarks");
    std::vector<Ref<Clip>> marks;
    // Null until the first bookmark is chosen, and made anew for each other one.
    Ref<List> rightList;
};

}

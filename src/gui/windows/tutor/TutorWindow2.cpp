/*
 * Shows every group of lessons as a bookmark, with the open group's lessons in a column on the
 * right and one lesson's title, text and animation in the middle. Choosing a bookmark picks the
 * group's first lesson and rebuilds the column. A touch on a tile and a step left or right both
 * end in `select()`, which redraws the lesson and the tiles. The place in the book is held in
 * `curBookmark` and `curTutorObject`, and the lesson must belong to that bookmark's group.
 */
#include "gui/windows/tutor/TutorWindow2.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipAnimCached.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/tutor/LessonMarks.h"
#include "gui/windows/tutor/TutorRightItemClip.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double LIST_WIDTH = 170;
constexpr double ANIM_TOP = 150;
constexpr double ANIM_HEIGHT = 450;
constexpr double BESIDE_ANIM = 500;

}

Ref<TutorWindow2> TutorWindow2::of()
{
    auto window = make<TutorWindow2>();
    window->show(false, 0);
    return window;
}

TutorWindow2::TutorWindow2() : ShadeWindow($clip("tutor_content_new"), {.needButtons = true}) {}

TutorWindow2::~TutorWindow2() = default;

// The marks must exist before `selectBookmark(0)`, which also moves the chosen one out. The window
// stays locked until `onShow()` has finished with the shades.
void TutorWindow2::onMade()
{
    ShadeWindow::onMade();
    animMask->alignPivot();
    anim->setMask(animMask);
    center->addChild(buttonLeft);
    center->addChild(buttonRight);
    for (const Ref<DisplayObject>& later :
         Objects{title, anim, description, closeButton, buttonLeft, buttonRight, center, bookmarks})
        later->setAlpha(0);
    marks = drawLessonMarks(*bookmarks, Callback(this, &TutorWindow2::selectBookmark));
    selectBookmark(0);
    lockWindow();
}

void TutorWindow2::selectBookmark(int index)
{
    if (std::exchange(curBookmark, index) == index)
        return;
    // Set before the column is built, so that tiles asking `isSelected()` find the new lesson.
    // Each group needs at least one lesson.
    curTutorObject = getGroup().front();
    drawList();
    showLesson();
    for (size_t i = 0; i < marks.size(); ++i)
        tween(marks[i], 0.5).x(int(i) == index ? -40 : 0).start();
}

const Lessons::Group& TutorWindow2::getGroup() const
{
    return Game::getTutorControlelr()->getLessons().getTutorData()[curBookmark];
}

// Gives the group's size if the open lesson is not in it.
int TutorWindow2::getIndex() const
{
    return static_cast<int>(std::ranges::find(getGroup(), curTutorObject) - getGroup().begin());
}

// The column

void TutorWindow2::drawList()
{
    if (rightList)
        rightList->removeFromParent(true);
    rightList = make<List>(Layout::column(),
                           [this]() -> Ref<ItemRenderer> { return make<TutorRightItemClip>(*this); });
    rightList->setSnapToPixels(true);
    rightList->setHorizontalScrolling(ScrollPolicy::Off);
    rightList->setData(getGroup());
    part<Clip>("center.list")->addChild(rightList);
    resizeList();
}

// The column scrolls only when its tiles don't fit: if a tile were 90 high, 8 lessons would need
// 720 and scroll in a height of 700.
void TutorWindow2::resizeList()
{
    const double height = contentArea().y;
    const bool isLong = height < getGroup().size() * TutorRightItemClip::HEIGHT;
    rightList->setSize(TutorRightItemClip::WIDTH, height);
    rightList->setVerticalScrolling(isLong ? ScrollPolicy::On : ScrollPolicy::Off);
}

void TutorWindow2::onObjectClick(Lesson& lesson)
{
    // A touch during scrolling is no choice, and the open lesson is not drawn anew.
    if (!rightList->isScrolling() && !isSelected(&lesson))
        select(lesson);
}

void TutorWindow2::select(Lesson& lesson)
{
    curTutorObject = Ref(&lesson);
    showLesson();
    for (ItemRenderer* row : rightList->getRenderers())
        dynamic_cast<TutorRightItemClip&>(*row).update();
}

// A step past either end leaves the lesson as it is: from index 4 of 5 lessons, 1 more gives 5,
// which is out of range.
void TutorWindow2::step(int by)
{
    rightList->stopScrolling();
    const int index = getIndex() + by;
    if (index < 0 || index >= int(getGroup().size()))
        return;
    select(*getGroup()[index]);
    rightList->scrollToItem(index, 0.2);
}

void TutorWindow2::showLesson()
{
    title->need<ClipText>("title").setShrinkingText(curTutorObject->getTitle());
    description->setShrinkingText(curTutorObject->getText());
    SpriteUtils::removeAllChilds(anim.get());
    anim->addChild(curTutorObject->getTutorAnim());
    // In a group of one lesson both buttons are locked.
    buttonLeft->setLock(getIndex() == 0, Locked::GREY);
    buttonRight->setLock(curTutorObject == getGroup().back(), Locked::GREY);
}

// On the screen

void TutorWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    for (const char* part : {"blue_back", "back", "blue_overlay"})
        panel->need(part).setHeight(area.y);
    panel->need("frame").setHeight(area.y + 40);
    const double middle = (panel->width() - LIST_WIDTH) / 2;
    center->setX((area.x - panel->width()) / 2);
    // The space left over below `ANIM_TOP` is halved: with a height of 800, 200 units remain, so
    // the animation is put at 250 and the description at 700.
    anim->moveTo({middle, ANIM_TOP + (area.y - ANIM_TOP - ANIM_HEIGHT) / 2});
    animMask->moveTo({anim->x(), anim->y()});
    description->setY(anim->y() + ANIM_HEIGHT);
    // The title lies outside `center`, so the offset of `center` is added here, while the two side
    // buttons are its children and need none.
    title->setX(center->x() + middle - title->width() / 2);
    bookmarks->moveTo({center->x() - 170, (area.y - bookmarks->height()) / 2 + 50});
    buttonLeft->moveTo({anim->x() - BESIDE_ANIM, anim->y()});
    buttonRight->moveTo({anim->x() + BESIDE_ANIM, anim->y()});
    // A resize can come before the first bookmark is chosen, when there is no column yet.
    if (rightList)
        resizeList();
}

void TutorWindow2::onShow()
{
    showAlpha(center.get(), 0.5);
    showShades().then(Callback(this, [this] {
        unlockWindow();
        showAlpha(bookmarks.get(), 0.5);
        title->setAlpha(1);
        closeButton->setAlpha(1);
        AnimHelper::showTop({title, closeButton}, title->height());
        // These are children of `center` and kept their own zero alpha while it faded in, so they
        // appear after the panel.
        showAlphaArray({anim, description, buttonLeft, buttonRight}, 0.7);
    }));
}

}

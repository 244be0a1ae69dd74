#include "gui/windows/tutor/TutorWindow.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipAnimCached.h"
#include "gui/components/ListPages.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/tutor/LessonMarks.h"
#include "gui/windows/tutor/TutorBMItemClip.h"
#include "gui/windows/tutor/TutorItemClip.h"
#include "localization/Localization.h"
#include "platform/display/Stage.h"
#include "platform/tween/Ease.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>
#include <numbers>

namespace quenbrook {

namespace {

PerRun<Weak<Lesson>> lastLesson;

constexpr int ICONS_ON_PAGE = 5;
constexpr double ARROW_TIME = 0.2;

CommonWindowParameters paramsFor(bool needCheckBox)
{
    if (needCheckBox)
        return {.contentScale = 0.66};
    return {.contentHeight = 956, .contentScale = 0.68};
}

const std::vector<Lessons::Group>& lessons()
{
    return Game::getTutorControlelr()->getLessons().getTutorData();
}

}

Ref<TutorWindow> TutorWindow::of(Lesson* lesson, bool queue, bool firstTutor)
{
    auto window = make<TutorWindow>(Ref(lesson), lesson && !firstTutor);
    window->show(queue);
    return window;
}

TutorWindow::TutorWindow(Ref<Lesson> lesson, bool needCheckBox)
    : CommonWindow($clip("tutor_content_old"), {.params = paramsFor(needCheckBox)}),
      lesson(std::move(lesson)),
      needCheckBox(needCheckBox)
{
}

TutorWindow::~TutorWindow() = default;

void TutorWindow::onMade()
{
    slider->setTouchable(false);
    marks = drawLessonMarks(getContent(), Callback(this, &TutorWindow::selectBookmark));
    if (needCheckBox)
        drawCheckBox();
    else
        hideCheckBox();
    auto next = CommonButton::text($("next"), CommonButtonType::GREEN, Callback(this, [this] { hide(); }));
    next->setWidth(400);
    next->setScale(0.75);
    next->moveTo({-next->width() / 2, -20});
    part<Clip>("bottom")->addChild(next);
    left->setOnClickCallback(Callback(this, [this] { scroll(*list, -1); }));
    right->setOnClickCallback(Callback(this, [this] { scroll(*list, 1); }));
    stripLeft->setOnClickCallback(Callback(this, [this] { scroll(*strip, -1); }));
    stripRight->setOnClickCallback(Callback(this, [this] { scroll(*strip, 1); }));
    openAt(lesson ? lesson.get() : lastLesson->get());
    CommonWindow::onMade();
}

void TutorWindow::drawCheckBox()
{
    part<ClipText>("dont_show_this_tutor")->setShrinkingText($("dont_show_this_tutor"));
    auto& check = getContent().need("check_box.check");
    check.setVisible(Game::getUser()->isTutorDisabled());
    part<Clip>("check_box")->setOnClickCallback(Callback(this, [&check] {
        check.setVisible(!check.visible());
        Game::getUser()->setDisableTutor(check.visible());
    }));
}

void TutorWindow::hideCheckBox()
{
    constexpr double ROW = 40;
    for (const char* name : {"check_box", "dont_show_this_tutor"})
        part(name)->setVisible(false);
    part("bottom")->setY(part("bottom")->y() - ROW);
    part("back")->setHeight(part("back")->height() - ROW);
    description->setHeight(description->height() + 10);
}

// Lessons

const Lessons::Group& TutorWindow::getGroup() const
{
    return lessons()[bookmark];
}

int TutorWindow::getIndex() const
{
    return static_cast<int>(std::ranges::find(getGroup(), lesson) - getGroup().begin());
}

void TutorWindow::openAt(Lesson* wanted)
{
    auto holds = [&](const Lessons::Group& group) {
        return std::ranges::find(group, wanted, &Ref<Lesson>::get) != group.end();
    };
    const auto found = std::ranges::find_if(lessons(), holds);
    const bool isKnown = found != lessons().end();
    selectBookmark(isKnown ? static_cast<int>(found - lessons().begin()) : 0);
    if (isKnown)
        select(*wanted, 0);
}

void TutorWindow::selectBookmark(int index)
{
    bookmark = index;
    drawLists();
    for (size_t i = 0; i < marks.size(); ++i)
        tween(marks[i], 0.5).x(int(i) == index ? 755 : 735).start();
    select(*getGroup().front(), 0);
}

void TutorWindow::drawLists()
{
    auto draw = [this](Ref<List>& drawn, const char* holder, Point size, List::RendererFactory factory) {
        if (drawn)
            drawn->removeFromParent(true);
        drawn = make<List>(Layout::row(), std::move(factory));
        drawn->setSize(size.x, size.y);
        drawn->setVerticalScrolling(ScrollPolicy::Off);
        drawn->setSnapToPages(true);
        drawn->setSnapToPixels(true);
        drawn->setData(getGroup());
        drawn->addEventListener(List::SCROLL, Callback(this, &TutorWindow::updateArrows));
        part<Clip>(holder)->addChild(drawn);
    };
    draw(list, "list", {TutorItemClip::WIDTH, TutorItemClip::HEIGHT},
         [this]() -> Ref<ItemRenderer> { return make<TutorItemClip>(*this); });
    draw(strip, "bm_list", {ICONS_ON_PAGE * TutorBMItemClip::SIZE, TutorBMItemClip::SIZE},
         [this]() -> Ref<ItemRenderer> { return make<TutorBMItemClip>(*this); });
    list->addEventListener(List::SCROLL_COMPLETE, Callback(this, &TutorWindow::onListScrolled));
    strip->addEventListener(List::SCROLL_COMPLETE, Callback(this, &TutorWindow::onStripScrolled));
    updateArrows();
}

void TutorWindow::select(Lesson& selected, double seconds)
{
    lesson = Ref(&selected);
    *lastLesson = &selected;
    title->setShrinkingText(selected.getTitle());
    description->setShrinkingText(selected.getText());
    if (list->horizontalPageIndex() != getIndex())
        list->scrollToPage(getIndex(), 0, seconds);
    moveSlider();
    dispatchEventWith(SELECT_TUTOR, lesson);
}

void TutorWindow::onBookmarkClick(Lesson& selected)
{
    if (!strip->isScrolling())
        select(selected, List::THROW_TIME);
}

// Pages

bool TutorWindow::isScrolling() const
{
    return list->isScrolling() || strip->isScrolling();
}

void TutorWindow::scroll(List& pages, int by)
{
    if (!isScrolling())
        pages.scrollToPage(pages.horizontalPageIndex() + by, 0, ARROW_TIME);
}

void TutorWindow::onListScrolled()
{
    Lesson* open = getFirstObjectOnList<Lesson>(*list, 1);
    if (open && open != lesson.get())
        select(*open, 0);
    const int first = getFirstIndexOnList(*strip, ICONS_ON_PAGE), index = getIndex();
    if (index < first || index >= first + ICONS_ON_PAGE)
        strip->scrollToPage(index / ICONS_ON_PAGE, 0);
}

void TutorWindow::onStripScrolled()
{
    const int first = getFirstIndexOnList(*strip, ICONS_ON_PAGE), index = getIndex();
    if (index >= first && index < first + ICONS_ON_PAGE)
        moveSlider();
    else
        select(*getGroup()[first], List::THROW_TIME);
}

void TutorWindow::moveSlider()
{
    const int place = (getIndex() - getFirstIndexOnList(*strip, ICONS_ON_PAGE)) % ICONS_ON_PAGE;
    startIn(sliding, tween(slider, 0.4).x(place * TutorBMItemClip::SIZE + 106).ease(strongOut));
}

void TutorWindow::updateArrows()
{
    auto lock = [](List& pages, ButtonClipOver& back, ButtonClipOver& forth) {
        back.setEnabled(pages.horizontalPageIndex() > 0, Locked::GREY);
        forth.setEnabled(pages.horizontalPageIndex() < pages.horizontalPageCount() - 1, Locked::GREY);
    };
    lock(*list, *left, *right);
    lock(*strip, *stripLeft, *stripRight);
}

// The way in: out of the lower left corner.

CommonWindow::Placement TutorWindow::hideContentParams() const
{
    return {0, Game::getStage()->stageHeight() - 100.0, 0.2 * paramsFor(needCheckBox).contentScale};
}

void TutorWindow::realShow(double tweenTime, bool sound)
{
    constexpr double TILT = 18 * std::numbers::pi / 180;
    CommonWindow::realShow(tweenTime, sound);
    tween(getContent(), tweenTime).rotation(TILT, 0).start();
}

void TutorWindow::onShow()
{
    onStripScrolled();
}

}

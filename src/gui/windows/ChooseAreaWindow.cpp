/*
 * Shows two bookmarks: a map of the lands to travel to, and a scrolled picture of a valley. onMade
 * draws the quests and the map once, wires the bookmarks and selects the common one. From then on
 * select only switches what is visible and which tab is in front, and has the valley drawn the
 * first time it is looked at. It needs portals and hasQuests, so drawLands and drawQuests have to
 * run before it.
 */
#include "gui/windows/ChooseAreaWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaContainer.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/quests/QuestsController.h"
#include "localization/Localization.h"
#include "platform/controls/ScrollContainer.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/areas/Areas.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/Task.h"
#include "staticData/quests/TaskType.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/areas/UserArea.h"
#include "userData/areas/UserAreas.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

// The frame's shadow lies outside the picture.
constexpr double VALLEY_INSET = 8;

// The land to which an open task wants to go, unless it is on screen.
const Area* wantedLand()
{
    // Gives null if there is no such task, if it is finished, or if its land is the one on screen.
    // With no area on screen the task's land still counts. Lands are compared by address, here and
    // in drawLand.
    const UserQuestTask* task = Game::getUser()->getQuests()->getTaskByType(TaskType::GO_TO_AREA);
    const AreaContainer* screen = Game::getMainContainer()->getAreaContainer();
    if (!task || task->isFinished() ||
        (screen && screen->getUserArea()->getArea() == task->getTask()->getArea()))
        return nullptr;
    return task->getTask()->getArea();
}

}

void ChooseAreaWindow::of()
{
    make<ChooseAreaWindow>()->show();
}

ChooseAreaWindow::ChooseAreaWindow()
    : CommonWindow($clip("choose_area_window_content"), {.params = {.contentScale = 0.57}})
{
}

ChooseAreaWindow::~ChooseAreaWindow() = default;

void ChooseAreaWindow::onMade()
{
    CommonWindow::onMade();
    drawQuests();
    drawLands();
    for (int bookmark : {BOOKMARK_COMMON, BOOKMARK_MAGIC_VALLY}) {
        const std::string number = std::to_string(bookmark);
        Clip& tab = getContent().need<Clip>("bookmark_" + number);
        tab.need<ClipText>("text").setShrinkingText($("nmap_bookmark_" + number));
        tab.setOnClickCallback(Callback(this, [this, bookmark] { select(bookmark); }));
    }
    select(BOOKMARK_COMMON);
}

void ChooseAreaWindow::drawQuests()
{
    const std::vector<Ref<UserQuest>> quests = Game::getUser()->getQuests()->getMainQuests();
    hasQuests = !quests.empty();
    if (!hasQuests)
        return;
    std::string names;
    // Two quests read "A, B", but the button leads to the first of them only.
    for (const Ref<UserQuest>& quest : quests)
        names += (names.empty() ? "" : ", ") + quest->getQuest()->getName();
    drawWayTo("main_quest", names).setOnClickCallback(Callback(this, [this, quest = quests.front()] {
        hide();
        Game::getQuestsController()->showQuestsWindow(*quest);
    }));
}

// Adds a new button at each call, so it should run once for a block. The block keeps the button as
// its child, which is what the returned reference relies on.
CommonButton& ChooseAreaWindow::drawWayTo(const char* blockName, const std::string& goal)
{
    Clip& block = info->need<Clip>(blockName);
    block.need<ClipText>("text").setShrinkingText($("mainQuestDesc", goal));
    Ref<CommonButton> button = block.addChild(CommonButton::text($("toQuest"), "btn_green_2"));
    button->moveTo({55, 170});
    button->setWidth(350);
    button->alignContentByWidth();
    return *button;
}

void ChooseAreaWindow::drawLands()
{
    // The content has an empty place for the map. The map goes in at that child's index, so it
    // lies under whatever was drawn above the place.
    const DisplayObject& place = getContent().need("portals");
    // Below the close button.
    portals = getContent().addChildAt($clip("portals"), getContent().getChildIndex(&place));
    portals->moveTo({place.x(), place.y()});
    portals->need<Clip>("img_map").addChild(ClipLoader::of("img/map.jpg", 1.8));
    // A land with no "area_" clip of its id on the map is passed over.
    for (const Ref<Area>& area : Game::getStaticData()->getAreas()->getAll())
        if (auto* clip = portals->find<Clip>("area_" + std::to_string(area->getId())))
            drawLand(*clip, *area);
}

void ChooseAreaWindow::drawLand(Clip& clip, const Area& area)
{
    clip.need<ClipText>("title").setShrinkingText(area.getName());
    // There may be no user area for this land at all, which counts as locked, just like one that
    // isn't enabled.
    UserArea* userArea = Game::getUser()->getAreas()->getById(area.getId());
    const bool isOpen = userArea && userArea->isEnabled();
    clip.need("locked").setVisible(!isOpen);
    clip.need("enabled").setVisible(isOpen);
    // A locked land gets only the hint: no click and no arrow, even if a task wants to go there.
    if (!isOpen)
        return void(Hint::textHint(&clip, $("mapGlobalLockHint")));
    clip.setOnClickCallback(Callback(this, [this, userArea = Ref(userArea)] {
        Game::getMainContainer()->toArea(userArea.get());
        hide();
    }));
    if (wantedLand() != &area)
        return;
    if (Ref<ClipAnim> arrow = $anim("tutor_arrow", {}, ClipAnim::DEFAULT_ANIM, false)) {
        arrow->setScale(2);
        // The arrow lies over the land's clip and must not take the touches meant for it.
        arrow->setTouchable(false);
        clip.addChild(arrow);
    }
}

void ChooseAreaWindow::select(int bookmark)
{
    const bool isValley = bookmark == BOOKMARK_MAGIC_VALLY;
    // The chosen tab goes on top of all children and the other behind them all. The chosen one
    // also stops taking touches, so it can't be selected again.
    for (int other : {BOOKMARK_COMMON, BOOKMARK_MAGIC_VALLY}) {
        Clip& tab = getContent().need<Clip>("bookmark_" + std::to_string(other));
        const bool isSelected = other == bookmark;
        tab.need("cont.over").setVisible(!isSelected);
        tab.setTouchable(!isSelected);
        getContent().setChildIndex(tab, isSelected ? getContent().numChildren() - 1 : 0);
    }
    info->need<ClipText>("desc").setShrinkingText(
        $(isValley ? "choose_mag_valley_text" : "choose_area_text"));
    info->need("main_quest").setVisible(!isValley && hasQuests);
    info->need("coming_soon").setVisible(isValley);
    portals->setVisible(!isValley);
    valley->setVisible(isValley);
    valleyFrame->setVisible(isValley);
    // The scroll container is the valley's first child, so an empty valley means that it hasn't
    // been drawn. Later visits keep the same picture, and drawWayTo adds no second button.
    if (isValley && valley->numChildren() == 0)
        drawValley();
}

void ChooseAreaWindow::drawValley()
{
    Ref<Clip> picture = make<Clip>();
    Ref<ScrollContainer> scroll = valley->addChild(make<ScrollContainer>());
    scroll->setHorizontalScrolling(ScrollPolicy::Off);
    scroll->setSize(valleyFrame->width() - VALLEY_INSET, valleyFrame->height() - VALLEY_INSET);
    // The frame is there for looks and leaves touches to the scrolling.
    valleyFrame->setTouchable(false);
    Ref<ClipLoader> upper = picture->addChild(ClipLoader::of("img/vally_1.jpg", 1));
    Ref<ClipLoader> lower = picture->addChild(ClipLoader::of("img/vally_2.jpg", 1));
    // The upper half's height is known only once its picture has settled, so the lower half is
    // moved under it then. Until that moment both lie at the top.
    upper->whenSettled().then(
        Callback(upper.get(), [upper = upper.get(), lower] { lower->setY(upper->height()); }));
    // Added after both halves to lie over them, and inside the picture so that the objects scroll
    // along with it.
    Ref<Clip> objects = picture->addChild($clip("vally_objects"));
    Clip& places = objects->need<Clip>("objs");
    for (int i = 0; i < places.numChildren(); ++i)
        if (auto* place = dynamic_cast<Clip*>(places.getChildAt(i)))
            drawValleyPlace(*place);
    scroll->addChild(picture);
    // The button is there to be seen but locked, so it gets no click callback.
    drawWayTo("coming_soon", $("coming_soon")).lock(Locked::GREY);
}

void ChooseAreaWindow::drawValleyPlace(Clip& place)
{
    DisplayObject& label = place.need("locked");
    label.setVisible(false);
    // The label shows only while the pointer is over the place. A mobile build has no such
    // pointer, so there it stays hidden and needs no text.
    if (BUILD_MOBILE)
        return;
    place.need<ClipText>("locked.text").setShrinkingText($("coming_soon"));
    place.setOnOverCallback(Callback(&place, [&label] { label.setVisible(true); }));
    place.setOnOutCallback(Callback(&place, [&label] { label.setVisible(false); }));
}

}

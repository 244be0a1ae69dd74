#include "gui/windows/gameWindows/StrayfenWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/maps/Map.h"
#include "staticData/quests/Quest.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

constexpr double pictureScale = 1.6;
constexpr double ITEM_WIDTH = 922;
constexpr double HEADER = 300;
// Beside a panel, with room for the mark on its corner.
constexpr double NARROW_MARGINS = 40;
// From here on both panels fit side by side at full size.
constexpr double wideRatio = 1.45;

}

void StrayfenWindow::of(UserMap& questMap, UserMap& clickedMap)
{
    auto window = make<StrayfenWindow>(Ref(&questMap), Ref(&clickedMap));
    window->takePlace();
    auto load = [](Clip& panel, const UserMap& userMap) {
        return panel.need<Clip>("img").addChild(userMap.getMap()->getMapMovie(pictureScale))->whenSettled();
    };
    all(std::vector{load(*window->questPanel, questMap), load(*window->clickedPanel, clickedMap)})
        .then(Callback(window.get(), [window = window.get()] { window->show(false, 0); }));
}

StrayfenWindow::StrayfenWindow(Ref<UserMap> questMap, Ref<UserMap> clickedMap)
    : ShadeWindow($clip("strayfen_content")),
      questMap(std::move(questMap)),
      clickedMap(std::move(clickedMap)),
      quest(Game::getUser()->getQuests()->getMainQuestWithUserMap()),
      task(Game::getUser()->getQuests()->getTaskByMap(*quest, *this->questMap))
{
}

StrayfenWindow::~StrayfenWindow() = default;

void StrayfenWindow::onMade()
{
    ShadeWindow::onMade();
    getContent().need<ClipText>("title.title").setShrinkingText($("attention"));
    getContent()
        .need<ClipText>("txt_desc")
        .setShrinkingText($("strayfen_desc", quest->getQuest()->getName(), questMap->getName()));
    Ref<CommonButton> here =
        addButton(*clickedPanel, *clickedMap, "btn_orange_2", &StrayfenWindow::toClicked);
    Ref<CommonButton> there = addButton(*questPanel, *questMap, "btn_green_2", &StrayfenWindow::toQuest);
    // Both read alike.
    const double size = std::min(here->getTextField()->format().size, there->getTextField()->format().size);
    for (const Ref<CommonButton>& button : {here, there})
        button->getTextField()->editFormat([size](TextFormat& format) { format.size = size; });
    for (const char* hidden : {"title", "txt_desc", "btn_close", "map_1", "map_2"})
        getContent().need(hidden).setAlpha(0);
    lockWindow();
}

Ref<CommonButton> StrayfenWindow::addButton(Clip& panel, const UserMap& userMap, const char* skin,
                                            void (StrayfenWindow::*onClick)())
{
    Ref<CommonButton> button =
        CommonButton::text(userMap.getName(), skin, Callback(this, [this, onClick] { (this->*onClick)(); }));
    button->setWidth(210);
    button->setScale(2);
    button->alignContentByWidth();
    button->getTextField()->saveScale();
    button->moveTo({-button->width() / 2, 230});
    return panel.addChild(button);
}

void StrayfenWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    const bool isWide = area.x / area.y > wideRatio;
    const double scale = isWide ? 1 : std::min(0.95, (area.x / 2 - NARROW_MARGINS) / ITEM_WIDTH);
    const double gap = isWide ? std::min(50.0, std::max(20.0, area.x - 2 * (ITEM_WIDTH + 100)) / 2) : 10;
    // Their origins are their middles.
    const double aside = gap + ITEM_WIDTH * scale / 2, y = HEADER + (area.y - HEADER) / 2;
    clickedPanel->moveTo({area.x / 2 - aside, y});
    questPanel->moveTo({area.x / 2 + aside, y});
    for (const Ref<Clip>& panel : {clickedPanel, questPanel})
        panel->setScale(scale);
}

void StrayfenWindow::onShow()
{
    showShades().then(Callback(this, [this] { unlockWindow(); }));
    AnimHelper::showTop({part("title"), part("btn_close")}, 150);
    pop(*clickedPanel, 0.2);
    pop(*questPanel, 0.25);
    after(0.4, Callback(this, [this] { showAlpha(); }));
}

void StrayfenWindow::pop(Clip& panel, double delay)
{
    const double scale = panel.scale();
    Timeline popping;
    popping.append(tween(panel, 0.26).scale(0, scale).alpha(0, 1));
    popping.append(tween(panel, 0.16).scale(0.95 * scale));
    popping.append(tween(panel, 0.23).scale(scale));
    popping.delay(delay).owner(&panel).play();
}

void StrayfenWindow::toQuest()
{
    Game::getMainController()->toMap(*questMap, task ? task->getNeedMode() : nullptr, task.get(),
                                     {.onStartShow = Callback(this, [this] { hide(); })});
}

void StrayfenWindow::toClicked()
{
    Game::getMainController()->toMap(*clickedMap, nullptr, nullptr,
                                     {.onStartShow = Callback(this, [this] { hide(); })});
}

}

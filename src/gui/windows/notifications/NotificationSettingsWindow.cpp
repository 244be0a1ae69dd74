/*
 * Fills the window for reminders with a scrolling list of groups and a slider for the hours. Both
 * work on the same settings object of the user, which onMade fetches before it draws either. Each
 * change of the slider comes back through onTimeChange, which rewrites the text and stores the
 * hours.
 */
#include "gui/windows/notifications/NotificationSettingsWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/windows/notifications/NotificationGroupClip.h"
#include "gui/windows/notifications/NotificationTimeSettings.h"
#include "localization/Localization.h"
#include "platform/controls/ScrollContainer.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/notifications/Notifications.h"

namespace quenbrook {

namespace {

constexpr double LIST_WIDTH = 1292;
constexpr double LIST_HEIGHT = 790;

std::string hourText(int hour)
{
    return std::to_string(hour) + ":00";
}

}

Ref<NotificationSettingsWindow> NotificationSettingsWindow::of()
{
    Ref<Clip> content = $clip("notify_content");
    // On phones the content is scaled to fit the screen; elsewhere it has a fixed half size.
    const double scale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.5;
    auto window =
        make<NotificationSettingsWindow>(content, CommonWindowOptions{.params = {.contentScale = scale}});
    window->show();
    return window;
}

NotificationSettingsWindow::~NotificationSettingsWindow() = default;

void NotificationSettingsWindow::onMade()
{
    CommonWindow::onMade();
    settings = Ref(Game::getUser()->getNotifications());
    part<ClipText>("title")->setShrinkingText($("notifications_title"));
    drawList();
    // The control must exist before onTimeChange runs, since that reads the hours from it and not
    // from the settings.
    hours = make<NotificationTimeSettings>(getContent().need<Clip>("time_settings"), settings->getTimeBegin(),
                                           settings->getTimeEnd(),
                                           Callback(this, &NotificationSettingsWindow::onTimeChange));
    // Called once by hand to write the text for the first time; the hours it stores are those just
    // read.
    onTimeChange();
}

void NotificationSettingsWindow::drawList()
{
    Ref<ScrollContainer> list = part<Clip>("list")->addChild(make<ScrollContainer>(Layout::column()));
    list->setSize(LIST_WIDTH, LIST_HEIGHT);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setElasticEdges(false);
    // Groups get the list as well as being its children, so that their rows can tell a scroll from
    // a click.
    for (const Ref<NotificationGroup>& group : settings->getAllGroups())
        list->addChild(make<NotificationGroupClip>(*group, *list));
}

// Runs for each move of a knob, even within the same hour. Hours 9 and 22 read "9:00 - 22:00", and
// the end of the day reads "24:00".
void NotificationSettingsWindow::onTimeChange()
{
    const int begin = hours->getMin(), end = hours->getMax();
    part<ClipText>("time_desc")
        ->setShrinkingText($("notifications_time_desc", hourText(begin) + " - " + hourText(end)));
    settings->setTime(begin, end);
}

}

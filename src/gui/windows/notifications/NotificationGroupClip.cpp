/*
 * Builds the reminder list's contents: a group puts its title on top and stacks one row per
 * notification below it. Each row draws its texts once and its switch from the notification's own
 * state, so the clip keeps no copy of whether it is on. A click flips the notification first and
 * then redraws the switch from it.
 */
#include "gui/windows/notifications/NotificationGroupClip.h"

#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "platform/controls/ScrollContainer.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/notifications/Notifications.h"

namespace quenbrook {

namespace {

constexpr double TITLE_HEIGHT = 66;
constexpr double SWITCH_WAY = 130;
constexpr double SWITCH_TIME = 0.3;

}

// The list is kept as a plain reference here and in the rows, so it has to outlive them. The group
// itself is held by a Ref.
NotificationGroupClip::NotificationGroupClip(const NotificationGroup& group, const ScrollContainer& list)
    : group(&group), list(list)
{
}

void NotificationGroupClip::onMade()
{
    Clip::onMade();
    addChild($clip("notify_grp_item"))->need<ClipText>("title").setShrinkingText(group->getTitle());
    double y = TITLE_HEIGHT;
    int row = 0;
    // Rows are placed by the height of those before them: with rows 90 high, the first is at 66
    // and the second at 156. Numbers start at 0, so the first row of each group has a back.
    for (const Ref<Notification>& notification : group->getAll()) {
        Ref<Clip> item = addChild(make<NotificationItemClip>(*notification, row++, list));
        item->setY(y);
        y += item->height();
    }
}

NotificationItemClip::NotificationItemClip(Notification& notification, int row, const ScrollContainer& list)
    : notification(&notification), row(row), list(list)
{
}

void NotificationItemClip::onMade()
{
    Clip::onMade();
    content = addChild($clip("notify_item"));
    content->need("back").setVisible(row % 2 == 0);
    drawTexts();
    // No time is given, so the switch appears in its place and does not slide there as the window
    // opens.
    drawSwitch(0);
    content->need<Clip>("checker").setOnClickCallback(Callback(this, &NotificationItemClip::toggle));
}

void NotificationItemClip::drawTexts()
{
    content->need<ClipText>("title").setShrinkingText(notification->getTitle());
    content->need<ClipText>("checker.txt_on").setShrinkingText($("notif_on"));
    content->need<ClipText>("checker.txt_off").setShrinkingText($("notif_off"));
    auto& description = content->need<ClipText>("desc");
    if (const std::string text = notification->getDescription(); text.empty())
        description.removeFromParent(true);
    else
        description.setShrinkingText(text);
}

void NotificationItemClip::toggle()
{
    if (list.isScrolling())
        return;
    notification->toggle();
    drawSwitch(SWITCH_TIME);
}

// Reads the state anew, so it must come after any change to the notification. On puts the knob at
// 130 with the green side and its text seen; off puts it at 0 and swaps both pairs.
void NotificationItemClip::drawSwitch(double seconds)
{
    const bool isOn = notification->isEnabled();
    auto fade = [&](const char* name, bool isSeen) {
        tween(content->part(std::string("checker.") + name), seconds).alpha(isSeen ? 1 : 0).start();
    };
    tween(content->part("checker.btn"), seconds).x(isOn ? SWITCH_WAY : 0).start();
    fade("btn.green", isOn);
    fade("btn.red", !isOn);
    fade("txt_on", isOn);
    fade("txt_off", !isOn);
}

}

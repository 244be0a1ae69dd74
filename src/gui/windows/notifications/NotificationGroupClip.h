#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class Notification;
class NotificationGroup;
class ScrollContainer;

// Reminders of one kind under their title.
class NotificationGroupClip : public Clip {
public:
    NotificationGroupClip(const NotificationGroup& group, const ScrollContainer& list);

protected:
    void onMade() override;

private:
    Ref<const NotificationGroup> group;
    const ScrollContainer& list;
};

// One of them with its switch.
class NotificationItemClip : public Clip {
public:
    // Every second row has a back.
    NotificationItemClip(Notification& notification, int row, const ScrollContainer& list);

protected:
    void onMade() override;

private:
    void drawTexts();
    void toggle();
    void drawSwitch(double seconds);

    Ref<Notification> notification;
    int row;
    // Whoever scrolls it switches nothing.
    const ScrollContainer& list;
    Ref<Clip> content;
};

}

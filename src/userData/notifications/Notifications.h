#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"
#include "platform/tween/TweenHandle.h"

#include <string>
#include <vector>

namespace quenbrook {

class NotificationGroup;

// A kind of message that the player may switch off.
class Notification : public Counted {
public:
    Notification(int id, const Value& record);

    int getId() const { return id; }
    bool isEnabled() const { return enable; }
    bool isAvailable() const { return available; }
    int getSort() const { return sort; }
    std::string getTitle() const;
    // "" when there is nothing to add.
    std::string getDescription() const;

    void toggle();

private:
    int id;
    bool enable;
    bool available;
    int sort;
};

class NotificationGroup : public Counted {
public:
    NotificationGroup(int id, const Value& record);

    int getId() const { return id; }
    bool isAvailable() const { return available; }
    int getSort() const { return sort; }
    std::string getTitle() const;
    const std::vector<Ref<Notification>>& getAll() const { return all; }

private:
    friend class Notifications;

    int id;
    bool available;
    int sort;
    std::vector<Ref<Notification>> all;
};

// Which messages the player wants, and at what hours. The server hears of changes once they have come to an
// end.
class Notifications : public Disposable {
public:
    static constexpr double SAVE_DELAY = 3;

    void update(const Value& groups, const Value& kinds, const Value& time);

    const std::vector<Ref<NotificationGroup>>& getAllGroups() const { return groups; }
    NotificationGroup* getGroupById(int id) const;
    int getTimeBegin() const { return timeBegin; }
    int getTimeEnd() const { return timeEnd; }
    void setTime(int begin, int end);
    void save(Notification& changed);

private:
    void saveLater();
    void saveAll();

    std::vector<Ref<NotificationGroup>> groups;
    int timeBegin = 0;
    int timeEnd = 0;
    std::vector<Ref<Notification>> needToSave;
    TweenHandle saving;
};

}

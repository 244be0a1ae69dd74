#include "userData/notifications/Notifications.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "userData/UserData.h"

namespace quenbrook {

Notification::Notification(int id, const Value& record)
    : id(id),
      enable(record["en"].toInt() > 0),
      available(record["av"].toInt() > 0),
      sort(record["order"].toInt())
{
}

std::string Notification::getTitle() const
{
    return $("notify_title_" + std::to_string(id));
}

std::string Notification::getDescription() const
{
    std::string key = "notify_desc_" + std::to_string(id);
    return Localization::exists(key) ? $(key) : "";
}

void Notification::toggle()
{
    enable = !enable;
    Game::getUser()->getNotifications()->save(*this);
}

NotificationGroup::NotificationGroup(int id, const Value& record)
    : id(id), available(record["av"].toInt() != 0), sort(record["order"].toInt())
{
}

std::string NotificationGroup::getTitle() const
{
    return $("notify_group_title_" + std::to_string(id));
}

void Notifications::update(const Value& groupRecords, const Value& kinds, const Value& time)
{
    if (time.isPresent()) {
        timeBegin = time["sh"].toInt();
        timeEnd = time["eh"].toInt();
    }
    if (!groupRecords.isPresent() || !kinds.isPresent())
        return;
    groups.clear();
    for (const auto& [id, record] : groupRecords.entries())
        groups.push_back(make<NotificationGroup>(Value(id).toInt(), record));
    for (const auto& [id, record] : kinds.entries()) {
        auto kind = make<Notification>(Value(id).toInt(), record);
        if (NotificationGroup* group = getGroupById(record["grp"].toInt()))
            group->all.push_back(kind);
        else
            log("no notification group id = " + record["grp"].toText());
    }
    auto place = [](const auto& entry) { return entry->getSort(); };
    std::ranges::stable_sort(groups, {}, place);
    for (const Ref<NotificationGroup>& group : groups)
        std::ranges::stable_sort(group->all, {}, place);
}

NotificationGroup* Notifications::getGroupById(int id) const
{
    auto found = std::ranges::find(groups, id, [](const auto& group) { return group->getId(); });
    return found == groups.end() ? nullptr : found->get();
}

void Notifications::setTime(int begin, int end)
{
    if (begin == timeBegin && end == timeEnd)
        return;
    timeBegin = begin;
    timeEnd = end;
    saveLater();
}

void Notifications::save(Notification& changed)
{
    Utils::addIfNotExists(needToSave, Ref(&changed));
    saveLater();
}

// Also after the player's state was loaded anew: what was switched must not be lost, nor be another player's.
void Notifications::saveLater()
{
    saving.stop();
    saving = after(SAVE_DELAY, Callback([self = Ref(this), owner = Social::krvuid()] {
                       if (owner == Social::krvuid())
                           self->saveAll();
                   }));
}

void Notifications::saveAll()
{
    std::vector<std::string> changes;
    for (const Ref<Notification>& changed : std::exchange(needToSave, {}))
        changes.push_back(std::to_string(changed->getId()) + (changed->isEnabled() ? ":1" : ":0"));
    Queries::saveNotifications(join(changes, "|"), timeBegin, timeEnd);
}

}

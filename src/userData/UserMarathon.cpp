/*
 * Takes the daily present's state from the user part; without a new bonus the old one stays.
 */
#include "userData/UserMarathon.h"

#include "platform/base/Take.h"
#include "staticData/items/Items.h"

namespace quenbrook {

void UserMarathon::update(const Value& user)
{
    take(user, "allday", allDay);
    take(user, "curdaygift", firstTimeInDay);
    if (user["mdaybonus"].isPresent())
        bonus = Items::parseOne(user["mdaybonus"]);
}

}

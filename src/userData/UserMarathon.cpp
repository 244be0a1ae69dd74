#include "userData/UserMarathon.h"

#include "staticData/items/Items.h"

namespace quenbrook {

void UserMarathon::update(const Value& user)
{
    if (user["allday"].isPresent())
        allDay = user["allday"].toInt();
    if (user["curdaygift"].isPresent())
        firstTimeInDay = user["curdaygift"].toInt() > 0;
    if (user["mdaybonus"].isPresent())
        bonus = Items::parseOne(user["mdaybonus"]);
}

}

/*
 * Converts one portal end to and from its record; any type other than "i" reads as an exit.
 */
#include "staticData/levels/LevelCellPortal.h"

namespace quenbrook {

LevelCellPortal::LevelCellPortal(const Value& record)
    : type(record["type"].toText() == "i" ? IN : OUT), id(record["id"].toInt())
{
}

Value LevelCellPortal::toServer() const
{
    return Value::record({{"type", type == IN ? "i" : "o"}, {"id", id}});
}

}

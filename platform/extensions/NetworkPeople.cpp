/*
 * Reads the made-up network from a JSON file and looks people up in it by id. The lookups give raw
 * records; `friends` and `persons` pass them through the virtual `describe`, so a derived class
 * decides what a person looks like to the game. A file that isn't valid JSON leaves an empty
 * network.
 */
#include "platform/extensions/NetworkPeople.h"

#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto PEOPLE = "content/replies/network.json";

}

NetworkPeople::NetworkPeople()
    : people(
          Json::parse(Runtime::current().files().application().read(PEOPLE).text()).value_or(Value::record()))
{
}

std::string NetworkPeople::nameOf(const std::string& id) const
{
    const Value person = findPerson(id);
    return person["fn"].text().value_or("") + " " + person["ln"].text().value_or("");
}

Value NetworkPeople::queryOf(const std::string& method)
{
    // "me/friends?limit=10&all" gives {limit: "10"}: a part without "=" is dropped. The cut is at
    // the first "=", so a value may hold more of them, and values stay text.
    Value query = Value::record();
    const size_t start = method.find('?');
    if (start == std::string::npos)
        return query;
    for (const std::string& pair : split(method.substr(start + 1), "&"))
        if (const size_t equals = pair.find('='); equals != std::string::npos)
            query.set(pair.substr(0, equals), pair.substr(equals + 1));
    return query;
}

Value NetworkPeople::friends() const
{
    Value described = Value::list();
    for (const Value& person : people["friends"].values())
        described.add(describe(person));
    return described;
}

Value NetworkPeople::persons(const std::string& ids) const
{
    // Keeps the order of the ids, and describes an unknown one as well.
    Value described = Value::list();
    for (const std::string& id : split(ids, ","))
        described.add(describe(findPerson(id)));
    return described;
}

Value NetworkPeople::findPerson(const std::string& id) const
{
    if (userId() == id)
        return user();
    for (const Value& person : people["friends"].values())
        if (person["id"].text() == id)
            return person;
    // A player outside the friends is known by id alone, so callers get a record without a name
    // instead of none.
    return Value::record({{"id", id}});
}

}

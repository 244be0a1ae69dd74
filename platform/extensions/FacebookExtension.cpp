/*
 * Answers Facebook queries about the network's people and shows sharing as a question. The method
 * name decides the shape in find: lists come wrapped in a "data" field, "me" comes bare, and a
 * query with ids gives a record keyed by person id. Calls other than getMe and share go to the
 * base class.
 */
#include "platform/extensions/FacebookExtension.h"

#include "platform/base/Text.h"
#include "platform/data/Json.h"

namespace quenbrook {

Value FacebookPeople::describe(const Value& person) const
{
    const Value described = Value::record({{"id", person["id"]}});
    // A person without "fn" is described by the id alone; the other fields are not read.
    if (!person["fn"].isPresent())
        return described;
    const std::string picture = "img/avatars/" + person["ava"].toText() + ".png";
    described.set("first_name", person["fn"]);
    described.set("last_name", person["ln"]);
    described.set("gender", person["sex"]);
    described.set("picture", Value::record({{"data", Value::record({{"url", picture}})}}));
    return described;
}

Value FacebookPeople::find(const std::string& method, const Value& query) const
{
    auto list = [](const Value& data) { return Value::record({{"data", data}}); };
    if (method == "me")
        return me();
    if (method == "me/invitable_friends")
        return list(friends());
    if (method == "me/likes")
        return list(Value::list({Value::record({{"id", query["target_id"]}})}));
    if (method == "me/friends") {
        Value players = Value::list();
        for (const Value& id : playerIds().values())
            players.add(Value::record({{"id", id}}));
        return list(players);
    }
    // An unknown method without ids gets an empty Value, not an empty record.
    if (!query.has("ids"))
        return {};
    Value byId = Value::record();
    for (const Value& person : persons(query["ids"].toText()).values())
        byId.set(person["id"].toText(), person);
    return byId;
}

Value FacebookExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    if (function == "getMe") {
        const Value user = me();
        return user.isPresent() ? Value(Json::write(user)) : Value();
    }
    // A share with fewer than two arguments is left to the base class as well.
    if (function != "share" || arguments.size() < 2)
        return NetworkExtension::call(function, arguments);
    askToTell(arguments[1].toText(), previewOf(arguments[0].toText()), Value::record({{"status", "ok"}}));
    return {};
}

std::string FacebookExtension::previewOf(const std::string& link)
{
    std::string text;
    // "title=Hi&url=x&descr=Come" gives "Hi" and "Come", each on its own line; other parts are
    // dropped, and the link's order is kept.
    for (const std::string& part : split(link, "&"))
        for (const std::string_view name : {"title=", "descr="})
            if (part.starts_with(name))
                text += part.substr(name.size()) + "\n";
    return text;
}

}

#include "platform/extensions/VkontakteExtension.h"

#include "platform/data/Json.h"

namespace quenbrook {

Value VkontaktePeople::describe(const Value& person) const
{
    const Value described = Value::record({{"id", person["id"]}});
    if (!person["fn"].isPresent())
        return described;
    described.set("first_name", person["fn"]);
    described.set("last_name", person["ln"]);
    described.set("sex", person["sex"].text() == "female" ? 1 : 2);
    for (const char* photo : {"photo_rec", "photo_medium_rec", "photo_big"})
        described.set(photo, "img/avatars/" + person["ava"].toText() + ".png");
    return described;
}

Value VkontaktePeople::find(const std::string& method, const Value& query) const
{
    auto respond = [](const Value& response) { return Value::record({{"response", response}}); };
    if (method == "apps.getFriendsList")
        return respond(Value::record({{"items", friends()}}));
    if (method == "friends.getAppUsers")
        return respond(playerIds());
    if (method == "users.get")
        return respond(persons(query["user_ids"].text().value_or("")));
    const bool isCommunity = method == "groups.isMember" || method == "groups.join";
    return isCommunity ? respond(1) : Value();
}

// A post shows first, as it will stand on the player's wall.
Value VkontakteExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    const std::string first = arguments.empty() ? "" : arguments[0].text().value_or("");
    if (function == "getMe") {
        answer(first, me());
    } else if (function == "customGraphRequest" && first == "wall.post" && arguments.size() > 2) {
        const Value post = Json::parse(arguments[1].text().value_or("")).value_or(Value());
        askToTell(arguments[2].toText(), post["message"].text().value_or(""),
                  Value::record({{"post_id", 1}}));
    } else {
        return NetworkExtension::call(function, arguments);
    }
    return {};
}

}

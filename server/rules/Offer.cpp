/*
 * Reads and writes offers in the player's "action" record. An Offer holds just the call and its
 * number, so two objects with the same number see the same fields, and the call must outlive both.
 */
#include "server/rules/Offer.h"

#include "server/actions/Call.h"

namespace quenbrook::server {

namespace {

constexpr std::string_view GROUP = "action";
constexpr std::string_view PRESENCE = "id:";

}

std::vector<Offer> Offer::all(Call& call)
{
    std::vector<Offer> offers;
    // "id:7" yields offer 7, while its other fields, such as "tm:7", are passed over.
    for (const std::string& key : call.player.get(GROUP).keys())
        if (key.starts_with(PRESENCE))
            offers.emplace_back(call, Value(key.substr(PRESENCE.size())).toInt());
    return offers;
}

Offer Offer::ofType(Call& call, std::string_view type)
{
    for (const Offer& offer : all(call))
        if (offer.type() == type)
            return offer;
    return Offer(call, 0);
}

std::string Offer::key(std::string_view field) const
{
    return std::string(field) + ":" + std::to_string(number);
}

std::vector<std::string> Offer::keys() const
{
    std::vector<std::string> keys = call->player.get(GROUP).keys();
    // The ending includes the colon: ":7" matches "tm:7" and "rwrd:2:7", but not "tm:17".
    std::erase_if(keys, [end = key("")](const std::string& name) { return !name.ends_with(end); });
    return keys;
}

Value Offer::operator[](std::string_view field) const
{
    return call->player.get(GROUP, key(field));
}

void Offer::set(std::string_view field, const Value& value)
{
    call->player.set(GROUP, key(field), value);
    // This also marks the offer as running, so setting a field after remove would bring it back.
    call->player.set(GROUP, key("id"), 1);
}

void Offer::remove()
{
    // keys() returns its own list, so fields can be forgotten during the loop.
    for (const std::string& name : keys())
        call->player.forget(GROUP, name);
    call->player.tell(GROUP, key("id"), 0);
}

void Offer::tell(std::string_view field, const Value& value) const
{
    call->player.tell(GROUP, key(field), value);
    call->player.tell(GROUP, key("id"), 1);
}

void Offer::tellAll() const
{
    for (const std::string& name : keys())
        call->player.tell(GROUP, name, call->player.get(GROUP, name));
}

}

#include "server/player/Player.h"

namespace quenbrook::server {

Value part(const Value& whole, const ValueKey& key)
{
    Value found = whole[key];
    if (found.isPresent())
        return found;
    return whole.set(key, Value::record())[key];
}

Player::Player(Value record, Value reply)
    : kept(record.isPresent() ? record
                              : Value::record({{"user", Value::record()}, {"notes", Value::record()}})),
      reply(reply)
{
}

void Player::set(const ValueKey& key, Value value)
{
    keep(key, value);
    tell(key, value);
}

void Player::set(std::string_view group, const ValueKey& key, Value value)
{
    keep(group, key, value);
    tell(group, key, value);
}

void Player::keep(const ValueKey& key, Value value)
{
    user().set(key, value);
    changed = true;
}

void Player::keep(std::string_view group, const ValueKey& key, Value value)
{
    part(user(), group).set(key, value);
    changed = true;
}

void Player::tell(const ValueKey& key, Value value)
{
    part(reply, "user").set(key, value);
}

void Player::tell(std::string_view group, const ValueKey& key, Value value)
{
    part(part(reply, "user"), group).set(key, value);
}

void Player::forget(std::string_view group, const ValueKey& key)
{
    if (const Value held = user()[group]; held.isPresent())
        held.remove(key);
    changed = true;
}

void Player::setNote(const ValueKey& key, Value value)
{
    kept["notes"].set(key, value);
    changed = true;
}

void Player::give(int item, int count)
{
    add(item, count);
    reportCount(item);
}

void Player::take(int item, int count)
{
    if (count < 0 || this->count(item) < count)
        throw Refused("not enough of item " + std::to_string(item));
    give(item, -count);
}

void Player::giveInWindow(const std::string& window, const Value& items)
{
    const Value drop = part(part(reply, "drop"), window);
    for (const auto& [key, count] : items.entries()) {
        const int item = Value(key).toInt();
        drop.set(item, drop[item].toInt() + count.toInt());
        add(item, count.toInt());
        if (reply["user"]["items"].has(item))
            reportCount(item);
    }
}

void Player::add(int item, int count)
{
    keep("items", item, this->count(item) + count);
    if (count > 0)
        gains.set(item, gained(item) + count);
}

void Player::reportCount(int item)
{
    int waiting = 0;
    for (const auto& [window, items] : reply["drop"].entries())
        if (window != "item")
            waiting += items[item].toInt();
    tell("items", item, count(item) - waiting);
}

}

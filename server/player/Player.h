#pragma once

#include "platform/base/Value.h"

#include <stdexcept>
#include <string>
#include <string_view>

namespace quenbrook::server {

// Items that the rules name.
constexpr int COINS = 1;
constexpr int GEMS = 2;
constexpr int EXPERIENCE = 3;

// The record below a key, made when it is missing.
Value part(const Value& whole, const ValueKey& key);

// What the rules don't allow. Nothing of the action is kept, and the client gets the text.
class Refused : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// One player's record. Its `user` part has the form in which clients get it, key by key; whatever changes
// there also goes into the reply.
class Player {
public:
    Player(Value record, Value reply);

    Value record() const { return kept; }
    bool isChanged() const { return changed; }

    // `get("level")`, `get("maps", "id:3")`
    Value get(const ValueKey& key) const { return user()[key]; }
    Value get(std::string_view group, const ValueKey& key) const { return user()[group][key]; }
    void set(const ValueKey& key, Value value);
    void set(std::string_view group, const ValueKey& key, Value value);
    // One half each: kept without a word to the client, and told without being kept.
    void keep(const ValueKey& key, Value value);
    void keep(std::string_view group, const ValueKey& key, Value value);
    void tell(const ValueKey& key, Value value);
    void tell(std::string_view group, const ValueKey& key, Value value);
    // The client is not told.
    void forget(std::string_view group, const ValueKey& key);

    // Notes that only the server reads.
    Value note(const ValueKey& key) const { return kept["notes"][key]; }
    void setNote(const ValueKey& key, Value value);

    int level() const { return get("level").toInt(); }
    int count(int item) const { return get("items", item).toInt(); }
    // How many have come in this request.
    int gained(int item) const { return gains[item].toInt(); }
    void give(int item, int count);
    // Refused when the player has less.
    void take(int item, int count);
    // The client counts these items itself when it closes the window of that name.
    void giveInWindow(const std::string& window, const Value& items);

private:
    Value user() const { return kept["user"]; }
    void add(int item, int count);
    void reportCount(int item);

    Value kept;
    Value reply;
    Value gains = Value::record();
    bool changed = false;
};

}

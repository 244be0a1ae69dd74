/*
 * Encodes a player's record and saves it, after thinning out what others have added when it has
 * grown too large. The trimming changes the caller's record itself, one step at a time, until that
 * part fits its room or nothing is left that may go.
 */
#include "server/player/Keeping.h"

#include "platform/data/Amf3.h"
#include "server/store/Store.h"

namespace quenbrook::server {

namespace {

constexpr size_t LARGEST_RECORD = 256 << 10;
constexpr size_t ROOM_FOR_OTHERS = 64 << 10;

// Letters, invitations, presents, and the run of the present opponent.
size_t sizeOfOthers(const Value& record)
{
    const Value user = record["user"], notes = record["notes"];
    size_t size = 0;
    for (const Value& part : {user["cntc"], user["cmmnt"], notes["gifts"], notes["duel"]})
        if (part.isPresent())
            size += Amf3::encode(part).size();
    return size;
}

Value withoutFirst(const Value& list)
{
    const std::vector<Value> entries = list.values();
    Value rest = Value::list();
    for (size_t i = 1; i < entries.size(); ++i)
        rest.add(entries[i]);
    return rest;
}

// What lay in the oldest present comes with the next one.
void joinPresents(const Value& notes)
{
    // An oldest present of 2 a and a next one of 1 a and 1 b leave one of 3 a and 1 b. The sums go
    // into copies, so the old list stays as it was until the new one replaces it.
    const Value rest = withoutFirst(notes["gifts"]);
    const Value items = rest[0]["items"].deepCopy();
    for (const auto& [item, count] : notes["gifts"][0]["items"].entries())
        items.set(item, items[item].toInt() + count.toInt());
    rest.set(0, rest[0].deepCopy().set("items", items));
    notes.set("gifts", rest);
}

// False when nothing is left that may go.
bool dropOldest(const Value& record)
{
    const Value user = record["user"], notes = record["notes"];
    if (user["cntc"].size() > 0)
        user.set("cntc", withoutFirst(user["cntc"]));
    else if (notes["gifts"].size() > 1)
        joinPresents(notes);
    else if (notes["duel"].isPresent())
        notes.remove("duel");
    else
        return false;
    return true;
}

}

bool keepPlayer(Store& store, int64_t player, const Value& record)
{
    Bytes bytes = Amf3::encode(record);
    if (bytes.size() > LARGEST_RECORD) {
        while (sizeOfOthers(record) > ROOM_FOR_OTHERS && dropOldest(record)) {
        }
        bytes = Amf3::encode(record);
        // What others have added doesn't count against the player: the rest may still take up 256
        // KiB. Beyond that nothing is saved.
        if (bytes.size() > LARGEST_RECORD + sizeOfOthers(record))
            return false;
    }
    store.savePlayer(player, bytes);
    return true;
}

}

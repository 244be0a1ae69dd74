#include "userData/pvp/PVPPlayer.h"

namespace quenbrook {

namespace {

// The room names what it knows of everybody by key and uid.
Value recordOf(const std::string& uid, const Value& room)
{
    return Value::record(
        {{"uid", uid}, {"fn", room["fn:" + uid]}, {"ln", room["ln:" + uid]}, {"ava", room["avt:" + uid]}});
}

}

PVPPlayer::PVPPlayer(const std::string& uid, const Value& room) : Player(recordOf(uid, room)) {}

void PVPPlayer::update(int newPlace, const Value& room)
{
    place = newPlace;
    if (Value sent = room["sc:" + getUid()]; sent.isPresent())
        score = sent.toInt();
}

}

#pragma once

#include "core/GameLoad.h"
#include "platform/base/Bytes.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Every reply of the game server goes through here before its caller looks at it.
class AMF {
public:
    static constexpr auto READ_ERROR = "amf read error";
    static constexpr auto VERSION_ERROR = "app version error";

    // Decodes a reply and carries out what the server attaches to any of them: texts, errors, versions,
    // analytics events, changes of the player's state, the time. Callers test `error` on the result.
    static Value read(const Bytes& data, bool changeUserData = true, bool bySocket = false);
    static Value read(const Value& decoded, bool changeUserData = true);
    // What a reply changes of the player's state, for those that were read without it.
    static void changeUser(const Value& reply);

    // The message of a second copy or of an outdated client has been shown. No further window opens then.
    inline static const PerLoad<bool> wasSskError;
};

}

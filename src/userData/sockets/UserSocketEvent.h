#pragma once

#include "platform/base/Event.h"
#include "userData/sockets/SocketController.h"

namespace quenbrook {

// The connection to a socket server came up or broke, sent on `Game`.
class UserSocketEvent : public Event {
public:
    UserSocketEvent(const char* type, SocketController& socket) : Event(type), socket(&socket) {}

    static constexpr auto CONNECTED = "socket connected";
    static constexpr auto DISCONNECTED = "socket disconnected";

    SocketController& getSocket() const { return *socket; }

private:
    Ref<SocketController> socket;
};

}

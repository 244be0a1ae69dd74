#pragma once

#include "platform/base/Callback.h"
#include "platform/net/TcpSocket.h"

#include <string>

namespace quenbrook {

// Asks a server, on a port of its own, whether games may connect to another of its ports.
class SocketPolicy : public Disposable {
public:
    // No answer counts as a refusal.
    SocketPolicy(std::string host, int policyPort, int wantedPort, Callback<bool> onAnswer);

    // Whether a policy document opens the port: to-ports="4501", "80,4501" or "4000-4999", or "*" for all.
    static bool grants(std::string_view document, int port);

protected:
    void onMade() override;

private:
    void ask();
    void read(ByteView bytes);
    void answer(bool isGranted);

    const std::string host;
    const int policyPort;
    const int wantedPort;
    Callback<bool> onAnswer;
    Ref<TcpSocket> socket;
    std::string document;
};

}

#include "platform/net/SocketPolicy.h"

#include "platform/base/Text.h"
#include "platform/data/Xml.h"

namespace quenbrook {

namespace {

constexpr std::string_view REQUEST("<policy-file-request/>\0", 23);
constexpr size_t LONGEST_DOCUMENT = 64 << 10;
constexpr double LONGEST_WAIT = 10;

bool isAmong(const std::string& ports, int port)
{
    for (const std::string& range : split(ports, ",")) {
        const std::vector<std::string> ends = split(range, "-");
        if (range == "*" || (Value(ends.front()).toInt() <= port && port <= Value(ends.back()).toInt()))
            return true;
    }
    return false;
}

}

SocketPolicy::SocketPolicy(std::string host, int policyPort, int wantedPort, Callback<bool> onAnswer)
    : host(std::move(host)), policyPort(policyPort), wantedPort(wantedPort), onAnswer(std::move(onAnswer))
{
}

bool SocketPolicy::grants(std::string_view document, int port)
{
    for (const XmlElement& rule : XmlElement::parse(document).children("allow-access-from"))
        if (isAmong(rule["to-ports"].toText(), port))
            return true;
    return false;
}

void SocketPolicy::onMade()
{
    socket = make<TcpSocket>(TcpSocket::Handlers{.onConnect = Callback(this, &SocketPolicy::ask),
                                                 .onData = Callback(this, &SocketPolicy::read),
                                                 .onClose = Callback(this, [this] { answer(false); })});
    socket->open(host, policyPort);
}

void SocketPolicy::ask()
{
    socket->write(REQUEST);
    socket->expectAnswer(LONGEST_WAIT);
}

void SocketPolicy::read(ByteView bytes)
{
    document += textOf(bytes);
    if (const size_t end = document.find('\0'); end != std::string::npos)
        answer(grants(std::string_view(document).substr(0, end), wantedPort));
    else if (document.size() > LONGEST_DOCUMENT)
        answer(false);
    else
        socket->expectAnswer(LONGEST_WAIT);
}

void SocketPolicy::answer(bool isGranted)
{
    socket->close();
    fireOnce(onAnswer, isGranted);
}

}

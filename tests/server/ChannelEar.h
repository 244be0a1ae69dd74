#pragma once

#include "platform/base/Value.h"

#include <asio.hpp>

#include <string>

namespace quenbrook::server {

// A client of the channels that does nothing but listen.
class ChannelEar {
public:
    // To the server that a lookup's reply names.
    explicit ChannelEar(const Value& lookup);

    void send(const std::string& text) { connection << text << std::flush; }
    void subscribe(const Value& channel) { send("subscribe " + channel["name"].toText() + "\r\n"); }
    // Up to a byte, or all that comes before the server closes.
    std::string read(char end);
    // The next message, or none when the server closes or is silent for long.
    Value next();
    // Messages up to the first that has an entry: "global.cmmnt.newmsg".
    Value nextWith(const std::string& path);

private:
    asio::ip::tcp::iostream connection;
};

Value entryAt(const Value& record, const std::string& path);

}

/*
 * Connects to the channel server named in a lookup's reply and reads its messages, each a line
 * with "$" and a length, followed by that many bytes of AMF3.
 */
#include "tests/server/ChannelEar.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"

namespace quenbrook::server {

ChannelEar::ChannelEar(const Value& lookup)
{
    const Value server = lookup["msrv"]["servers"]["1"];
    // The time runs from here for the whole connection, reads included, and does not start again
    // with each message.
    connection.expires_after(std::chrono::seconds(60));
    connection.connect(server["host"].toText(), server["port"].toText());
}

std::string ChannelEar::read(char end)
{
    std::string text;
    std::getline(connection, text, end);
    return text;
}

Value ChannelEar::next()
{
    const std::string head = read('\n');
    if (!head.starts_with('$'))
        return {};
    // "$12" announces 12 bytes after the line break.
    Bytes message(std::stoul(head.substr(1)));
    connection.read(reinterpret_cast<char*>(message.data()), static_cast<std::streamsize>(message.size()));
    return Amf3::decode(message).value_or(Value());
}

Value ChannelEar::nextWith(const std::string& path)
{
    // Messages without the entry are read and dropped, so a later call can't find them.
    Value message = next();
    while (message.isPresent() && !entryAt(message, path).isPresent())
        message = next();
    return entryAt(message, path);
}

Value entryAt(const Value& record, const std::string& path)
{
    Value entry = record;
    for (const std::string& key : split(path, "."))
        entry = entry[key];
    return entry;
}

}

#include "platform/net/HttpExchange.h"

#include "platform/base/Text.h"

namespace quenbrook {

namespace {

std::string formOf(const Value& fields)
{
    std::vector<std::string> pairs;
    for (const ValueEntry& field : fields.entries())
        pairs.push_back(encodeUriComponent(field.key) + "=" + encodeUriComponent(field.value.toText()));
    return join(pairs, "&");
}

}

HttpExchange::HttpExchange(HttpRequest given) : request(std::move(given))
{
    if (request.method == HttpMethod::Get)
        return;
    bool isForm = !request.body.isPresent() || request.body.isRecord();
    body = isForm ? formOf(request.body) : request.body.toText();
    if (request.contentType.empty())
        request.contentType = isForm ? "application/x-www-form-urlencoded" : "application/octet-stream";
}

bool HttpExchange::take(ByteView bytes)
{
    if (received.size() + bytes.size() > request.sizeLimit) {
        fail(HttpFailure::Kind::Io, "the reply is too large");
        return false;
    }
    received.insert(received.end(), bytes.begin(), bytes.end());
    bytesSeen += bytes.size();
    return true;
}

void HttpExchange::fail(HttpFailure::Kind kind, std::string text)
{
    if (!failure)
        failure = HttpFailure{kind, std::move(text)};
    isOver = true;
}

}

#include "server/actions/Call.h"

#include "platform/data/Amf3.h"

namespace quenbrook::server {

std::string Call::text(std::string_view name) const
{
    const auto found = request.query.find(std::string(name));
    return found == request.query.end() ? "" : found->second;
}

Value Call::body() const
{
    return Amf3::decode(request.body).value_or(Value());
}

}

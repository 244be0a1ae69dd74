#include "server/actions/Call.h"

#include "platform/data/Amf3.h"

namespace quenbrook::server {

Value Call::body() const
{
    return Amf3::decode(request.body).value_or(Value());
}

}

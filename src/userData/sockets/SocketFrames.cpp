#include "userData/sockets/SocketFrames.h"

#include <algorithm>

namespace quenbrook {

bool SocketFrames::next(ByteView& bytes)
{
    while (!bytes.empty() && step != Step::BROKEN) {
        if (step != Step::PAYLOAD) {
            read(bytes.front());
            bytes = bytes.subspan(1);
            continue;
        }
        const size_t part = std::min(bytes.size(), static_cast<size_t>(length) - payload.size());
        payload.insert(payload.end(), bytes.begin(), bytes.begin() + static_cast<ptrdiff_t>(part));
        bytes = bytes.subspan(part);
        if (payload.size() < static_cast<size_t>(length))
            return false;
        step = Step::BETWEEN;
        return true;
    }
    return false;
}

void SocketFrames::read(uint8_t byte)
{
    if (step == Step::BETWEEN && byte == '$') {
        step = Step::DIGITS;
        length = -1;
    } else if (step == Step::DIGITS && byte == '\r')
        step = Step::LINE_END;
    else if (step == Step::DIGITS)
        readDigit(byte);
    else if (step == Step::LINE_END && byte == '\n')
        beginPayload();
}

void SocketFrames::readDigit(uint8_t digit)
{
    length = std::max(length, 0) * 10 + (digit - '0');
    if (digit < '0' || digit > '9' || length > LONGEST)
        step = Step::BROKEN;
}

void SocketFrames::beginPayload()
{
    payload.clear();
    if (length < 0)
        step = Step::BROKEN;
    else
        step = length == 0 ? Step::BETWEEN : Step::PAYLOAD;
}

}

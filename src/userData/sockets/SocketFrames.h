#pragma once

#include "platform/base/Bytes.h"

#include <utility>

namespace quenbrook {

// Cuts what comes from a socket server into its messages: "$", the length in digits, CR LF, and so many
// bytes. Whatever else stands between two messages is skipped.
class SocketFrames {
public:
    static constexpr int LONGEST = 1 << 20;

    // Takes bytes up to the end of a message, if they reach so far.
    bool next(ByteView& bytes);
    Bytes takeMessage() { return std::exchange(payload, {}); }
    // The length makes no sense: where the next message begins can't be known.
    bool isBroken() const { return step == Step::BROKEN; }

private:
    enum class Step { BETWEEN, DIGITS, LINE_END, PAYLOAD, BROKEN };

    void read(uint8_t byte);
    void readDigit(uint8_t digit);
    void beginPayload();

    Step step = Step::BETWEEN;
    int length = -1;
    Bytes payload;
};

}

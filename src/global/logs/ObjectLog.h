#pragma once

namespace quenbrook {

class Value;

// Dumps records into the log.
struct ObjectLog {
    // Nested entries are indented.
    static void of(const Value& object, int level = 0);
};

}

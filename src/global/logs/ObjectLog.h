#pragma once

namespace quenbrook {

class Value;

// Dumps records into the log.
struct ObjectLog {
    // Nested entries are indented.
    static void of(const Value& object, int level = 0);
    // The first level alone.
    static void objectTrace(const Value& object);
};

}

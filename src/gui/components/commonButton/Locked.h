#pragma once

namespace quenbrook {

// What a locked button looks like. It takes no taps either way.
enum class Locked { GREY, HIDDEN, AS_BEFORE };

}

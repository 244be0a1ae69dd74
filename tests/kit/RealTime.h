#pragma once

namespace quenbrook {

// Workers, and servers behind sockets, take real time, of which a busy machine needs more. A test that goes
// on in the game's time lets them catch up, so that a second is enough for the same everywhere.
class RealTime {
public:
    // The game's clock stands meanwhile.
    static void awaitWorkers();
    // And what comes through the net.
    static void awaitReplies();
};

}

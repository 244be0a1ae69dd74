#pragma once

namespace quenbrook {

struct UserQuestState {
    // Offered, not taken yet.
    static constexpr int NOT_TAKEN = 1;
    static constexpr int ACTIVE = 2;
    // Its prize waits.
    static constexpr int FINISH = 3;
};

}

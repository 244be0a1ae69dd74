#pragma once

namespace quenbrook {

// Levels of Android's interface that the game tells apart.
struct AndroidSDKVersion {
    static constexpr int UNKNOWN = -1;
    static constexpr int JELLY_BEAN_MR1 = 17;
    static constexpr int KITKAT_WATCH = 20;
};

}

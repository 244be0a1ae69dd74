/*
 * Numbers the kinds of build from 1 and names them in a table that must keep the order of the
 * numbers.
 */
#pragma once

namespace quenbrook {

struct BuildType {
    static constexpr int WEB_LOCAL = 1;
    static constexpr int WEB = 2;
    static constexpr int MOBILE_ANDROID = 3;
    static constexpr int MOBILE_IOS = 4;
    static constexpr int MOBILE_LOCAL = 5;

    // By type minus 1.
    static constexpr const char* TYPES[] = {"WEB_LOCAL", "WEB", "MOBILE_ANDROID", "MOBILE_IOS",
                                            "MOBILE_LOCAL"};
};

}

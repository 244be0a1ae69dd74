/*
 * Holds string constants and nothing else; ERROR and STATUS_ERROR share the text "error", one as a
 * key, the other as a word under STATUS.
 */
#pragma once

namespace quenbrook {

// The keys and words of an extension's answer.
struct EventsHelper {
    static constexpr auto STATUS = "status";
    static constexpr auto STATUSINFO = "statusInfo";
    static constexpr auto ERROR = "error";

    static constexpr auto STATUS_OK = "ok";
    static constexpr auto STATUS_ERROR = "error";
    static constexpr auto STATUS_CANCELED = "canceled";

    static constexpr auto INFO_UNSUPPORTED = "Platform not supported";
};

}

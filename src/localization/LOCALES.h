/*
 * Gives the language codes as constants and tells which of them need the special font.
 */
#pragma once

#include <string_view>

namespace quenbrook {

struct LOCALES {
    static constexpr auto RU = "ru";
    static constexpr auto EN = "en";
    static constexpr auto DE = "de";
    static constexpr auto ES = "es";
    static constexpr auto FR = "fr";
    static constexpr auto PL = "pl";
    static constexpr auto PT = "pt";
    static constexpr auto NL = "nl";
    static constexpr auto BE = "be";
    static constexpr auto TG = "tg";
    static constexpr auto UA = "ua";
    static constexpr auto UK = "uk";
    static constexpr auto KA = "ka";
    static constexpr auto KK = "kk";
    static constexpr auto KY = "ky";
    static constexpr auto TK = "tk";
    static constexpr auto UZ = "uz";
    static constexpr auto TT = "tt";
    static constexpr auto BA = "ba";
    static constexpr auto HY = "hy";
    static constexpr auto AZ = "az";
    static constexpr auto JA = "ja";
    static constexpr auto IT = "it";
    static constexpr auto ZH = "zh";
    static constexpr auto KO = "ko";
    static constexpr auto TH = "th";

    /* Compares the whole code exactly: "ja" gives true, "JA" or "ja-JP" false. Korean is among
       them here, while Localization::init adds no breaks for it, since it is written with spaces. */
    static constexpr bool needSpecialFont(std::string_view locale)
    {
        return locale == JA || locale == ZH || locale == KO || locale == TH;
    }
};

}

/*
 * Covers the coding, decoding, ordering and cutting of UTF-8 text, and the conversion of seconds
 * to local dates. Several functions think in other units than bytes: escape and compareUnits in
 * UTF-16, cut and characters in code points, and the examples are chosen where these differ.
 */
#include "platform/base/Text.h"
#include "platform/base/Dates.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

using Parts = std::vector<std::string>;

TEST(Texts, AreCodedForQueriesAndAddresses)
{
    struct Case {
        std::string text, escaped, uri, component;
    };
    // In escape, units below 256 become two digits and others %u with four, so the dragon gives a
    // surrogate pair. The URI forms code the bytes of UTF-8 instead, and the component form also
    // covers + / * and @.
    const std::vector<Case> cases = {
        {"ü Ж", "%FC%20%u0416", "%C3%BC%20%D0%96", "%C3%BC%20%D0%96"},
        {"a+b/c*@_-.", "a+b/c*@_-.", "a+b/c*@_-.", "a%2Bb%2Fc%2A%40_-."},
        {"🐉~", "%uD83D%uDC09%7E", "%F0%9F%90%89~", "%F0%9F%90%89~"},
        {"50%?[1]", "50%25%3F%5B1%5D", "50%25?%5B1%5D", "50%25%3F%5B1%5D"},
    };
    for (const Case& entry : cases) {
        EXPECT_EQ(escape(entry.text), entry.escaped);
        EXPECT_EQ(unescape(entry.escaped), entry.text);
        EXPECT_EQ(encodeUri(entry.text), entry.uri);
        EXPECT_EQ(encodeUriComponent(entry.text), entry.component);
        EXPECT_EQ(decodeUri(entry.component), entry.text);
    }
}

TEST(Texts, DecodeBrokenSequencesToThemselves)
{
    // A lone %C3 begins a character that never ends, so it stays as written, while the valid codes
    // around it are decoded.
    EXPECT_EQ(decodeUri("100% %zz %C3 %41 %C3%BC%"), "100% %zz %C3 A ü%");
    EXPECT_EQ(unescape("100% %u04 Ж%zz%uD83D"), "100% %u04 Ж%zz\uFFFD");
}

TEST(Texts, DecodeMarkupOnlyWhereItIsSome)
{
    // It is all or nothing: one part that is no valid markup, such as a bare & or &#0;, leaves the
    // whole text untouched, even the &amp; beside it.
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"salt & pepper", "salt & pepper"}, {"salt &amp; pepper", "salt & pepper"},
        {"5 &lt; 6<br/>more", "5 < 6"},     {"5 < 6 > 2", "5 < 6 > 2"},
        {"&#1046;&#x416;", "ЖЖ"},           {"&#0; &amp;", "&#0; &amp;"},
        {"<3 you &amp;", "<3 you &amp;"},   {"", ""},
    };
    for (const auto& [text, decoded] : cases)
        EXPECT_EQ(decodeMarkup(text), decoded);
}

TEST(Texts, AreOrderedAsTheServerOrdersThem)
{
    // The dragon's code point is the higher one, but its first UTF-16 unit, D83D, is below FF01.
    EXPECT_LT(compareUnits("🐉", "！"), 0);
    EXPECT_GT(compareUnits("b", "ab"), 0);
    EXPECT_EQ(compareUnits("Ж", "Ж"), 0);
}

TEST(Texts, AreCutByCharacters)
{
    EXPECT_EQ(upper("straße Жук é"), "STRAßE ЖУК É");
    EXPECT_EQ(lower("ÄБ"), "äб");
    EXPECT_EQ(characters("aЖ🐉"), (Parts{"a", "Ж", "🐉"}));
    EXPECT_EQ(characters("a\xFF\xC3"), (Parts{"a", "\xFF", "\xC3"}));
    EXPECT_EQ(cut("Ж🐉x", 2), "Ж🐉");
    EXPECT_EQ(cut("ab", 9), "ab");
    EXPECT_EQ(cut("ab", 0), "");
    // Four code points would part the e from its accent, so the cut moves back before both.
    EXPECT_EQ(cut("cafe\u0301", 4), "caf") << "no accent is left behind";
    EXPECT_EQ(cut("🇫🇷🇬🇧", 3), "🇫🇷") << "no half of a flag";
    EXPECT_EQ(cut("a👩‍🚀", 3), "a");
    // Moving back here would leave nothing, so the letter stays with the accents that fit.
    EXPECT_EQ(cut("e\u0301\u0301\u0301", 2), "e\u0301") << "however many accents";
    EXPECT_EQ(split("7:", ":"), (Parts{"7", ""}));
    EXPECT_EQ(split("7", ":"), Parts{"7"});
    EXPECT_EQ(split("", ":"), Parts{""});
    EXPECT_EQ(join({"", "a", ""}, ", "), ", a, ");
    EXPECT_EQ(replaceAll("a.b.c", ".", ""), "abc");
}

TEST(Dates, AreThoseOfTheZone)
{
    EXPECT_EQ(dateText(localDate(1708902000, 0)), "2024.02.25 23:00:00");
    // The zone is in minutes to be subtracted, so -180 is three hours ahead and 23:00 becomes
    // 02:00 of the next day.
    LocalDate date = localDate(1708902000, -180);
    EXPECT_EQ(dateText(date), "2024.02.26 02:00:00");
    // Months count from 0, so 1 is February; weekdays count from Sunday as 0, so 1 is Monday.
    EXPECT_EQ(date.month, 1);
    EXPECT_EQ(date.weekday, 1);
    // A second before the epoch belongs to the last hour of the day before, so division must round
    // down.
    EXPECT_EQ(localDate(-1, 0).hours, 23);
}

}
}

/*
 * Pins down how a dynamic value converts to integers, reals and text, how it compares, and how
 * records and lists order and share their entries. One table covers the conversions; the other
 * tests build small records in place and change them. Handles to the same record see each other's
 * changes, and a deep copy parts them.
 */
#include "platform/base/Value.h"

#include <gtest/gtest.h>

#include <cmath>

namespace quenbrook {
namespace {

constexpr double NOT_A_NUMBER = std::numeric_limits<double>::quiet_NaN();

TEST(Values, ConvertByOneTable)
{
    struct Case {
        Value value;
        // toUint() must give the same 32 bits, so the loop casts this number instead of keeping
        // another column.
        int32_t whole;
        double real;
        std::string text;
        bool isPresent;
        bool isSet;
    };
    // Whole numbers are cut toward zero and wrap modulo 2^32: 3000000000 - 4294967296 =
    // -1294967296. NaN and infinity become 0. A string counts as a number only if all of it is
    // one, apart from the spaces around it.
    const std::vector<Case> cases = {
        {{}, 0, NOT_A_NUMBER, "null", false, false},
        {true, 1, 1, "true", true, true},
        {false, 0, 0, "false", true, false},
        {0, 0, 0, "0", true, false},
        {-7.9, -7, -7.9, "-7.9", true, true},
        {3.0, 3, 3, "3", true, true},
        {0.1 + 0.2, 0, 0.1 + 0.2, "0.30000000000000004", true, true},
        {1e20, 1661992960, 1e20, "100000000000000000000", true, true},
        {100000.0, 100000, 100000, "100000", true, true},
        {1e-7, 0, 1e-7, "1e-7", true, true},
        {1.5e300, 0, 1.5e300, "1.5e+300", true, true},
        {3000000000u, -1294967296, 3e9, "3000000000", true, true},
        {uint64_t(1) << 63, 0, 9223372036854775808.0, "9223372036854775808", true, true},
        {NOT_A_NUMBER, 0, NOT_A_NUMBER, "NaN", true, false},
        {HUGE_VAL, 0, HUGE_VAL, "Infinity", true, true},
        {"", 0, NOT_A_NUMBER, "", true, false},
        {"0", 0, 0, "0", true, true},
        {" 41.8 ", 41, 41.8, " 41.8 ", true, true},
        {"+.5", 0, 0.5, "+.5", true, true},
        {"12a", 0, NOT_A_NUMBER, "12a", true, true},
        {"nan", 0, NOT_A_NUMBER, "nan", true, true},
        {"+-1", 0, NOT_A_NUMBER, "+-1", true, true},
        {Value::record(), 0, NOT_A_NUMBER, "", true, true},
    };
    for (const Case& entry : cases) {
        SCOPED_TRACE(entry.text);
        EXPECT_EQ(entry.value.toInt(), entry.whole);
        EXPECT_EQ(entry.value.toUint(), static_cast<uint32_t>(entry.whole));
        // NaN is unequal even to itself, so EXPECT_EQ would fail here.
        if (std::isnan(entry.real))
            EXPECT_TRUE(std::isnan(entry.value.toReal()));
        else
            EXPECT_EQ(entry.value.toReal(), entry.real);
        EXPECT_EQ(entry.value.toText(), entry.text);
        EXPECT_EQ(entry.value.isPresent(), entry.isPresent);
        EXPECT_EQ(entry.value.isSet(), entry.isSet);
    }
    EXPECT_EQ(Value().text(), std::nullopt);
    EXPECT_EQ(Value("").text(), "");
}

TEST(Values, EqualLoosely)
{
    const std::vector<std::pair<Value, Value>> equal = {{"0", 0}, {0, ""}, {1, true}, {" 2.0", 2}, {{}, {}}};
    // Loose equality doesn't carry over: "0" and "" both equal 0 but not each other.
    const std::vector<std::pair<Value, Value>> different = {
        {{}, 0}, {{}, ""}, {"0", ""}, {1, "true"}, {NOT_A_NUMBER, NOT_A_NUMBER}, {0, Value::record()}};
    for (const auto& [a, b] : equal)
        EXPECT_TRUE(a.equalsLoosely(b) && b.equalsLoosely(a)) << a.toText() << " and " << b.toText();
    for (const auto& [a, b] : different)
        EXPECT_FALSE(a.equalsLoosely(b) || b.equalsLoosely(a)) << a.toText() << " and " << b.toText();
}

TEST(Values, ShareTheirEntriesAndKeepTheirOrder)
{
    Value reply =
        Value::record({{"user", Value::record({{"name", "Ann"}, {"gone", nullptr}})}, {"10", "ten"}});
    // This is a handle to the nested record, so what is set through it shows in reply as well.
    Value user = reply["user"];
    user.set("id", 7);
    // Setting a key that exists keeps its place, while the new id goes last.
    user.set("name", "Bea");
    EXPECT_EQ(reply["user"].keys(), (std::vector<std::string>{"name", "gone", "id"}));
    EXPECT_EQ(reply["user"]["name"].toText(), "Bea");
    EXPECT_TRUE(user.has("gone"));
    EXPECT_FALSE(user["gone"].isPresent());
    EXPECT_FALSE(user.has("never"));
    // A missing key reads as an absent value, which can be read further, but setting an entry on
    // it throws.
    EXPECT_FALSE(reply["user"]["cmmnt"]["id"].isPresent());
    EXPECT_EQ(reply[10].toText(), "ten");
    EXPECT_THROW(reply["nothing"].set("id", 1), std::logic_error);

    Value copy = reply.deepCopy();
    copy["user"].set("id", 8);
    EXPECT_EQ(user["id"].toInt(), 7);
    EXPECT_FALSE(copy.equalsDeeply(reply));
    // 7.0 equals 7, so this takes away the only difference.
    copy["user"].set("id", 7.0);
    EXPECT_TRUE(copy.equalsDeeply(reply));
}

TEST(Values, FindThousandsOfKeysWhileTheyComeAndGo)
{
    Value record = Value::record();
    for (int i = 3000; i > 0; --i)
        record.set(i, i);
    // Removes 1, 4, 7 and so on up to 2998, which is 1000 keys, and leaves 2000.
    for (int i = 1; i <= 3000; i += 3)
        record.remove(i);
    record.set(2, "two");
    EXPECT_EQ(record.size(), 2000u);
    EXPECT_EQ(record.keys().front(), "3000");
    EXPECT_EQ(record.keysByNumber()[0], "2");
    EXPECT_EQ(record["2"].toText(), "two");
    // Starts at 3, since key 1 is gone and key 2 holds a text. Removed keys read as 0.
    for (int i = 3; i <= 3000; ++i)
        ASSERT_EQ(record[i].toInt(), i % 3 == 1 ? 0 : i);
}

TEST(Values, ListsMayHaveGapsAndNamedEntries)
{
    Value list = Value::namedList({{"2", "c"}, {"star", 3}, {"1", "b"}});
    EXPECT_EQ(list[1].toText(), "b");
    EXPECT_EQ(list.keys(), (std::vector<std::string>{"2", "star", "1"}));
    // The first three keys stood in the order given. Setting index 0 puts the numbered ones in
    // rising order, before the named one.
    list.set(0, "a");
    EXPECT_EQ(list.keys(), (std::vector<std::string>{"0", "1", "2", "star"}));
    list.remove("1");
    EXPECT_EQ(list.keys(), (std::vector<std::string>{"0", "2", "star"}));
    EXPECT_EQ(list["2"].toText(), "c");
    // Goes to index 3, after the highest one, and not into the gap at 1.
    list.add("d");
    EXPECT_EQ(list[3].toText(), "d");
    EXPECT_EQ(list["03"].isPresent(), false);
    EXPECT_EQ(Value::list({1, "x"}).add(5).size(), 3u);
}

TEST(Values, MayBeChangedWhileTheyAreReadAndMayHoldThemselves)
{
    Value record = Value::record({{"a", 1}, {"b", 2}, {"ssk", "secret"}});
    for (auto& [key, entry] : record.entries())
        if (entry.toInt() == 1)
            record.remove(key);
    record.set("self", record);
    record.set("list", Value::list({5}));
    EXPECT_EQ(record.dump(), "[b] -> 2\n[ssk] -> ***\n[self] -> \n[list] -> \n\t[0] -> 5\n");
    // The copy's self leads back to the copy and not to the original, so a change through it shows
    // in copy alone.
    Value copy = record.deepCopy();
    copy["self"].set("b", 3);
    EXPECT_EQ(copy["b"].toInt(), 3);
    EXPECT_EQ(record["b"].toInt(), 2);
    copy.remove("self");
    record.remove("self");
}

}
}

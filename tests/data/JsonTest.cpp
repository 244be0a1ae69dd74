/*
 * Checks that values are written as an exact text and that this text reads back as an equal value.
 * Broken texts and nesting beyond 100 levels give no value, while writing a value that contains
 * itself throws.
 */
#include "platform/data/Json.h"

#include <gtest/gtest.h>

#include <cmath>

namespace quenbrook {
namespace {

TEST(Json, ReadsBackWhatItWrites)
{
    // 9007199254740993 is 2^53 + 1, which a double can't hold, so whole numbers have to keep their
    // digits. The keys "10" and "9" stay in the order they were given.
    const std::vector<std::pair<Value, std::string>> cases = {
        {{}, "null"},
        {false, "false"},
        {-12, "-12"},
        {0.1, "0.1"},
        {1e300, "1e+300"},
        {9007199254740993, "9007199254740993"},
        {"a\"b\\c\n\x01 é🐉/", R"("a\"b\\c\n\u0001 é🐉/")"},
        {R"({"orderId":"1.2","t": 1})", R"("{\"orderId\":\"1.2\",\"t\": 1}")"},
        {Value::record(), "{}"},
        {Value::list(), "[]"},
        {Value::record({{"z", 1}, {"a", Value::list({1, "x", nullptr})}, {"10", true}, {"9", ""}}),
         R"({"z":1,"a":[1,"x",null],"10":true,"9":""})"},
    };
    for (const auto& [value, text] : cases) {
        EXPECT_EQ(Json::write(value), text);
        std::optional<Value> read = Json::parse(text);
        ASSERT_TRUE(read) << text;
        EXPECT_TRUE(read->equalsDeeply(value)) << text;
    }
    EXPECT_EQ(Json::write(NAN), "null");
    EXPECT_EQ(Json::write(Value::namedList({{"star", 3}})), R"({"star":3})");
    // A repeated key keeps its first place but takes the last value.
    EXPECT_EQ(Json::parse(R"( {"a":1,"b":2,"a":3} )")->dump(), "[a] -> 3\n[b] -> 2\n");
}

TEST(Json, RefusesWhatIsBrokenOrTooDeep)
{
    // The last text holds half of a surrogate pair, and the byte FF never occurs in UTF-8.
    for (const char* text : {"", "{", "[1,]", "{'a':1}", "1 2", "\"\xFF\"", "nul", R"("\ud83d")"})
        EXPECT_FALSE(Json::parse(text)) << text;
    auto nested = [](size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    EXPECT_EQ(Json::write(*Json::parse(nested(100))), nested(100));
    EXPECT_FALSE(Json::parse(nested(101)));
    EXPECT_FALSE(Json::parse(std::string(1000000, '[')));
    Value itself = Value::record();
    // The record now contains itself; it is taken out again at the end to undo the cycle.
    itself.set("self", itself);
    EXPECT_THROW(Json::write(itself), std::length_error);
    itself.remove("self");
}

}
}

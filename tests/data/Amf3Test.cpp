#include "platform/data/Amf3.h"

#include <gtest/gtest.h>

#include <cmath>
#include <random>

namespace quenbrook {
namespace {

Bytes bytesFrom(std::string_view digits)
{
    Bytes bytes;
    for (size_t i = 0; i < digits.size(); i += 3)
        bytes.push_back(static_cast<uint8_t>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16)));
    return bytes;
}

TEST(Amf3, WritesAndReadsTheseBytes)
{
    const std::vector<std::pair<Value, std::string>> cases = {
        {{}, "01"},
        {false, "02"},
        {true, "03"},
        {600, "04 84 58"},
        {3.0, "04 03"},
        {-1, "04 FF FF FF FF"},
        {-268435456, "04 C0 80 80 00"},
        {268435455, "04 BF FF FF FF"},
        {268435456, "05 41 B0 00 00 00 00 00 00"},
        {0.5, "05 3F E0 00 00 00 00 00 00"},
        {"", "06 01"},
        {"id", "06 05 69 64"},
        {Bytes{1, 2}, "0C 05 01 02"},
        {Value::list({1, "a", "a"}), "09 07 01 04 01 06 03 61 06 00"},
        {Value::namedList({{"star", 3}}), "09 01 09 73 74 61 72 04 03 01"},
        {Value::record({{"id", 7}, {"kind", "id"}, {"on", true}}),
         "0A 0B 01 05 69 64 04 07 09 6B 69 6E 64 06 00 05 6F 6E 03 01"},
        {Value::list({Value::record(), Value::record()}), "09 05 01 0A 0B 01 01 0A 01 01"},
    };
    for (const auto& [value, digits] : cases) {
        EXPECT_EQ(Amf3::encode(value), bytesFrom(digits)) << digits;
        std::optional<Value> read = Amf3::decode(bytesFrom(digits));
        ASSERT_TRUE(read) << digits;
        EXPECT_TRUE(read->equalsDeeply(value)) << digits;
        EXPECT_EQ(read->isRecord(), value.isRecord()) << digits;
    }
}

TEST(Amf3, ReadsWhatOthersWrite)
{
    EXPECT_FALSE(Amf3::decode(bytesFrom("00"))->isPresent());
    EXPECT_EQ(Amf3::decode(bytesFrom("04 07 FF FF"))->toInt(), 7);
    Value gaps = *Amf3::decode(bytesFrom("09 01 03 31 04 05 03 32 04 06 01"));
    EXPECT_EQ(gaps[2].toInt(), 6);
    // Named entries beside one element: "1" follows it, "0" is the element itself.
    Value mixed = *Amf3::decode(bytesFrom("09 03 03 31 04 05 03 30 04 06 03 61 04 07 01 04 08"));
    EXPECT_EQ(mixed.keys(), (std::vector<std::string>{"0", "1", "a"}));
    EXPECT_EQ(mixed[0].toInt(), 8);
    // Two objects of a class with the fixed member "x", the first with "y" beside it.
    Value points = *Amf3::decode(bytesFrom("09 05 01 0A 1B 03 50 03 78 04 01 03 79 04 02 01 0A 01 04 03 01"));
    EXPECT_EQ(points[0].keys(), (std::vector<std::string>{"x", "y"}));
    EXPECT_EQ(points[1]["x"].toInt(), 3);
}

TEST(Amf3, RefusesBrokenAndGreedyBytes)
{
    const std::vector<std::string> cases = {
        "09 FF FF FF FF 01 04 01", // 200 million elements in a few bytes
        "06 FF FF FF FF 61",       // a text beyond the end
        "0C 7F 00",                // bytes beyond the end
        "0A FF FF FF F3 01",       // a class of millions of members
        "06 04",                   // the third text, where none was
        "09 04",                   // the third value
        "0A 05",                   // the second shape
        "0A 07 01",                // an object that reads itself
        "08 01 00",                // a date
        "05 00 00",                // half a number
        "0A 0B 01 03 61 0A 00",    // a record that never ends and holds itself
        "04 80",
    };
    for (const std::string& digits : cases)
        EXPECT_FALSE(Amf3::decode(bytesFrom(digits))) << digits;
    EXPECT_FALSE(Amf3::decode({}));
}

TEST(Amf3, LimitsDepthOnBothWays)
{
    auto nested = [](int depth) {
        Value value = 1;
        for (int i = 0; i < depth; ++i)
            value = Value::list({value});
        return value;
    };
    EXPECT_TRUE(Amf3::decode(Amf3::encode(nested(100)))->equalsDeeply(nested(100)));
    EXPECT_THROW(Amf3::encode(nested(101)), std::length_error);
    Bytes deep;
    for (int i = 0; i < 1000000; ++i)
        deep.insert(deep.end(), {0x09, 0x03, 0x01});
    EXPECT_FALSE(Amf3::decode(deep));

    // Each list holds only a reference to the one before it.
    auto chained = [](uint32_t count) {
        auto variable = [](uint32_t number) {
            return Bytes{uint8_t(number >> 14 | 0x80), uint8_t((number >> 7 & 0x7F) | 0x80),
                         uint8_t(number & 0x7F)};
        };
        Bytes chain = {0x09};
        auto put = [&](const Bytes& bytes) { chain.insert(chain.end(), bytes.begin(), bytes.end()); };
        put(variable(count << 1 | 1));
        put({0x01, 0x09, 0x01, 0x01});
        for (uint32_t number = 1; number < count; ++number) {
            put({0x09, 0x03, 0x01, 0x09});
            put(variable(number << 1));
        }
        return Amf3::decode(chain);
    };
    EXPECT_TRUE(chained(99));
    EXPECT_FALSE(chained(500'000));
}

TEST(Amf3, KeepsWhatIsShared)
{
    Value price = Value::record({{"gold", 5}});
    Value offer = Value::record({{"now", price}, {"later", price}, {"pack", Amf3::encode(price)}});
    offer.set("self", offer);
    Value read = *Amf3::decode(Amf3::encode(offer));
    read["now"].set("gold", 6);
    EXPECT_EQ(read["later"]["gold"].toInt(), 6);
    EXPECT_EQ(read["self"]["self"]["now"]["gold"].toInt(), 6);
    EXPECT_EQ((*Amf3::decode(read["pack"].bytes()))["gold"].toInt(), 5);
    read.remove("self");
    offer.remove("self");
}

class RandomValues {
public:
    Value make(int depth)
    {
        switch (below(depth > 0 ? 9 : 6)) {
        case 0:
            return {};
        case 1:
            return below(2) == 1;
        case 2:
            return static_cast<int32_t>(generator());
        case 3:
            return std::ldexp(static_cast<double>(generator()), below(80) - 40);
        case 4:
            return text();
        case 5:
            return Bytes(static_cast<size_t>(below(300)), 7);
        default:
            return entries(below(2) ? Value::record() : Value::list(), depth);
        }
    }

private:
    int below(int end) { return static_cast<int>(generator() % static_cast<unsigned>(end)); }
    std::string text()
    {
        return std::string(static_cast<size_t>(below(below(20) ? 6 : 20000)), "aé"[below(3)]);
    }

    Value entries(Value target, int depth)
    {
        for (int i = below(20); i > 0; --i) {
            if (target.isList() && below(4))
                target.add(make(depth - 1));
            else
                target.set("k" + std::to_string(below(1000)), make(depth - 1));
        }
        return target;
    }

    std::mt19937 generator{1};
};

TEST(Amf3, ReadsBackWhateverItWrites)
{
    RandomValues random;
    for (int i = 0; i < 300; ++i) {
        Value value = random.make(4);
        std::optional<Value> read = Amf3::decode(Amf3::encode(value));
        ASSERT_TRUE(read);
        ASSERT_TRUE(read->equalsDeeply(value)) << value.dump();
    }
}

// Changed references may make a value hold itself.
void takeApart(const Value& value)
{
    std::vector<Value> inner = value.values();
    for (const std::string& key : value.keys())
        value.remove(key);
    for (const Value& entry : inner)
        takeApart(entry);
}

TEST(Amf3, SurvivesWhateverHappensToItsBytes)
{
    RandomValues random;
    std::mt19937 generator{2};
    int readable = 0;
    for (int i = 0; i < 3000; ++i) {
        Bytes bytes = Amf3::encode(random.make(3));
        for (int changes = 0; changes < 3; ++changes)
            bytes[generator() % bytes.size()] = static_cast<uint8_t>(generator() >> 8);
        if (i % 2)
            bytes.resize(generator() % bytes.size());
        if (std::optional<Value> read = Amf3::decode(bytes)) {
            ++readable;
            read->dump();
            takeApart(*read);
        }
    }
    EXPECT_GT(readable, 100);
}

}
}

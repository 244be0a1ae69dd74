/*
 * Measures how fast a large made-up set of game data is decoded from AMF3 and encoded to it, with
 * JSON parsing of the same data for comparison. staticData builds the values, and jsonOf turns
 * them into JSON for the last benchmark. The input is prepared before the timed loops, so they
 * hold nothing but the decoding, encoding or parsing itself.
 */
#include "platform/data/Amf3.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

namespace quenbrook {
namespace {

// Shaped like the game's static data: thousands of records under number keys, mostly small numbers, some
// texts and nested lists.
Value staticData()
{
    Value items = Value::record();
    for (int i = 0; i < 58000; ++i) {
        Value price = Value::namedList({{"gold", i % 90}, {"star", 3}});
        // The last number is above 268,435,455, the largest that AMF3's integer type can hold, so
        // the list has whole numbers on both sides of that limit.
        Value cells = Value::list({i, i * 7.25, i % 2 == 0, nullptr, 300000000 + i});
        items.set(i, Value::record({{"id", i},
                                    {"type", i % 12},
                                    {"name", "item_name_" + std::to_string(i)},
                                    {"picture", "items/pictures/picture_" + std::to_string(i % 900) + ".png"},
                                    {"price", price},
                                    {"cells", cells},
                                    {"shown", true},
                                    {"weight", i / 7.0}}));
    }
    return items;
}

// Calls itself for nested values; a value that isn't plain becomes an object or an array.
nlohmann::ordered_json jsonOf(const Value& value)
{
    switch (value.kind()) {
    case Value::Kind::None:
        return nullptr;
    case Value::Kind::Flag:
        return value.isSet();
    case Value::Kind::Whole:
        return value.toInt();
    case Value::Kind::Real:
        return value.toReal();
    case Value::Kind::Text:
        return value.toText();
    default:
        break;
    }
    // price is a named list, known here by its star entry, and must become an object to keep its
    // names. cells has no such key and becomes an array.
    bool hasNames = value.isRecord() || value.has("star");
    nlohmann::ordered_json made =
        hasNames ? nlohmann::ordered_json::object() : nlohmann::ordered_json::array();
    for (const auto& [key, entry] : value.entries()) {
        if (hasNames)
            made[key] = jsonOf(entry);
        else
            made.push_back(jsonOf(entry));
    }
    return made;
}

void amf3Decode(benchmark::State& state)
{
    Bytes bytes = Amf3::encode(staticData());
    for (auto _ : state)
        benchmark::DoNotOptimize(Amf3::decode(bytes));
    state.counters["MB"] = static_cast<double>(bytes.size()) / 1e6;
}
BENCHMARK(amf3Decode)->Unit(benchmark::kMillisecond);

void amf3Encode(benchmark::State& state)
{
    Value data = staticData();
    for (auto _ : state)
        benchmark::DoNotOptimize(Amf3::encode(data));
}
BENCHMARK(amf3Encode)->Unit(benchmark::kMillisecond);

// The same data as JSON, with a plain sorted map for each record.
void jsonParse(benchmark::State& state)
{
    std::string text = "{";
    // The text is longer than its opening brace from the second entry on, so only the first goes
    // without a comma: {"0":{...},"1":{...}}.
    for (const auto& [key, entry] : staticData().entries())
        text += (text.size() > 1 ? ",\"" : "\"") + key + "\":" + jsonOf(entry).dump();
    text += "}";
    for (auto _ : state)
        benchmark::DoNotOptimize(nlohmann::json::parse(text));
    state.counters["MB"] = static_cast<double>(text.size()) / 1e6;
}
BENCHMARK(jsonParse)->Unit(benchmark::kMillisecond);

}
}

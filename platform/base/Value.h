#pragma once

#include "platform/base/Bytes.h"

#include <concepts>
#include <initializer_list>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace quenbrook {

struct ValueEntry;

// What copies of a text, list or record share: see ValueBoxes.h.
struct ValueBox {
    uint32_t references = 1;
};

// The name of an entry, given as text or as number: `value["1"]` and `value[1]` are the same.
class ValueKey {
public:
    ValueKey(std::string_view text) : chars(text) {}
    ValueKey(const std::string& text) : chars(text) {}
    ValueKey(const char* text) : chars(text) {}
    ValueKey(std::integral auto number) : ValueKey(Number{static_cast<int64_t>(number)}) {}
    ValueKey(const ValueKey&) = delete;
    ValueKey& operator=(const ValueKey&) = delete;

    std::string_view text() const { return chars; }
    // The place in a list that it names, if it does.
    std::optional<size_t> index() const;

private:
    struct Number {
        int64_t value;
    };
    explicit ValueKey(Number number);

    std::string_view chars;
    char digits[20];
};

// What comes off the wire: nothing, a flag, a number, a text, bytes, a list or a record. A value is a
// handle: copies share the same list or record, and all holders see a change.
//
// Asking for a missing entry, or for any entry of a value that holds none, gives none, so that
// `reply["user"]["cmmnt"]["id"]` needs no tests on the way. Keys keep the order of arrival. A list may
// have gaps, and named entries beside its elements.
class Value {
public:
    enum class Kind : uint8_t { None, Flag, Whole, Real, Text, Bytes, List, Record };

    Value() = default;
    Value(std::nullptr_t) {}
    Value(std::same_as<bool> auto flag) : held(Kind::Flag) { content.whole = flag; }
    template <std::integral Number>
    requires(!std::same_as<Number, bool>) Value(Number number);
    Value(double number) : held(Kind::Real) { content.real = number; }
    Value(std::string text);
    Value(std::string_view text) : Value(std::string(text)) {}
    Value(const char* text) : Value(std::string(text)) {}
    Value(Bytes bytes);
    Value(const Value& other) : held(other.held), content(other.content) { retain(); }
    Value(Value&& other) noexcept : held(std::exchange(other.held, Kind::None)), content(other.content) {}
    ~Value() { release(); }
    // Only on something that has a name: `record["id"] = 7` would change a copy. Entries change by `set`.
    Value& operator=(Value other) & noexcept;

    static Value record(std::initializer_list<ValueEntry> entries = {});
    static Value list(std::initializer_list<Value> elements = {});
    // A list with named entries only, which is written differently from a record.
    static Value namedList(std::initializer_list<ValueEntry> entries = {});

    Kind kind() const { return held; }
    bool isList() const { return held == Kind::List; }
    bool isRecord() const { return held == Kind::Record; }

    // Entries. Writing to a value that is neither list nor record is an error.
    Value operator[](const ValueKey& key) const;
    const Value& set(const ValueKey& key, Value entry) const;
    const Value& add(Value element) const;
    void remove(const ValueKey& key) const;
    size_t size() const;
    // A list's elements by index, then named entries in order. These are copies, so that a loop over them
    // may change the value.
    std::vector<ValueEntry> entries() const;
    std::vector<Value> values() const;
    std::vector<std::string> keys() const;
    // 2 before 10, whatever the order of arrival.
    std::vector<std::string> keysByNumber() const;

    // Four different questions; `toInt() > 0` is the fifth.
    // The entry is there, even if it is null.
    bool has(const ValueKey& key) const;
    // Neither missing nor null.
    bool isPresent() const { return held != Kind::None; }
    // Present and not false, 0, not-a-number or "". The text "0" and an empty record are set.
    bool isSet() const;
    // A number equals its text, "" equals 0, true equals 1; none equals only none.
    bool equalsLoosely(const Value& other) const;

    // Cut toward zero and wrapped to 32 bits. Numeric texts are read; whatever is no number gives 0.
    int32_t toInt() const;
    uint32_t toUint() const;
    // Whatever is no number gives not-a-number.
    double toReal() const;
    // Shortest decimal that reads back the same, "true", "false", "null".
    std::string toText() const;
    // As `toText`, but none stays unset.
    std::optional<std::string> text() const;
    const Bytes& bytes() const;

    Value deepCopy() const;
    // Same content and order, compared through all levels.
    bool equalsDeeply(const Value& other) const;
    // One line a key, nested ones indented by tabs. Session keys are masked, since the log is posted.
    std::string dump(int level = 0) const;

    // Null for what is not shared.
    ValueBox* box() const { return isShared() ? content.box : nullptr; }

private:
    Value(Kind kind, ValueBox* box) : held(kind) { content.box = box; }

    const Value* find(const ValueKey& key) const;
    bool hasEntries() const { return held >= Kind::List; }
    bool isShared() const { return held >= Kind::Text; }
    void retain() const
    {
        if (isShared())
            ++content.box->references;
    }
    void release()
    {
        if (isShared() && --content.box->references == 0)
            destroy();
    }
    void destroy();

    Kind held = Kind::None;
    union {
        int64_t whole;
        double real;
        ValueBox* box;
    } content = {0};
};

struct ValueEntry {
    std::string key;
    Value value;
};

template <std::integral Number>
requires(!std::same_as<Number, bool>) Value::Value(Number number) : held(Kind::Whole)
{
    if (std::in_range<int64_t>(number)) {
        content.whole = static_cast<int64_t>(number);
    } else {
        held = Kind::Real;
        content.real = static_cast<double>(number);
    }
}

inline Value& Value::operator=(Value other) & noexcept
{
    std::swap(held, other.held);
    std::swap(content, other.content);
    return *this;
}

}

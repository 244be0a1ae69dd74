/*
 * Gives one type for flags, numbers, texts, bytes, lists and records. Small kinds lie in the value
 * itself, the others in a box, which is why set, add and remove can be const: they change the box,
 * not the value. A list's entries numbered from 0 without a gap are in `elements`; its others, and
 * all entries of a record, are in `named`, and find, set and remove keep to this division. A
 * conversion that can't be made gives NaN, 0 or an empty text.
 */
#include "platform/base/Value.h"

#include "platform/base/ValueBoxes.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <functional>
#include <stdexcept>
#include <unordered_map>
#include <unordered_set>

namespace quenbrook {

namespace {

constexpr double NOT_A_NUMBER = std::numeric_limits<double>::quiet_NaN();
constexpr std::string_view BLANKS = " \t\r\n\f\v";

std::string_view trimmed(std::string_view text)
{
    size_t begin = text.find_first_not_of(BLANKS);
    if (begin == text.npos)
        return {};
    return text.substr(begin, text.find_last_not_of(BLANKS) - begin + 1);
}

// The text must be a number as a whole: " +12 " is 12, while "12-3", an empty text and one out of
// a double's range are NaN.
double numberIn(std::string_view text)
{
    text = trimmed(text);
    // from_chars takes a minus but no plus. "+-5" keeps its plus and so fails.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    // Otherwise "nan" and "inf" would count as numbers.
    if (text.find_first_not_of("0123456789+-.eE") != text.npos)
        return NOT_A_NUMBER;
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : NOT_A_NUMBER;
}

std::string textOfReal(double number)
{
    if (std::isnan(number))
        return "NaN";
    if (std::isinf(number))
        return number > 0 ? "Infinity" : "-Infinity";
    if (number == 0)
        return "0";
    char digits[64];
    double size = std::abs(number);
    // Within these limits the fixed form stays short. 1e300 written out would need 301 digits and
    // not fit the buffer.
    auto format = size >= 1e-6 && size < 1e21 ? std::chars_format::fixed : std::chars_format::scientific;
    std::string text(digits, std::to_chars(digits, std::end(digits), number, format).ptr);
    // "1e-07" is 1e-7.
    if (size_t exponent = text.find('e'); exponent != text.npos && text[exponent + 2] == '0')
        text.erase(exponent + 2, 1);
    return text;
}

// Counts modulo 2 to the 32nd, as a direct cast is undefined outside the range: -1 becomes
// 4294967295.
uint32_t wrapped(double number)
{
    constexpr double RANGE = 4294967296.0;
    if (!std::isfinite(number))
        return 0;
    double rest = std::fmod(std::trunc(number), RANGE);
    return static_cast<uint32_t>(rest < 0 ? rest + RANGE : rest);
}

}

// The text lies in the key's own `digits`, so what text() gives must be copied before a temporary
// key ends.
ValueKey::ValueKey(Number number)
    : chars(digits, std::to_chars(digits, std::end(digits), number.value).ptr - digits)
{
}

// Only the plain spelling is a number: "7" is, while "07", "-1" and "" are names. Ten digits at
// most can't overflow a 64-bit size_t.
std::optional<size_t> ValueKey::index() const
{
    if (chars.empty() || chars.size() > 10 || (chars[0] == '0' && chars.size() > 1))
        return std::nullopt;
    size_t number = 0;
    for (char digit : chars) {
        if (digit < '0' || digit > '9')
            return std::nullopt;
        number = number * 10 + static_cast<size_t>(digit - '0');
    }
    return number;
}

Value::Value(std::string text) : Value(Kind::Text, new TextBox(std::move(text))) {}

Value::Value(quenbrook::Bytes bytes) : Value(Kind::Bytes, new BytesBox(std::move(bytes))) {}

Value Value::record(std::initializer_list<ValueEntry> entries)
{
    Value made(Kind::Record, new EntriesBox);
    for (const ValueEntry& entry : entries)
        made.set(entry.key, entry.value);
    return made;
}

Value Value::list(std::initializer_list<Value> elements)
{
    Value made(Kind::List, new EntriesBox);
    entriesIn(made).elements = elements;
    return made;
}

Value Value::namedList(std::initializer_list<ValueEntry> entries)
{
    Value made(Kind::List, new EntriesBox);
    for (const ValueEntry& entry : entries)
        made.set(entry.key, entry.value);
    return made;
}

// For values with a box. The pointer must get its true type back before the delete, and what is
// neither text nor bytes is taken for entries.
void Value::destroy()
{
    if (held == Kind::Text)
        delete static_cast<TextBox*>(content.box);
    else if (held == Kind::Bytes)
        delete static_cast<BytesBox*>(content.box);
    else
        delete static_cast<EntriesBox*>(content.box);
}

// The pointer leads into the box and holds until its entries change.
const Value* Value::find(const ValueKey& key) const
{
    if (!hasEntries())
        return nullptr;
    EntriesBox& box = entriesIn(*this);
    // Records have no elements, so even their numbers are looked up by text, as are a list's
    // numbers past a gap.
    if (!box.elements.empty())
        if (auto index = key.index(); index && *index < box.elements.size())
            return &box.elements[*index];
    return box.named.find(key.text());
}

Value Value::operator[](const ValueKey& key) const
{
    const Value* found = find(key);
    return found ? *found : Value();
}

bool Value::has(const ValueKey& key) const
{
    return find(key) != nullptr;
}

const Value& Value::set(const ValueKey& key, Value entry) const
{
    if (!hasEntries())
        throw std::logic_error("entry \"" + std::string(key.text()) +
                               "\" written to a value without entries");
    EntriesBox& box = entriesIn(*this);
    // In a list of 3, key 1 replaces, key 3 appends, and 5 or "x" goes to `named`, as do all keys
    // of a record.
    std::optional<size_t> index = isList() ? key.index() : std::nullopt;
    if (!index || *index > box.elements.size()) {
        box.named.set(key.text(), std::move(entry));
        return *this;
    }
    if (*index < box.elements.size()) {
        box.elements[*index] = std::move(entry);
        return *this;
    }
    box.elements.push_back(std::move(entry));
    // Setting 3 may close the gap before a 4 in `named`. If that stayed there, a later set of 4
    // would append a second one.
    if (!box.named.inOrder().empty())
        box.joinNumbered();
    return *this;
}

const Value& Value::add(Value element) const
{
    if (!isList())
        throw std::logic_error("element added to a value that is no list");
    EntriesBox& box = entriesIn(*this);
    // Takes the number after the highest in use: with elements 0 and 1 and a named 7, the new one
    // is 8 and goes to `named` too.
    size_t next = box.elements.size();
    for (const ValueEntry& entry : box.named.inOrder())
        if (auto index = ValueKey(entry.key).index())
            next = std::max(next, *index + 1);
    return set(next, std::move(element));
}

// Removing 1 from a, b, c, d leaves a in `elements` and puts c and d into `named` as 2 and 3,
// ahead of what was there. Removing the last element leaves nothing to move.
void Value::remove(const ValueKey& key) const
{
    if (!hasEntries())
        return;
    EntriesBox& box = entriesIn(*this);
    std::optional<size_t> index = key.index();
    if (!index || *index >= box.elements.size()) {
        box.named.remove(key.text());
        return;
    }
    // The elements behind the gap keep their numbers.
    std::vector<ValueEntry> behind;
    for (size_t i = *index + 1; i < box.elements.size(); ++i)
        behind.push_back({std::string(ValueKey(i).text()), std::move(box.elements[i])});
    box.elements.resize(*index);
    if (!behind.empty())
        box.named.insertFirst(std::move(behind));
}

size_t Value::size() const
{
    return hasEntries() ? entriesIn(*this).elements.size() + entriesIn(*this).named.inOrder().size() : 0;
}

std::vector<ValueEntry> Value::entries() const
{
    std::vector<ValueEntry> result;
    if (!hasEntries())
        return result;
    const EntriesBox& box = entriesIn(*this);
    result.reserve(size());
    for (size_t i = 0; i < box.elements.size(); ++i)
        result.push_back({std::string(ValueKey(i).text()), box.elements[i]});
    result.insert(result.end(), box.named.inOrder().begin(), box.named.inOrder().end());
    return result;
}

std::vector<Value> Value::values() const
{
    std::vector<Value> result;
    if (!hasEntries())
        return result;
    result = entriesIn(*this).elements;
    for (const ValueEntry& entry : entriesIn(*this).named.inOrder())
        result.push_back(entry.value);
    return result;
}

std::vector<std::string> Value::keys() const
{
    std::vector<std::string> result;
    for (ValueEntry& entry : entries())
        result.push_back(std::move(entry.key));
    return result;
}

std::vector<std::string> Value::keysByNumber() const
{
    std::vector<std::string> result = keys();
    auto rank = [](const std::string& key) {
        double number = numberIn(key);
        // NaN would break the ordering that the sort relies on, so names rank last, and
        // stable_sort keeps their order: "10", "b", "9", "a" gives "9", "10", "b", "a".
        return std::isnan(number) ? std::numeric_limits<double>::infinity() : number;
    };
    std::stable_sort(result.begin(), result.end(),
                     [&](const std::string& a, const std::string& b) { return rank(a) < rank(b); });
    return result;
}

// The text "0" and an empty list are set, while 0, NaN and an empty text aren't.
bool Value::isSet() const
{
    switch (held) {
    case Kind::None:
        return false;
    case Kind::Flag:
    case Kind::Whole:
        return content.whole != 0;
    case Kind::Real:
        return content.real != 0 && !std::isnan(content.real);
    case Kind::Text:
        return !textIn(*this).empty();
    default:
        return true;
    }
}

// Two texts compare as texts, so "1" and "1.0" differ though both equal the number 1. A blank text
// equals 0, and one that is no number equals no number at all.
bool Value::equalsLoosely(const Value& other) const
{
    if (held == Kind::None || other.held == Kind::None)
        return held == other.held;
    if (held == Kind::Text && other.held == Kind::Text)
        return textIn(*this) == textIn(other);
    // Rests on the order of Kind: with a kind behind Text, the same box is needed, not just like
    // content.
    if (held > Kind::Text || other.held > Kind::Text)
        return box() == other.box();
    auto number = [](const Value& value) {
        return value.held == Kind::Text && trimmed(textIn(value)).empty() ? 0 : value.toReal();
    };
    return number(*this) == number(other);
}

// The upper half of the range turns negative: 3000000000 gives -1294967296.
int32_t Value::toInt() const
{
    return static_cast<int32_t>(toUint());
}

uint32_t Value::toUint() const
{
    if (held == Kind::Flag || held == Kind::Whole)
        return static_cast<uint32_t>(content.whole);
    return wrapped(toReal());
}

double Value::toReal() const
{
    switch (held) {
    case Kind::Flag:
    case Kind::Whole:
        return static_cast<double>(content.whole);
    case Kind::Real:
        return content.real;
    case Kind::Text:
        return numberIn(textIn(*this));
    default:
        return NOT_A_NUMBER;
    }
}

// Nothing gives "null", which looks the same as a text of that word. Lists and records give an
// empty text.
std::string Value::toText() const
{
    switch (held) {
    case Kind::None:
        return "null";
    case Kind::Flag:
        return content.whole ? "true" : "false";
    case Kind::Whole:
        return std::to_string(content.whole);
    case Kind::Real:
        return textOfReal(content.real);
    case Kind::Text:
        return textIn(*this);
    case Kind::Bytes:
        return std::string(textOf(bytes()));
    default:
        return {};
    }
}

std::optional<std::string> Value::text() const
{
    return isPresent() ? std::optional(toText()) : std::nullopt;
}

const Bytes& Value::bytes() const
{
    static const quenbrook::Bytes none;
    return held == Kind::Bytes ? static_cast<const BytesBox*>(content.box)->bytes : none;
}

Value Value::deepCopy() const
{
    // Shared parts stay shared among the copies, which also ends values that hold themselves.
    std::unordered_map<ValueBox*, Value> copies;
    std::function<Value(const Value&)> copy = [&](const Value& value) {
        if (!value.hasEntries())
            return value;
        auto [known, isNew] = copies.try_emplace(value.box());
        if (!isNew)
            return known->second;
        Value made = value.isList() ? list() : record();
        // Noted before its entries are copied, so that a value within itself finds its copy.
        // `known` isn't used after that, since further insertions may rehash the map and
        // invalidate it.
        known->second = made;
        EntriesBox& target = entriesIn(made);
        for (const Value& element : entriesIn(value).elements)
            target.elements.push_back(copy(element));
        for (const ValueEntry& entry : entriesIn(value).named.inOrder())
            target.named.set(entry.key, copy(entry.value));
        return made;
    };
    return copy(*this);
}

bool Value::equalsDeeply(const Value& other) const
{
    // Whole and real compare by value, so 2 equals 2.0, and NaN equals NaN here. A flag isn't a
    // number: true differs from 1.
    bool areNumbers = (held == Kind::Whole || held == Kind::Real) &&
                      (other.held == Kind::Whole || other.held == Kind::Real);
    if (areNumbers)
        return toReal() == other.toReal() || (std::isnan(toReal()) && std::isnan(other.toReal()));
    if (held != other.held)
        return false;
    if (!isShared())
        return held == Kind::None || content.whole == other.content.whole;
    if (box() == other.box())
        return true;
    if (held == Kind::Text)
        return textIn(*this) == textIn(other);
    if (held == Kind::Bytes)
        return bytes() == other.bytes();
    // Order counts: the same entries in another sequence are not equal.
    return std::ranges::equal(entries(), other.entries(), [](const ValueEntry& a, const ValueEntry& b) {
        return a.key == b.key && a.value.equalsDeeply(b.value);
    });
}

// A list or record shows its key with nothing behind the arrow, then its entries one tab deeper. A
// value without entries gives an empty text.
std::string Value::dump(int level) const
{
    std::string result;
    // What several entries share is shown once, or a small message could fill the memory.
    std::unordered_set<ValueBox*> shown;
    std::function<void(const Value&, int)> write = [&](const Value& value, int depth) {
        // Marked before its entries are written, which also ends a value that holds itself.
        if (!value.hasEntries() || !shown.insert(value.box()).second)
            return;
        for (const ValueEntry& entry : value.entries()) {
            bool isSecret = entry.key == "ssk" || entry.key == "fstssk";
            result.append(static_cast<size_t>(depth), '\t');
            result += "[" + entry.key + "] -> " + (isSecret ? "***" : entry.value.toText()) + "\n";
            // What lies under a masked key isn't written either.
            if (!isSecret)
                write(entry.value, depth + 1);
        }
    };
    write(*this, level);
    return result;
}

}

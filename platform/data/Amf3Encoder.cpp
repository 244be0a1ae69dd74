/*
 * Turns a value into AMF3 bytes: write puts a marker and then the body of its kind, and goes
 * through writeInner for what lists and records hold. Texts and boxed values are numbered in the
 * order of their first writing, and a repeat becomes a reference to that number. The decoder
 * counts in the same order, so a number must be given exactly where it gives one. The numbers hold
 * for one message, hence a new encoder for each.
 */
#include "platform/base/ValueBoxes.h"
#include "platform/data/Amf3.h"
#include "platform/data/Amf3Marker.h"

#include <bit>
#include <cmath>
#include <stdexcept>
#include <unordered_map>

namespace quenbrook {

namespace {

// What fits into 29 bits with a sign; other numbers are written as reals.
constexpr int32_t LEAST_WHOLE = -(1 << 28);
constexpr int32_t LARGEST_WHOLE = (1 << 28) - 1;

class Encoder {
public:
    void write(const Value& value)
    {
        switch (value.kind()) {
        case Value::Kind::None:
            return mark(Amf3Marker::Null);
        case Value::Kind::Flag:
            return mark(value.isSet() ? Amf3Marker::True : Amf3Marker::False);
        case Value::Kind::Whole:
        case Value::Kind::Real:
            // Both kinds share one path, so a real 3.0 is written as a whole 3.
            return writeNumber(value.toReal());
        case Value::Kind::Text:
            mark(Amf3Marker::Text);
            return writeText(textIn(value));
        case Value::Kind::Bytes:
            return writeBytes(value);
        case Value::Kind::List:
            return writeList(value);
        case Value::Kind::Record:
            return writeRecord(value);
        }
    }

    Bytes result;

private:
    void mark(Amf3Marker marker) { result.push_back(static_cast<uint8_t>(marker)); }

    void writeVariable(uint32_t number)
    {
        auto put = [this](uint32_t byte) { result.push_back(static_cast<uint8_t>(byte)); };
        // The largest form carries 7 + 7 + 7 + 8 bits, its last byte without a flag. A smaller
        // one: 300 becomes 0x82 0x2C.
        if (number >= 1u << 21) {
            put(number >> 22 | 0x80);
            put((number >> 15 & 0x7F) | 0x80);
            put((number >> 8 & 0x7F) | 0x80);
            return put(number & 0xFF);
        }
        if (number >= 1u << 14)
            put(number >> 14 | 0x80);
        if (number >= 1u << 7)
            put((number >> 7 & 0x7F) | 0x80);
        put(number & 0x7F);
    }

    void writeNumber(double number)
    {
        // NaN fails these comparisons and goes out as a real.
        bool isWhole = number >= LEAST_WHOLE && number <= LARGEST_WHOLE && number == std::trunc(number);
        if (isWhole) {
            mark(Amf3Marker::Whole);
            // Keeps the low 29 bits, so -1 becomes 0x1FFFFFFF; the decoder restores the sign by
            // shifting.
            return writeVariable(static_cast<uint32_t>(static_cast<int32_t>(number)) & 0x1FFFFFFF);
        }
        mark(Amf3Marker::Real);
        uint64_t bits = std::bit_cast<uint64_t>(number);
        for (int shift = 56; shift >= 0; shift -= 8)
            result.push_back(static_cast<uint8_t>(bits >> shift));
    }

    void writeLength(size_t length)
    {
        // One bit less than a variable number holds, since the lowest bit marks a length.
        if (length > LARGEST_WHOLE)
            throw std::length_error("a text, list or byte array is too long to be written");
        writeVariable(static_cast<uint32_t>(length) << 1 | 1);
    }

    void writeText(std::string_view text)
    {
        // The empty text gets no number, as in the decoder.
        if (text.empty())
            return writeLength(0);
        auto [seen, isNew] = texts.try_emplace(text, static_cast<uint32_t>(texts.size()));
        if (!isNew)
            return writeVariable(seen->second << 1);
        writeLength(text.size());
        result.insert(result.end(), text.begin(), text.end());
    }

    // Whether the value was written before; then this refers to it.
    bool wroteReference(const Value& value)
    {
        // Numbered before its contents are written, so a value that holds itself ends in a
        // reference instead of endless recursion. The box counts, not the content: equal lists in
        // two boxes are written twice.
        auto [seen, isNew] = values.try_emplace(value.box(), static_cast<uint32_t>(values.size()));
        if (!isNew)
            writeVariable(seen->second << 1);
        return !isNew;
    }

    void writeBytes(const Value& value)
    {
        mark(Amf3Marker::Bytes);
        if (wroteReference(value))
            return;
        writeLength(value.bytes().size());
        result.insert(result.end(), value.bytes().begin(), value.bytes().end());
    }

    void writeNamedEntries(const EntriesBox& box)
    {
        for (const ValueEntry& entry : box.named.inOrder()) {
            // An empty name would end the entries.
            if (entry.key.empty())
                continue;
            writeText(entry.key);
            writeInner(entry.value);
        }
        // The empty name ends the entries.
        writeText("");
    }

    void writeList(const Value& list)
    {
        mark(Amf3Marker::List);
        if (wroteReference(list))
            return;
        const EntriesBox& box = entriesIn(list);
        writeLength(box.elements.size());
        writeNamedEntries(box);
        for (const Value& element : box.elements)
            writeInner(element);
    }

    void writeRecord(const Value& record)
    {
        mark(Amf3Marker::Record);
        if (wroteReference(record))
            return;
        // The first record describes the shape they share: no fixed members, open for named
        // entries, no class name. Later ones refer to it as shape 0.
        if (std::exchange(knowsRecords, true)) {
            writeVariable(0b01);
        } else {
            writeVariable(0b1011);
            writeText("");
        }
        writeNamedEntries(entriesIn(record));
    }

    void writeInner(const Value& value)
    {
        // The outermost value is at depth 0, so 100 levels below it pass and the next one throws.
        if (++depth > Amf3::MAX_DEPTH)
            throw std::length_error("a value is nested too deeply to be read back");
        write(value);
        --depth;
    }

    int depth = 0;
    bool knowsRecords = false;
    std::unordered_map<std::string_view, uint32_t> texts;
    std::unordered_map<const ValueBox*, uint32_t> values;
};

}

Bytes Amf3::encode(const Value& value)
{
    Encoder encoder;
    encoder.write(value);
    return std::move(encoder.result);
}

}

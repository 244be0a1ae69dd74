#include "platform/base/ValueBoxes.h"
#include "platform/data/Amf3.h"
#include "platform/data/Amf3Marker.h"

#include <algorithm>
#include <bit>
#include <utility>

namespace quenbrook {

namespace {

struct Broken {};

// Every count is checked against the bytes that are left, so that a short message can't ask for much
// memory.
class Decoder {
public:
    explicit Decoder(ByteView bytes) : left(bytes) {}

    Value readValue()
    {
        switch (static_cast<Amf3Marker>(readByte())) {
        case Amf3Marker::Undefined:
        case Amf3Marker::Null:
            return {};
        case Amf3Marker::False:
            return false;
        case Amf3Marker::True:
            return true;
        case Amf3Marker::Whole:
            return readWhole();
        case Amf3Marker::Real:
            return readReal();
        case Amf3Marker::Text:
            return readText();
        case Amf3Marker::List:
            return readList();
        case Amf3Marker::Record:
            return readRecord();
        case Amf3Marker::Bytes:
            return readBytes();
        }
        throw Broken();
    }

    // Those read before a failure may hold themselves.
    void dropValues()
    {
        for (const SeenValue& seen : values)
            if (seen.value.isList() || seen.value.isRecord())
                entriesIn(seen.value).clear();
    }

private:
    struct SeenText {
        std::string_view chars;
        // Made when the text first stands as a value; most are only keys.
        Value value;
    };
    struct SeenValue {
        Value value;
        // Levels below it, once it is complete.
        int height = 0;
    };
    struct Shape {
        std::vector<std::string_view> members;
        bool isOpen;
    };

    uint8_t readByte() { return take(1)[0]; }

    ByteView take(size_t count)
    {
        if (count > left.size())
            throw Broken();
        ByteView taken = left.first(count);
        left = left.subspan(count);
        return taken;
    }

    // Seven bits a byte, the fourth byte carries eight.
    uint32_t readVariable()
    {
        uint32_t number = 0;
        for (int i = 0; i < 3; ++i) {
            uint8_t byte = readByte();
            number = number << 7 | (byte & 0x7Fu);
            if (byte < 0x80)
                return number;
        }
        return number << 8 | readByte();
    }

    void reach(int level)
    {
        deepest = std::max(deepest, level);
        if (deepest > Amf3::MAX_DEPTH)
            throw Broken();
    }

    Value readInner()
    {
        reach(++depth);
        Value value = readValue();
        --depth;
        return value;
    }

    // A short message could chain references to any depth, so what they refer to counts with its levels.
    Value readEarlier(uint32_t number)
    {
        const SeenValue& seen = earlier(values, number);
        reach(depth + seen.height);
        return seen.value;
    }

    // Known from now on: what is read into it may refer to it.
    template <typename Fill>
    Value readInto(Value value, Fill fill)
    {
        size_t number = values.size();
        values.push_back({value});
        int deepestBefore = std::exchange(deepest, depth);
        fill();
        values[number].height = deepest - depth;
        deepest = std::max(deepest, deepestBefore);
        return value;
    }

    int32_t readWhole() { return static_cast<int32_t>(readVariable() << 3) >> 3; }

    double readReal()
    {
        uint64_t bits = 0;
        for (uint8_t byte : take(8))
            bits = bits << 8 | byte;
        return std::bit_cast<double>(bits);
    }

    // The lowest bit tells a length from a reference to an earlier text, shape or value.
    template <typename Seen>
    static Seen& earlier(std::vector<Seen>& seen, uint32_t number)
    {
        if (number >= seen.size())
            throw Broken();
        return seen[number];
    }

    SeenText& readSeenText()
    {
        uint32_t head = readVariable();
        if (!(head & 1))
            return earlier(texts, head >> 1);
        if (head == 1)
            return emptyText;
        texts.push_back({textOf(take(head >> 1)), {}});
        return texts.back();
    }

    std::string_view readKey() { return readSeenText().chars; }

    Value readText()
    {
        SeenText& text = readSeenText();
        if (!text.value.isPresent())
            text.value = Value(text.chars);
        return text.value;
    }

    Value readBytes()
    {
        uint32_t head = readVariable();
        if (!(head & 1))
            return readEarlier(head >> 1);
        ByteView content = take(head >> 1);
        return values.emplace_back(SeenValue{Bytes(content.begin(), content.end())}).value;
    }

    // Elements hold over entries with their numbers.
    void readNamedEntries(EntriesBox& target, uint32_t elementCount = 0)
    {
        for (std::string_view key = readKey(); !key.empty(); key = readKey()) {
            Value entry = readInner();
            std::optional<size_t> index = ValueKey(key).index();
            if (!index || *index >= elementCount)
                target.named.set(key, std::move(entry));
        }
    }

    Value readList()
    {
        uint32_t head = readVariable();
        if (!(head & 1))
            return readEarlier(head >> 1);
        Value list = Value::list();
        return readInto(list, [&] {
            EntriesBox& entries = entriesIn(list);
            uint32_t count = head >> 1;
            readNamedEntries(entries, count);
            if (count > left.size())
                throw Broken();
            for (uint32_t i = 0; i < count; ++i)
                entries.elements.push_back(readInner());
            // Once, or a list with many gaps would take long.
            entries.joinNumbered();
        });
    }

    size_t readShape(uint32_t head)
    {
        if (!(head & 2)) {
            earlier(shapes, head >> 2);
            return head >> 2;
        }
        bool readsItself = head & 4;
        uint32_t count = head >> 4;
        if (readsItself || count > left.size())
            throw Broken();
        readKey(); // The name of the class: its objects are plain records here.
        Shape shape{{}, (head & 8) != 0};
        for (uint32_t i = 0; i < count; ++i)
            shape.members.push_back(readKey());
        shapes.push_back(std::move(shape));
        return shapes.size() - 1;
    }

    Value readRecord()
    {
        uint32_t head = readVariable();
        if (!(head & 1))
            return readEarlier(head >> 1);
        size_t shape = readShape(head);
        Value record = Value::record();
        return readInto(record, [&] {
            // By number, since reading an entry may add shapes.
            for (size_t i = 0; i < shapes[shape].members.size(); ++i)
                record.set(shapes[shape].members[i], readInner());
            if (shapes[shape].isOpen)
                readNamedEntries(entriesIn(record));
        });
    }

    ByteView left;
    int depth = 0;
    int deepest = 0;
    SeenText emptyText;
    std::vector<SeenText> texts;
    std::vector<Shape> shapes;
    std::vector<SeenValue> values;
};

}

std::optional<Value> Amf3::decode(ByteView bytes)
{
    Decoder decoder(bytes);
    try {
        return decoder.readValue();
    } catch (const Broken&) {
        decoder.dropValues();
        return std::nullopt;
    }
}

}

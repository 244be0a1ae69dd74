#include "platform/data/Json.h"

#include "platform/base/ValueBoxes.h"
#include "platform/data/Base64.h"

#include <nlohmann/json.hpp>

#include <cmath>
#include <stdexcept>

namespace quenbrook {

namespace {

// Builds values while the parser runs. False ends the parsing.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    bool null() override { return put({}); }
    bool boolean(bool flag) override { return put(flag); }
    bool number_integer(number_integer_t number) override { return put(number); }
    bool number_unsigned(number_unsigned_t number) override { return put(number); }
    bool number_float(number_float_t number, const string_t&) override { return put(number); }
    bool string(string_t& text) override { return put(std::move(text)); }
    bool binary(binary_t&) override { return false; }

    bool start_object(std::size_t) override { return open(Value::record()); }
    bool end_object() override { return close(); }
    bool start_array(std::size_t) override { return open(Value::list()); }
    bool end_array() override { return close(); }
    bool key(string_t& name) override
    {
        levels.back().key = std::move(name);
        return true;
    }

    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override
    {
        return false;
    }

    Value result;

private:
    struct Level {
        Value value;
        std::string key;
    };

    bool put(Value value)
    {
        if (levels.empty())
            result = std::move(value);
        else if (levels.back().value.isList())
            levels.back().value.add(std::move(value));
        else
            levels.back().value.set(levels.back().key, std::move(value));
        return true;
    }
    bool open(Value value)
    {
        put(value);
        levels.push_back({std::move(value), {}});
        return levels.size() <= Json::MAX_DEPTH;
    }
    bool close()
    {
        levels.pop_back();
        return true;
    }

    std::vector<Level> levels;
};

class Writer {
public:
    void write(const Value& value)
    {
        switch (value.kind()) {
        case Value::Kind::Real:
            result += std::isfinite(value.toReal()) ? value.toText() : "null";
            return;
        case Value::Kind::Text:
            return writeText(textIn(value));
        case Value::Kind::Bytes:
            return writeText(Base64::encode(value.bytes()));
        case Value::Kind::List:
        case Value::Kind::Record:
            return writeEntries(value);
        default:
            result += value.toText();
        }
    }

    std::string result;

private:
    void writeText(std::string_view text)
    {
        result += '"';
        for (char sign : text) {
            if (sign == '"' || sign == '\\') {
                result += '\\';
                result += sign;
            } else if (static_cast<unsigned char>(sign) < ' ') {
                writeControlSign(sign);
            } else {
                result += sign;
            }
        }
        result += '"';
    }

    void writeControlSign(char sign)
    {
        constexpr std::string_view SIGNS = "\b\f\n\r\t", LETTERS = "bfnrt", DIGITS = "0123456789abcdef";
        size_t place = SIGNS.find(sign);
        if (place != SIGNS.npos) {
            result += {'\\', LETTERS[place]};
            return;
        }
        result += "\\u00";
        result += {DIGITS[static_cast<size_t>(sign) >> 4], DIGITS[static_cast<size_t>(sign) & 15]};
    }

    void writeEntries(const Value& value)
    {
        if (++depth > Json::MAX_DEPTH)
            throw std::length_error("a value is nested too deeply to be written as JSON");
        const EntriesBox& box = entriesIn(value);
        bool isArray = value.isList() && box.named.inOrder().empty();
        result += isArray ? '[' : '{';
        size_t start = result.size();
        auto separate = [&] {
            if (result.size() > start)
                result += ',';
        };
        for (size_t i = 0; i < box.elements.size(); ++i) {
            separate();
            if (!isArray)
                result += "\"" + std::to_string(i) + "\":";
            write(box.elements[i]);
        }
        for (const ValueEntry& entry : box.named.inOrder()) {
            separate();
            writeText(entry.key);
            result += ':';
            write(entry.value);
        }
        result += isArray ? ']' : '}';
        --depth;
    }

    int depth = 0;
};

}

std::optional<Value> Json::parse(std::string_view text)
{
    Builder builder;
    bool isComplete = nlohmann::json::sax_parse(text.begin(), text.end(), &builder);
    return isComplete ? std::optional(builder.result) : std::nullopt;
}

std::string Json::write(const Value& value)
{
    Writer writer;
    writer.write(value);
    return std::move(writer.result);
}

}

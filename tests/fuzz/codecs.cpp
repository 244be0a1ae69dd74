/*
 * Feeds fuzz input to the decoders for AMF3, JSON, XML, compressed data and Base64. Input that
 * decodes to a value is written and read again where there is an encoder, and a broken round trip
 * aborts so that the fuzzer reports it. Input that a decoder turns down by returning nothing
 * simply ends the run.
 */
#include "platform/data/Amf3.h"
#include "platform/data/Base64.h"
#include "platform/data/Compression.h"
#include "platform/data/Json.h"
#include "platform/data/Xml.h"

#include <cstdlib>
#include <stdexcept>

using namespace quenbrook;

namespace {

void require(bool holds)
{
    if (!holds)
        std::abort();
}

// Values that hold themselves are never freed otherwise.
void takeApart(const Value& value)
{
    for (const ValueEntry& entry : value.entries()) {
        // Removing the entry before descending ends the walk on cycles: for a value that holds
        // itself, the second visit finds no such entry.
        value.remove(entry.key);
        takeApart(entry.value);
    }
}

void amf3(ByteView bytes)
{
    std::optional<Value> value = Amf3::decode(bytes);
    if (!value)
        return;
    value->dump();
    Value copy = value->deepCopy();
    Bytes written = Amf3::encode(copy);
    std::optional<Value> again = Amf3::decode(written);
    require(again.has_value());
    // Compares the two encodings and not the input, since the same value may be written in more
    // than one way.
    require(Amf3::encode(*again) == written);
    for (const Value& done : {*value, copy, *again})
        takeApart(done);
}

void json(ByteView bytes)
{
    std::optional<Value> value = Json::parse(textOf(bytes));
    if (!value)
        return;
    std::string written = Json::write(*value);
    std::optional<Value> again = Json::parse(written);
    require(again.has_value());
    require(Json::write(*again) == written);
}

void visit(const XmlElement& element)
{
    // The results are dropped; reading them on each element is the test.
    element.text();
    element.nameSpace();
    for (const XmlElement& inner : element.children())
        visit(inner);
}

void xml(ByteView bytes)
{
    XmlElement root = XmlElement::parse(textOf(bytes));
    root.toText();
    visit(root);
}

void packed(ByteView bytes)
{
    // Inflating needs bytes of its own, because the fuzzer's data must not be changed.
    Bytes content(bytes.begin(), bytes.end());
    Compression::inflate(content);
    if (auto decoded = Base64::decode(textOf(bytes)))
        require(Base64::decode(Base64::encode(*decoded)) == decoded);
}

}

// The first byte chooses the codec.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    constexpr void (*CODECS[])(ByteView) = {amf3, json, xml, packed};
    // Empty input has no first byte to read. Otherwise the remainder by four chooses: a byte of 6
    // gives 2, which is xml, and the codec gets the bytes after it.
    if (size > 0)
        CODECS[data[0] % std::size(CODECS)]({data + 1, size - 1});
    return 0;
}

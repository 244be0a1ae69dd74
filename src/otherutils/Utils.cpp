/*
 * Static helpers for files, waiting, versions, addresses and numbers inside texts. Records are
 * written to and read from the storage folder, while `readFile` and `readFileUTF` read the
 * application's own folder. Failures come back as empty values, false or not-a-number, and failed
 * writes are logged.
 */
#include "otherutils/Utils.h"

#include "global/logs/Log.h"
#include "otherutils/NextFrame.h"
#include "platform/base/Text.h"
#include "platform/controls/ScrollContainer.h"
#include "platform/data/Amf3.h"
#include "platform/data/Base64.h"
#include "platform/runtime/Runtime.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "resources/Resources.h"

#include <cctype>
#include <limits>

namespace quenbrook {

namespace {

const Folder& storage()
{
    return Runtime::current().files().storage();
}

}

Value Utils::readAmf(const std::string& name)
{
    FileContent file = storage().read(name);
    // A missing file is an ordinary case: no log entry, and nothing to set aside. A file that
    // exists but can't be read or decoded goes on to the branch below.
    if (file.state == FileContent::State::Missing)
        return {};
    std::optional<Value> record = file.isPresent() ? Amf3::decode(file.bytes) : std::nullopt;
    if (!record) {
        log("AMF READ FILE ERROR: " + name);
        // It may be the only key to an account: it must not be overwritten.
        storage().setAside(name);
    }
    return record.value_or(Value());
}

void Utils::writeAmf(const std::string& name, const Value& data)
{
    if (!storage().write(name, Amf3::encode(data)))
        log("AMF WRITE FILE ERROR: " + name);
}

void Utils::removeAmf(const std::string& name)
{
    storage().remove(name);
}

bool Utils::isFileExists(const std::string& name)
{
    return storage().exists(name);
}

bool Utils::cloneAmf(const std::string& from, const std::string& to)
{
    FileContent file = storage().read(from);
    // Decoding serves as a check before the target is written; what gets written are the source's
    // original bytes, not a new encoding.
    return file.isPresent() && Amf3::decode(file.bytes) && storage().write(to, file.bytes);
}

void Utils::writeFile(const std::string& name, ByteView data)
{
    if (!storage().write(name, data))
        log("WRITE FILE ERROR: " + name);
}

Bytes Utils::readFile(const std::string& name)
{
    return Runtime::current().files().application().read(name).bytes;
}

std::optional<std::string> Utils::readFileUTF(const std::string& name)
{
    FileContent file = Runtime::current().files().application().read(name);
    // Unlike `readFile`, this lets the caller tell a missing file from an empty one.
    return file.isPresent() ? std::optional(file.text()) : std::nullopt;
}

Promise<> Utils::wait(double time, bool frames)
{
    Deferred<> waited;
    // The callback holds its own copy of the deferred, which outlives this call and still resolves
    // the promise returned below.
    auto resolve = Callback([waited] { waited.resolve(); });
    if (frames)
        NextFrame::call(int(time), resolve);
    else
        after(time, resolve);
    return waited.promise();
}

Promise<> Utils::waitForScrollCreate(ScrollContainer* scroll)
{
    if (!scroll)
        return Promise<>::resolved();
    Deferred<> created;
    scroll->once(Control::CREATION_COMPLETE, Callback([created] { created.resolve(); }));
    return created.promise();
}

int64_t Utils::versionToInt(std::string_view version)
{
    std::vector<std::string> parts = split(version, ".");
    if (parts.size() < 3)
        return 0;
    auto number = [&](size_t index) { return int64_t(Value(parts[index]).toInt()); };
    // "1.10.3" gives 3 + 10 * 1000 + 1 * 100000. Results sort like versions while the middle part
    // stays below 100 and the last below 1000: "1.100.0" equals "2.0.0". Parts after the third are
    // ignored.
    return number(2) + number(1) * 1000 + number(0) * 100000;
}

std::string Utils::getFileName(std::string_view path)
{
    // Without a slash `rfind` gives npos, and adding 1 wraps to 0, so nothing is cut. Without a
    // dot the whole name stays. "a/b.c.png" gives "b.c".
    path.remove_prefix(path.rfind('/') + 1);
    return std::string(path.substr(0, path.rfind('.')));
}

std::string Utils::getExtensionFromUrl(std::string_view url)
{
    // The query goes first, since it may hold slashes and dots of its own: "a/b.png?v=1/2.0" gives
    // "png". The folders go next, so that the dot in "v1.2/file" isn't taken for an extension.
    url = url.substr(0, url.find('?'));
    url.remove_prefix(url.find_last_of("/\\") + 1);
    size_t dot = url.rfind('.');
    if (dot == std::string_view::npos)
        return "";
    std::string_view extension = url.substr(dot + 1);
    auto isPlain = [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_' || letter == '-';
    };
    return std::ranges::all_of(extension, isPlain) ? std::string(extension) : "";
}

std::string Utils::base64UrlEncode(std::string_view text)
{
    return Base64::encodeForAddress(bytesOf(text));
}

std::vector<std::string> Utils::getNumbersFromString(std::string_view text)
{
    std::vector<std::string> numbers;
    // The end of the run of digits that starts at `from`, or `from` itself when no digit is there.
    auto digits = [&](size_t from) {
        size_t end = text.find_first_not_of("0123456789", from);
        return end == std::string_view::npos ? text.size() : end;
    };
    for (size_t begin = 0; (begin = text.find_first_of("0123456789", begin)) != std::string_view::npos;) {
        size_t end = digits(begin);
        std::string number(text.substr(begin, end - begin));
        // A separator belongs to the number just when a digit follows, and a number takes one at
        // most: "1,5" gives "1.5", "7." gives "7", and "1.2.3" gives "1.2" and "3". Signs are
        // dropped.
        if (end < text.size() && (text[end] == '.' || text[end] == ',') && digits(end + 1) > end + 1) {
            size_t fraction = end + 1;
            end = digits(fraction);
            number += "." + std::string(text.substr(fraction, end - fraction));
        }
        numbers.push_back(std::move(number));
        begin = end;
    }
    return numbers;
}

double Utils::getNumberFromString(std::string_view given, bool removeSpace)
{
    std::string text(given);
    // Shops also group digits by spaces that don't break.
    if (removeSpace)
        for (const char* space : {" ", "\t", "\n", "\u00A0", "\u202F", "\u2009"})
            text = replaceAll(text, space, "");
    std::vector<std::string> numbers = getNumbersFromString(text);
    // "1 299,50" gives 1299.5 with spaces removed and 1 without. Not-a-number differs even from
    // itself, so callers must test for it with `isnan`.
    return numbers.empty() ? std::numeric_limits<double>::quiet_NaN() : Value(numbers[0]).toReal();
}

std::string Utils::getSubstrBetween(std::string_view text, std::string_view first, std::string_view last)
{
    // The search runs from the end: in "a=1&a=2&b", "a=" and "&" enclose "2". Without `last` after
    // it, the rest of the text is returned.
    size_t begin = text.rfind(first);
    std::string_view found =
        text.empty() || begin == std::string_view::npos ? "text is null" : text.substr(begin + first.size());
    return std::string(found.substr(0, found.find(last)));
}

bool Utils::haveAnim(const std::string& name)
{
    // This throws before `Resources::init`. Data in parts is recognised by its part "_0".
    ArmatureFactory& factory = Resources::getFactory();
    return factory.getDataSet(name) || factory.getDataSet(name + "_0");
}

}

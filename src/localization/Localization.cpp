/*
 * Holds the texts by key and turns a key with its arguments into what is shown. init and init_en
 * fill two tables, splitting each text at "|" into variants; a lookup tries the main table, then
 * the other, and picks a variant at random. Then the order matters: makeGaps marks where arguments
 * go, removePlaceholders drops what is left over, and fillGaps puts the arguments in last, so that
 * nothing in them is read as a placeholder.
 */
#include "localization/Localization.h"

#include "global/logs/Log.h"
#include "localization/LOCALES.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <unordered_map>

namespace quenbrook {

namespace {

using Variants = std::vector<std::string>;

struct Texts {
    std::unordered_map<std::string, Variants> all;
    std::unordered_map<std::string, Variants> all_en;
    std::vector<std::string> newKeys;
    std::vector<std::string> oldKeys;
};

PerRun<Texts> texts;

constexpr size_t MAX_LENGHT_WORD = 12;
constexpr std::string_view PUNKTUATION[] = {"！", "？", "、", "。", "・", "："};

bool contains(const std::vector<std::string>& keys, std::string_view key)
{
    return std::ranges::find(keys, key) != keys.end();
}

const Variants* find(std::string_view key)
{
    for (const auto* table : {&texts->all, &texts->all_en})
        if (auto found = table->find(std::string(key)); found != table->end())
            return &found->second;
    return nullptr;
}

// The first and the last of several variants come half as often as each of the others.
const std::string& pick(const Variants& variants)
{
    // With three variants and a draw from 0 up to 1, less than 0.25 gives the first, less than
    // 0.75 the second, the rest the third. The list must not be empty, or size() - 1 wraps round.
    return variants[size_t(Random::current().next() * double(variants.size() - 1) + 0.5)];
}

// What fills a placeholder is no template, such as a player called "@2": until the rest of the text is done,
// this stands in its place.
constexpr char GAP = '\0';

// Each placeholder is filled once. Answers the fillings in the order of their gaps.
std::vector<std::string> makeGaps(std::string& text, std::initializer_list<Value> arguments)
{
    std::vector<std::string> fillings;
    int number = 0;
    for (const Value& argument : arguments) {
        const std::string placeholder = "@" + std::to_string(++number);
        const size_t at = text.find(placeholder);
        if (at == std::string::npos)
            continue;
        const auto gapsBefore = std::count(text.begin(), text.begin() + std::ptrdiff_t(at), GAP);
        // Arguments come by number, gaps by position. For "@2 of @1" with 5 and 9, the 5 is stored
        // first; then the 9 finds no gap before it and goes in front, so fillGaps makes "9 of 5".
        fillings.insert(fillings.begin() + gapsBefore, argument.toText());
        text.replace(at, placeholder.size(), 1, GAP);
    }
    return fillings;
}

std::string fillGaps(const std::string& text, const std::vector<std::string>& fillings)
{
    std::string filled;
    auto next = fillings.begin();
    for (char letter : text) {
        if (letter == GAP && next != fillings.end())
            filled += *next++;
        else
            filled += letter;
    }
    return filled;
}

void removePlaceholders(std::string& text)
{
    auto isPlaceholder = [&](size_t at) {
        return text[at] == '@' && at + 1 < text.size() && text[at + 1] >= '0' && text[at + 1] <= '9';
    };
    for (size_t at = 0; at < text.size();) {
        if (!isPlaceholder(at)) {
            ++at;
            continue;
        }
        // In "@@12", taking out "@1" leaves "@2", which is found after the step back.
        text.erase(at, 2);
        // What was before and behind it may make a new one.
        at -= at > 0;
    }
}

// Languages that write without spaces get some, so that fields can break their lines.
std::string withBreaks(const std::string& given)
{
    std::vector<std::string> text = characters(given);
    auto isMark = [&](size_t at) { return std::ranges::count(PUNKTUATION, text[at]) > 0; };
    auto insertSpace = [&](size_t at) { text.insert(text.begin() + std::ptrdiff_t(at), " "); };
    // For each mark up to the first place that needs no space.
    for (std::string_view mark : PUNKTUATION) {
        for (size_t next = 1; next < text.size(); ++next) {
            if (text[next - 1] != mark)
                continue;
            if (text[next] == " ")
                break;
            insertSpace(next);
        }
    }
    for (size_t begin = 0, end = 0; end < text.size(); begin = end + 1) {
        end = size_t(std::find(text.begin() + std::ptrdiff_t(begin), text.end(), " ") - text.begin());
        if (end - begin <= MAX_LENGHT_WORD)
            continue;
        // A longer run is cut after 12 characters, or after 13 if the 13th is a mark, which then
        // stays with its word. 30 letters become 12, 12 and 6.
        end = begin + MAX_LENGHT_WORD + isMark(begin + MAX_LENGHT_WORD);
        if (end < text.size() && text[end] != " ")
            insertSpace(end);
    }
    return join(text, "");
}

}

std::string Localization::$(std::string_view key, std::initializer_list<Value> arguments)
{
    if (key.empty()) {
        log("[Localization] key is null");
        return "";
    }
    // Done before the lookup, so missing keys are counted too. Checking both lists notes a key
    // only once.
    if (*COUNT_LANG && !contains(texts->newKeys, key) && !contains(texts->oldKeys, key))
        texts->newKeys.emplace_back(key);
    const Variants* variants = find(key);
    std::string text = variants ? pick(*variants) : "";
    if (text.empty())
        return "@" + std::string(key);
    const std::vector<std::string> fillings = makeGaps(text, arguments);
    removePlaceholders(text);
    return fillGaps(text, fillings);
}

bool Localization::exists(std::string_view key)
{
    // Asks the main table alone: a key that only init_en brought gives false, though $ finds its
    // text.
    return texts->all.contains(std::string(key));
}

void Localization::init(const Value& given, std::string_view locale)
{
    bool needBreaks = locale == LOCALES::JA || locale == LOCALES::ZH || locale == LOCALES::TH;
    for (const ValueEntry& entry : given.entries()) {
        std::string text = entry.value.text().value_or("");
        if (text.empty())
            continue;
        // Comes before the breaks, as a space might otherwise land between the backslash and the
        // n.
        text = replaceAll(text, "\\n", "\n");
        texts->all[entry.key] = split(needBreaks ? withBreaks(text) : text, "|");
    }
}

void Localization::init_en(const Value& given)
{
    for (const ValueEntry& entry : given.entries())
        if (std::string text = entry.value.text().value_or(""); !text.empty())
            texts->all_en[entry.key] = split(text, "|");
}

const std::vector<std::string>& Localization::newKeys()
{
    return texts->newKeys;
}

void Localization::onSendCount()
{
    auto& [all, all_en, newKeys, oldKeys] = *texts;
    // Has to follow the reading of newKeys(), which refers to the very list emptied here. In
    // oldKeys they are kept from being counted again.
    oldKeys.insert(oldKeys.end(), newKeys.begin(), newKeys.end());
    newKeys.clear();
}

}

#include "otherutils/TextFormating.h"

#include "localization/Localization.h"
#include "otherutils/Currencies.h"
#include "platform/base/Dates.h"
#include "platform/base/Numbers.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "platform/runtime/Clock.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int minute = 60;
constexpr int hour = 60 * minute;
constexpr int day = 24 * hour;

int portions(int time, int length)
{
    return int((std::max<int64_t>(0, time) + length - 1) / length);
}

const char* pluralOf(int digit)
{
    if (digit == 1)
        return "_one";
    return digit >= 2 && digit <= 4 ? "_four" : "_many";
}

// Big amounts lose their cents, unless they are a shop's 199.99.
std::string withoutSmallCents(const std::string& amount)
{
    size_t whole = amount.find('.');
    if (whole == std::string::npos || whole < 3 || (whole == 3 && amount.ends_with(".99")))
        return amount;
    return Value(nearest(Value(amount).toReal())).toText();
}

}

std::string TextFormating::getSplitedNumber(int value)
{
    std::string text = std::to_string(value);
    for (int at = int(text.size()) - 3; at > 0; at -= 3)
        text.insert(size_t(at), ",");
    return text;
}

std::string TextFormating::countText(const std::string& key, int count, bool showCount)
{
    int rest = std::abs(count % 100);
    std::string word = $(key + (rest / 10 == 1 ? "_many" : pluralOf(rest % 10)));
    return showCount ? std::to_string(count) + " " + word : word;
}

std::string TextFormating::getDaysLeftText(int daysCount)
{
    bool isTeen = daysCount > 4 && daysCount < 21;
    return $(std::string("day") + (isTeen ? "_many" : pluralOf(std::abs(daysCount % 10))));
}

std::string TextFormating::getNumericTime(int time, bool needHours, bool needSeconds)
{
    if (time == ENDLESS)
        return "∞";
    int hours = time / hour, minutes = time % hour / minute, seconds = time % minute;
    if (!needSeconds && hours == 0 && minutes == 0 && seconds > 0)
        minutes = 1;
    std::string text = twoDigits(minutes);
    if (needHours || hours > 0)
        text = twoDigits(hours) + ":" + text;
    return needSeconds ? text + ":" + twoDigits(seconds) : text;
}

std::string TextFormating::getCharNumericTime(int time, bool needSeconds, const std::string& digitsColor,
                                              int groupCount)
{
    auto part = [&](const char* key, int count) {
        return $(key, colorText(std::to_string(count), digitsColor));
    };
    int days = time / day, hours = time % day / hour, minutes = time % hour / minute, seconds = time % minute;
    std::vector<std::string> parts;
    if (days > 0)
        parts.push_back(part("d", days));
    if (hours > 0)
        parts.push_back(part("h", hours));
    if (minutes > 0)
        parts.push_back(part("m", minutes));
    if (seconds > 0 && needSeconds)
        parts.push_back(part("s", seconds));
    if (groupCount >= 0 && parts.size() > size_t(groupCount))
        parts.resize(size_t(groupCount));
    if (parts.empty())
        return needSeconds ? part("s", seconds) : part("m", minutes);
    return join(parts, " ");
}

std::string TextFormating::getDays(int time)
{
    return $("d", portions(time, day));
}

int TextFormating::getDayLeft(int time)
{
    return portions(time, day);
}

int TextFormating::getWeeksLeft(int time)
{
    return portions(time, 7 * day);
}

int TextFormating::getMonthLeft(int time)
{
    return portions(time, 30 * day);
}

std::string TextFormating::getFormatedDate(const LocalDate& date, bool needTime, bool needYear)
{
    std::string text = twoDigits(date.day) + "." + twoDigits(date.month + 1);
    if (needYear)
        text += "." + std::to_string(date.year);
    if (needTime)
        text += " " + twoDigits(date.hours) + ":" + twoDigits(date.minutes);
    return text;
}

std::string TextFormating::getLocalDay(uint32_t time)
{
    return getFormatedDate(localDate(time, Clock::current().zoneOffset()));
}

std::string TextFormating::getFormatedDateTime(const LocalDate& date)
{
    return twoDigits(date.hours) + ":" + twoDigits(date.minutes) + ":" + twoDigits(date.seconds);
}

std::string TextFormating::getCurrencyText(double value, const std::string& currency,
                                           double userCurrencyExchange, bool needFract,
                                           bool needCurrencySymbol)
{
    double exchanged = getCurrencyExchanged(value, userCurrencyExchange);
    std::string amount = value != 0 ? fixed(exchanged, 2) : "";
    if (!needFract)
        amount = amount.empty() ? "0" : amount.substr(0, amount.find('.'));
    else
        amount = withoutSmallCents(amount);
    if (!needCurrencySymbol)
        return amount;
    std::string code = upper(currency);
    auto info = Currencies::info.find(code);
    if (info == Currencies::info.end())
        return amount + " " + code;
    const auto& [symbol, pre] = info->second;
    return pre ? symbol + amount : amount + symbol;
}

double TextFormating::getCurrencyExchanged(double value, double userCurrencyExchange)
{
    return value * userCurrencyExchange;
}

std::string TextFormating::colorText(const std::string& text, const std::string& color)
{
    return color.empty() ? text : "<font color='" + color + "'>" + text + "</font>";
}

std::string TextFormating::fontSizeText(const std::string& text, int size)
{
    return "<font size='" + std::to_string(size) + "'>" + text + "</font>";
}

std::string TextFormating::replaceSpacesToNewLines(std::string text)
{
    if (size_t space = text.find(' '); space != std::string::npos)
        text[space] = '\n';
    return text;
}

std::string TextFormating::getFirstUpperCaseString(const std::string& text)
{
    std::string first = cut(text, 1);
    return upper(first) + text.substr(first.size());
}

std::string TextFormating::getInverseString(const std::string& text)
{
    std::vector<std::string> letters = characters(lower(text));
    std::ranges::reverse(letters);
    return getFirstUpperCaseString(join(letters, ""));
}

std::string TextFormating::getShakeString(const std::string& text)
{
    std::vector<std::string> words = split(lower(text), " ");
    for (std::string& word : words) {
        std::vector<std::string> letters = characters(word);
        Random::current().shuffle(letters);
        word = join(letters, "");
    }
    return getFirstUpperCaseString(join(words, " "));
}

}

/*
 * Converts between seconds since 1970 and calendar dates, in both directions. The calendar
 * arithmetic is left to std::chrono, and momentText builds on localDate with an offset of zero.
 */
#include "platform/base/Dates.h"

#include "platform/base/Text.h"

#include <chrono>
#include <cstdio>
#include <stdexcept>

namespace quenbrook {

LocalDate localDate(int64_t secondsSince1970, int zoneOffset)
{
    using namespace std::chrono;
    // The offset is subtracted because it is UTC minus local time: second 0 with -180 becomes
    // 03:00.
    sys_seconds local = sys_seconds(seconds(secondsSince1970)) - minutes(zoneOffset);
    // Rounding down keeps moments before 1970 right: second -1 falls on 31 December 1969 with a
    // clock of 86399, which is 23:59:59.
    sys_days today = floor<days>(local);
    year_month_day date(today);
    auto clock = static_cast<int>((local - today).count());

    LocalDate result;
    result.year = static_cast<int>(date.year());
    result.month = static_cast<int>(static_cast<unsigned>(date.month())) - 1;
    result.day = static_cast<int>(static_cast<unsigned>(date.day()));
    result.weekday = static_cast<int>(weekday(today).c_encoding());
    result.hours = clock / 3600;
    result.minutes = clock / 60 % 60;
    result.seconds = clock % 60;
    return result;
}

std::string dateText(const LocalDate& date)
{
    return std::to_string(date.year) + "." + twoDigits(date.month + 1) + "." + twoDigits(date.day) + " " +
           twoDigits(date.hours) + ":" + twoDigits(date.minutes) + ":" + twoDigits(date.seconds);
}

int64_t secondsUntil(std::string_view moment, int64_t now)
{
    const std::string text(moment);
    int year = 0;
    unsigned month = 0, dayOfMonth = 0;
    int hour = 0, minute = 0, second = 0;
    int dateEnd = 0, end = 0;
    const int found = std::sscanf(text.c_str(), "%4d-%2u-%2u%nT%2d:%2d:%2d%n", &year, &month, &dayOfMonth,
                                  &dateEnd, &hour, &minute, &second, &end);
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month),
                                           std::chrono::day(dayOfMonth)};
    // Comparing the characters read with the whole length rejects trailing text. A time cut short,
    // such as "2027-11-26T18", yields four fields and is rejected by the count.
    const size_t read = static_cast<size_t>(found == 6 ? end : dateEnd);
    if ((found != 3 && found != 6) || read != text.size() || !date.ok() || hour > 23 || minute > 59 ||
        second > 59)
        throw std::invalid_argument("not a date: " + text);
    const int64_t day = 24 * 3600;
    const int64_t midnight = std::chrono::sys_days(date).time_since_epoch().count() * day;
    // For a date alone the result is a multiple of whole days, and it is negative once the moment
    // has passed.
    return midnight + (found == 3 ? now % day : hour * 3600 + minute * 60 + second) - now;
}

std::string momentText(int64_t secondsSince1970)
{
    const LocalDate date = localDate(secondsSince1970, 0);
    return std::to_string(date.year) + "-" + twoDigits(date.month + 1) + "-" + twoDigits(date.day) + "T" +
           twoDigits(date.hours) + ":" + twoDigits(date.minutes) + ":" + twoDigits(date.seconds);
}

}

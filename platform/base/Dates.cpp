#include "platform/base/Dates.h"

#include "platform/base/Text.h"

#include <chrono>

namespace quenbrook {

LocalDate localDate(int64_t secondsSince1970, int zoneOffset)
{
    using namespace std::chrono;
    sys_seconds local = sys_seconds(seconds(secondsSince1970)) - minutes(zoneOffset);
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

}

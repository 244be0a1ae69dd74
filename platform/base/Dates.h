#pragma once

#include <cstdint>
#include <string>

namespace quenbrook {

// A moment as a calendar and a clock on the wall show it.
struct LocalDate {
    int year;
    int month; // from 0
    int day;
    int weekday; // from 0, Sunday
    int hours;
    int minutes;
    int seconds;
};

// `zoneOffset` is UTC minus local time in minutes: -180 for UTC+3.
LocalDate localDate(int64_t secondsSince1970, int zoneOffset);

// "yyyy.MM.dd HH:mm:ss"
std::string dateText(const LocalDate& date);

}

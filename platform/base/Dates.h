#pragma once

#include <cstdint>
#include <string>
#include <string_view>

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

// From `now` until "2027-11-26" or "2027-11-26T18:30:00", in UTC. A date alone keeps the time of day.
// Anything else is an error.
int64_t secondsUntil(std::string_view moment, int64_t now);
// A moment that `secondsUntil` reads.
std::string momentText(int64_t secondsSince1970);

}

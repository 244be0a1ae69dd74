#include "otherutils/Currencies.h"

namespace quenbrook {

const std::map<std::string, CurrencyInfo, std::less<>> Currencies::info = {
    {"USD", {"$", true}},    {"SGD", {"S$", true}},    {"RON", {"LEU", false}}, {"EUR", {"€", true}},
    {"TRY", {"₺", true}},    {"SEK", {"kr", false}},   {"ZAR", {"R", true}},    {"CHF", {"Fr.", false}},
    {"NIO", {"C$", true}},   {"JPY", {"¥", true}},     {"ISK", {"kr;", false}}, {"TWD", {"NT$", true}},
    {"NZD", {"NZ$", true}},  {"CZK", {"Kč", true}},    {"AUD", {"A$", true}},   {"THB", {"฿", true}},
    {"BOB", {"Bs", true}},   {"BRL", {"R$", true}},    {"MXN", {"Mex$", true}}, {"ILS", {"₪", true}},
    {"JOD", {"JD", false}},  {"HNL", {"L", true}},     {"MOP", {"MOP$", true}}, {"COP", {"$", true}},
    {"UYU", {"$U", true}},   {"CRC", {"₡", true}},     {"DKK", {"kr", false}},  {"QAR", {"QR", false}},
    {"PYG", {"₲", true}},    {"EGP", {"E£", true}},    {"CAD", {"C$", true}},   {"LVL", {"Ls", true}},
    {"INR", {"₹", true}},    {"LTL", {"Lt;", false}},  {"KRW", {"₩", true}},    {"GTQ", {"Q", true}},
    {"AED", {"AED", false}}, {"VEF", {"Bs.F.", true}}, {"SAR", {"SR", false}},  {"NOK", {"kr", false}},
    {"UAH", {"₴", true}},    {"DOP", {"RD$", true}},   {"CNY", {"¥", true}},    {"BGN", {"lev", false}},
    {"ARS", {"$", true}},    {"PLN", {"zł", false}},   {"GBP", {"£", true}},    {"PEN", {"S/.", false}},
    {"PHP", {"PhP", false}}, {"VND", {"₫", false}},    {"RUB", {"pyб", false}}, {"RSD", {"RSD", false}},
    {"HUF", {"Ft", false}},  {"MYR", {"RM", true}},    {"CLP", {"$", true}},    {"HRK", {"kn", false}},
    {"IDR", {"Rp", true}},   {"HKD", {"$", true}},
};

}

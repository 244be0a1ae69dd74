#pragma once

#include <map>
#include <string>

namespace quenbrook {

struct CurrencyInfo {
    std::string symbol;
    // The sign goes before the amount.
    bool pre;
};

// Signs of real money by ISO 4217 code.
struct Currencies {
    static const std::map<std::string, CurrencyInfo, std::less<>> info;
};

}

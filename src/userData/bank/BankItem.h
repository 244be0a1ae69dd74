#pragma once

#include <string>

namespace quenbrook {

// A product of the phone's store under which a pack can be sold.
struct BankItem {
    std::string id;
    // Of its price.
    int tier = 0;
};

}

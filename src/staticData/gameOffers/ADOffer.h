#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// A prize for each advert watched. The server names the prizes.
class ADOffer : public Counted {
public:
    explicit ADOffer(const Value& record) : id(record["id"].toInt()), maxDays(record["i"].toInt()) {}

    int getId() const { return id; }
    // How many prizes there are.
    int getMaxDays() const { return maxDays; }

private:
    int id;
    int maxDays;
};

}

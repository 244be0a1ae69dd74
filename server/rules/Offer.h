#pragma once

#include "platform/base/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace quenbrook::server {

struct Call;

// A time-limited offer in the player's record. It stands there as clients read it, field by field, in one
// record for all offers: "tm:7", or with a number "rwrd:2:7".
class Offer {
public:
    Offer(Call& call, int id) : call(&call), number(id) {}

    // Those that the player has.
    static std::vector<Offer> all(Call& call);
    // The first of this kind; `isRunning` tells whether there is any.
    static Offer ofType(Call& call, std::string_view type);

    int id() const { return number; }
    std::string type() const { return (*this)["type"].toText(); }
    bool isRunning() const { return (*this)["id"].isSet(); }

    // `offer["wh"]`, `offer["rwrd:2"]`
    Value operator[](std::string_view field) const;
    int count(std::string_view field) const { return (*this)[field].toInt(); }
    // Clients take a field over only when the reply names the offer, too.
    void set(std::string_view field, const Value& value);
    void add(std::string_view field, int more) { set(field, count(field) + more); }
    // For this reply only: the next login brings what was kept.
    void tell(std::string_view field, const Value& value) const;
    void tellAll() const;
    void remove();

private:
    std::string key(std::string_view field) const;
    std::vector<std::string> keys() const;

    Call* call;
    int number;
};

}

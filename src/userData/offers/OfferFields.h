#pragma once

#include "platform/base/Value.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

// What a reply tells of one offer. All offers come in one flat record, whose keys end in the offer's id:
// "tm:7", or with a number "rwrd:2:7". What a reply doesn't name stays as it was.
class OfferFields {
public:
    OfferFields(const Value& offers, int id) : offers(offers), id(":" + std::to_string(id)) {}

    // Whether the reply speaks of this offer at all.
    bool isListed() const { return has("id"); }

    bool has(const std::string& field) const { return offers.has(field + id); }
    bool has(const std::string& field, int number) const { return has(indexed(field, number)); }
    Value operator[](const std::string& field) const { return offers[field + id]; }
    Value at(const std::string& field, int number) const { return (*this)[indexed(field, number)]; }

    // Each changes the value only where the field is there.
    void take(const std::string& field, int& value) const;
    void take(const std::string& field, uint32_t& value) const;
    void take(const std::string& field, ItemCounts& value) const;

private:
    static std::string indexed(const std::string& field, int number)
    {
        return field + ":" + std::to_string(number);
    }

    Value offers;
    std::string id;
};

}

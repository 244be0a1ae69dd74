/*
 * Copies single fields of a reply into variables that the caller owns, parsed by their type; an
 * absent field leaves the variable with its old value.
 */
#include "userData/offers/OfferFields.h"

#include "staticData/items/Items.h"

namespace quenbrook {

void OfferFields::take(const std::string& field, int& value) const
{
    if (has(field))
        value = (*this)[field].toInt();
}

void OfferFields::take(const std::string& field, uint32_t& value) const
{
    if (has(field))
        value = (*this)[field].toUint();
}

void OfferFields::take(const std::string& field, ItemCounts& value) const
{
    if (has(field))
        value = Items::parseItemCount((*this)[field]);
}

}

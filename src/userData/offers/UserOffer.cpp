/*
 * Keeps what all offers have in common: kind, end time, texts and the level check. Replies arrive
 * through update(), which subclasses extend by calling this one first and then reading their own
 * fields. Until a reply has named the kind, type is null, and the methods here allow for that.
 */
#include "userData/offers/UserOffer.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "global/GameTimer.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "userData/UserData.h"

namespace quenbrook {

UserOffer::~UserOffer() = default;

void UserOffer::update(const Value& offers)
{
    const OfferFields fields(offers, id);
    // A reply without this offer's id field changes nothing here, even if it has other keys for
    // it.
    if (!fields.isListed())
        return;
    if (fields.has("type"))
        type = Ref(UserOfferType::getByType(fields["type"].toText()));
    fields.take("tm", timeEnd);
}

std::string UserOffer::textFor(const std::string& key, int number) const
{
    // A text for the very offer wins over the one for its kind: offer 7 looks for "offer_desc_7"
    // before "offer_desc_type_" with the kind's code.
    const std::string own = key + std::to_string(number);
    return $(Localization::exists(own) ? own : key + "type_" + (type ? type->getType() : ""));
}

std::string UserOffer::getName() const
{
    // Placeholders have negative ids, so -7 shares the title key of 7.
    return textFor("offer_title_", std::abs(id));
}

std::string UserOffer::getDescription() const
{
    return textFor("offer_desc_", id);
}

std::string UserOffer::getRollbackDescription() const
{
    return textFor("offer_rollback_desc_", id);
}

std::string UserOffer::getCollectDescription() const
{
    return textFor("offer_collect_desc_", id);
}

Ref<Clip> UserOffer::getIcon() const
{
    return nullptr;
}

int UserOffer::getTimeLeft() const
{
    return isPlaceholder() ? TextFormating::ENDLESS : GameTimer::secondsUntil(timeEnd);
}

int UserOffer::endlessIf(bool value) const
{
    return value ? TextFormating::ENDLESS : UserOffer::getTimeLeft();
}

bool UserOffer::isAvailableByLevel() const
{
    return !type || Game::getUser()->getLevel() >= type->getStartLevel();
}

std::string UserOffer::folder() const
{
    return "img/offers/" + (type ? type->getType() : "") + "/";
}

}

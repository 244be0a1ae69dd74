#include "userData/offers/UserOfferGems.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/GameStats.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int MIRRORED_UP_TO = 1801;

}

void UserOfferGems::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    const OfferFields fields(offers, getId());
    fields.take("rwrd", reward);
    have.update(fields, "gmh");
    fields.take("gmn", need);
    fields.take("clr", color);
}

std::string UserOfferGems::getDescription() const
{
    const std::string own = "offer_desc_" + std::to_string(getId());
    if (Localization::exists(own))
        return $(own);
    return $("offer_desc_type_" + getType()->getType(), $("colour_" + std::to_string(color)));
}

Ref<Clip> UserOfferGems::getPiece() const
{
    Ref<Clip> piece = $animCache("gameobject_" + std::to_string(color), {}, "idle");
    piece->setScale(1.25);
    return piece;
}

Ref<Clip> UserOfferGems::getIcon() const
{
    return iconWith("offer_icon_gm", ClipLoader::ofNeedSize(folder() + "icon.png", 147, 145, 0.5));
}

Ref<Clip> UserOfferGems::getPersIcon(Callback<> callBack) const
{
    return character(getId(), 2, getId() <= MIRRORED_UP_TO, std::move(callBack));
}

std::string UserOfferGems::getEnterItemsDesc() const
{
    return $("tutor_gems_enter_desc");
}

Ref<Clip> UserOfferGems::getClipForFailWindow(const LevelData& data) const
{
    return losePanel("offer_gems_lose_items", data.stats->getCollectedCountById(color), getPiece());
}

Ref<Clip> UserOfferGems::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_gems_enter_items", getPiece());
}

}

/*
 * Feeds the shared pack after the base offer has been updated, and builds each holiday's icon.
 */
#include "userData/offers/onStart/UserOfferOff.h"

#include "gui/components/ClipLoader.h"
#include "swfParser/Builders.h"

namespace quenbrook {

void UserOfferOff::update(const Value& offers)
{
    UserOfferOnStart::update(offers);
    pack.update(OfferFields(offers, getId()));
}

Ref<Clip> UserOfferNY::getIcon() const
{
    Ref<Clip> icon = $clip("offer_icon_dq");
    // The picture is a separate file put inside the "icon" child, where the other two offers name
    // theirs to OfferPack::icon.
    icon->need<Clip>("icon").addChild(
        ClipLoader::ofNeedSize(folder() + "gameoffer_icon_2700.png", 128, 127, 0.6));
    return icon;
}

Ref<Clip> UserOfferVD::getIcon() const
{
    return OfferPack::icon("offer_icon_vd", "icon_offer_cupid", 1, 3);
}

Ref<Clip> UserOfferMD::getIcon() const
{
    return OfferPack::icon("offer_icon_dq", "mart_icon", 1, -10);
}

}

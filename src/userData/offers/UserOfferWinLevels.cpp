#include "userData/offers/UserOfferWinLevels.h"

#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"

namespace quenbrook {

namespace {

constexpr int MIRRORED_ID = 1700;

}

void UserOfferWinLevels::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    const OfferFields fields(offers, getId());
    fields.take("rwrd", reward);
    have.update(fields, "wh");
    fields.take("wn", need);
}

Ref<Clip> UserOfferWinLevels::getIcon() const
{
    return iconWith("offer_icon_lv", ClipLoader::ofNeedSize(folder() + "icon.png", 158, 145, 0.5));
}

Ref<Clip> UserOfferWinLevels::getPersIcon(Callback<> callBack) const
{
    return character(getId(), 2, getId() == MIRRORED_ID, std::move(callBack));
}

std::string UserOfferWinLevels::getEnterItemsDesc() const
{
    return $("tutor_win_levels_enter_desc");
}

Ref<Clip> UserOfferWinLevels::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_win_levels_enter_items", chest());
}

}

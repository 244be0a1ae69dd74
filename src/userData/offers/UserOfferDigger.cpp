#include "userData/offers/UserOfferDigger.h"

#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

void UserOfferDigger::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    const OfferFields fields(offers, getId());
    if (fields.has("rwrd", 1))
        for (int chest = 0; chest < CHESTS; ++chest)
            reward[chest] = Items::parseItemCount(fields.at("rwrd", chest + 1));
    fields.take("wh", winCount);
    fields.take("wn", winNeed);
}

bool UserOfferDigger::canGetReward() const
{
    return winCount >= winNeed && std::ranges::any_of(reward, [](const auto& chest) { return !chest.empty(); });
}

Ref<Clip> UserOfferDigger::getIcon() const
{
    const std::string picture = folder() + "icon_" + std::to_string(BASE_ID + getPersId()) + ".png";
    return iconWith("offer_icon_dg", ClipLoader::ofNeedSize(picture, 76, 76));
}

Ref<Clip> UserOfferDigger::getPersIcon(Callback<> callBack) const
{
    constexpr double scales[] = {2, 1.7, 1.2};
    const int pers = std::abs(getPersId());
    return character(BASE_ID + pers, scales[pers], pers != 2, std::move(callBack));
}

std::string UserOfferDigger::getLoseItemsDesc() const
{
    return $("drop_for_level_tutor_desc");
}

std::string UserOfferDigger::getEnterItemsDesc() const
{
    return $("tutor_digger_enter_desc");
}

Ref<Clip> UserOfferDigger::getClipForFailWindow(const LevelData&) const
{
    constexpr double step = 200, lower = 50;
    Ref<Clip> row = make<Clip>();
    for (int number = 1; number <= CHESTS; ++number) {
        Ref<Clip> item = row->addChild(chest(number));
        item->moveTo({step * (number - 1), lower});
        item->setAlpha(0);
    }
    return row;
}

Ref<Clip> UserOfferDigger::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_digger_enter_items", chest());
}

}

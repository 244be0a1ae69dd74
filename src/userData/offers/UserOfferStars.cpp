#include "userData/offers/UserOfferStars.h"

#include "game/GameStats.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "staticData/items/Items.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

constexpr int MIRRORED_UP_TO = 1601;

}

void UserOfferStars::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    const OfferFields fields(offers, getId());
    if (fields.has("rwrd", 1))
        for (int chest = 0; chest < CHEST_COUNT; ++chest)
            reward[chest] = Items::parseItemCount(fields.at("rwrd", chest + 1));
    have.update(fields, "sh");
    fields.take("sn", need);
}

int UserOfferStars::getChestStars(int chestId) const
{
    int& stars = chestStars.at(chestId);
    if (stars == 0)
        stars = static_cast<int>(std::floor(STARS_PERCENTS[chestId] * need + 0.5));
    return stars;
}

int UserOfferStars::getChestByScore(int score) const
{
    for (int chest = 0; chest < CHEST_COUNT - 1; ++chest)
        if (getChestStars(chest) > score)
            return chest;
    return CHEST_COUNT - 1;
}

bool UserOfferStars::canGetReward() const
{
    return getStarsCount() >= need &&
           std::ranges::any_of(reward, [](const auto& chest) { return !chest.empty(); });
}

Ref<Clip> UserOfferStars::getIcon() const
{
    const std::string picture = folder() + "icon_" + std::to_string(getId()) + ".png";
    return iconWith("offer_icon_st", ClipLoader::ofNeedSize(picture, 128, 128, 0.55));
}

Ref<Clip> UserOfferStars::getPersIcon(Callback<> callBack) const
{
    return character(getId(), 1.5, getId() <= MIRRORED_UP_TO, std::move(callBack));
}

std::string UserOfferStars::getEnterItemsDesc() const
{
    return $("tutor_stars_enter_desc");
}

Ref<Clip> UserOfferStars::getClipForFailWindow(const LevelData& data) const
{
    return losePanel("offer_stars_lose_items", data.stats->getStars());
}

Ref<Clip> UserOfferStars::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_stars_enter_items");
}

}

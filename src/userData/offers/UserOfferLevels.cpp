#include "userData/offers/UserOfferLevels.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/gameOffers/GameOffers.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/mapMods/MapMods.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {

namespace {

// Its icon has a picture of its own.
constexpr int FIRST_ID = 600;

}

UserOfferLevels::UserOfferLevels(int id)
    : UserOfferWindowAnim(id),
      offerLevels(Game::getStaticData()->getGameOffers()->getOfferLevelsById(id))
{
}

UserOfferLevels::~UserOfferLevels() = default;

bool UserOfferLevels::isKnown(int id)
{
    return Game::getStaticData()->getGameOffers()->getOfferLevelsById(id) != nullptr;
}

void UserOfferLevels::update(const Value& offers)
{
    const OfferFields fields(offers, getId());
    if (!fields.isListed())
        return;
    UserOfferWindowAnim::update(offers);
    fields.take("max_lid", levelsCount);
    fields.take("cur_lid", currentLevel);
    fields.take("was_lid", wasLevel);
    if (fields.has("mapid"))
        userMap = Ref(Game::getUser()->getMaps()->getById(fields["mapid"].toInt()));
    if (fields.has("mode"))
        mapMode = Ref(Game::getStaticData()->getMapModes()->getById(fields["mode"].toInt()));
}

Ref<Clip> UserOfferLevels::getIcon() const
{
    Ref<Clip> icon = $clip("offer_icon_sm");
    if (getId() == FIRST_ID)
        return icon;
    icon->need("action_icon").removeFromParent(true);
    icon->need<Clip>("icon").addChild(offerLevels->getImg1(0.75));
    return icon;
}

Ref<Clip> UserOfferLevels::getPersIcon(Callback<> callBack) const
{
    return character(offerLevels->getPath1(), 4, false, std::move(callBack), {0, 64});
}

std::string UserOfferLevels::getEnterItemsDesc() const
{
    return $("tutor_levels_enter_desc");
}

Ref<Clip> UserOfferLevels::getClipForFailWindow(const LevelData&) const
{
    Ref<Clip> clip = make<Clip>();
    Ref<Clip> panel = clip->addChild($clip("offer_levels_lose_items"));
    panel->setAlpha(0);
    for (const char* row : {"p1", "p2"})
        for (int level = 1; level <= 3; ++level)
            panel->need<ClipText>(std::string(row) + ".level_" + std::to_string(level))
                .setText(std::to_string(level));
    return clip;
}

Ref<Clip> UserOfferLevels::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_levels_enter_items", chest());
}

}

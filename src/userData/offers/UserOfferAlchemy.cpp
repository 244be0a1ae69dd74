/*
 * Runs the exchange of one gathered item for rewards. Replies set the item, the amount needed and
 * how many a level brings; the amount owned is read from the user's items whenever it is asked
 * for. The icon and the two window panels draw the needed item, so they may be used only once
 * isComplete() holds.
 */
#include "userData/offers/UserOfferAlchemy.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/mapMods/MapMode.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

void UserOfferAlchemy::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    const OfferFields fields(offers, getId());
    if (fields.has("it")) {
        Ref<Item> item(Game::getStaticData()->getItems()->getById(fields["it"].toInt()));
        // An id that the static data doesn't know leaves needItem empty, and isComplete() then
        // turns false.
        needItem = item ? make<ItemCount>(item, fields["itn"].toInt()) : Ref<ItemCount>();
    }
    fields.take("ilvl", itemsOnNormalLevel);
    fields.take("ilvlp", itemsOnLevelPhenom);
    // A count of 0 means that levels with a phenomenon have no number of their own: if the first
    // reply brings only an "ilvl" of 3, both counts become 3.
    if (itemsOnLevelPhenom == 0)
        itemsOnLevelPhenom = itemsOnNormalLevel;
    fields.take("rwrd", reward);
}

int UserOfferAlchemy::getHaveCount() const
{
    return Game::getUser()->getItems()->getCount(needItem->getItem());
}

int UserOfferAlchemy::getItemsOnLevel(const MapMode* mode) const
{
    // Without a mode, or with one that has no phenomenon, the normal count holds.
    return mode && mode->getPhenomenon() ? itemsOnLevelPhenom : itemsOnNormalLevel;
}

bool UserOfferAlchemy::canGetReward() const
{
    // needItem has to be tested first, because getHaveCount() uses it unchecked.
    return needItem && !reward.empty() && getHaveCount() >= needItem->getCount();
}

Ref<Clip> UserOfferAlchemy::getIcon() const
{
    Ref<Clip> picture = needItem->getItem()->getIcon(0.6);
    picture->setTouchable(false);
    return iconWith("offer_icon_al", picture);
}

std::string UserOfferAlchemy::getLoseItemsDesc() const
{
    return $("tutor_alchemy_desc");
}

std::string UserOfferAlchemy::getEnterItemsDesc() const
{
    return $("tutor_alchemy_enter_desc");
}

Ref<Clip> UserOfferAlchemy::getClipForFailWindow(const LevelData& data) const
{
    // There may be no user map, and the null mode then gives the count of a normal level.
    return losePanel("offer_alchemy_lose_items",
                     getItemsOnLevel(data.userMap ? data.userMap->getMode() : nullptr),
                     needItem->getItem()->getIcon(1.5));
}

Ref<Clip> UserOfferAlchemy::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_alchemy_enter_items", needItem->getItem()->getIcon(1.3));
}

}

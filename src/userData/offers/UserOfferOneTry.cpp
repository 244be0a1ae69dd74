#include "userData/offers/UserOfferOneTry.h"

#include "gui/components/PrizeIcon.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "staticData/items/Item.h"

namespace quenbrook {

void UserOfferOneTry::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    OfferFields(offers, getId()).take("rwrd", reward);
}

Ref<Clip> UserOfferOneTry::getPersIcon(Callback<> callBack) const
{
    return character("img/dragon.png", 2, false, std::move(callBack), {30, 50});
}

std::string UserOfferOneTry::getLoseItemsDesc() const
{
    return $("drop_for_level_tutor_desc");
}

Ref<Clip> UserOfferOneTry::getClipForFailWindow(const LevelData&) const
{
    constexpr double gap = 20, higher = 20, scale = 0.9;
    Ref<Clip> row = make<Clip>();
    for (const Ref<ItemCount>& given : reward) {
        const Item& item = *given->getItem();
        Ref<Clip> clip = prizeIcon(*given);
        clip->moveTo({row->numChildren() > 0 ? row->width() + gap : 0, -higher});
        clip->setScale(scale);
        clip->setAlpha(0);
        Hint::headerTextHint(clip.get(), item.getName(), item.getDescription());
        row->addChild(clip);
    }
    const double half = row->width() / 2;
    for (int i = 0; i < row->numChildren(); ++i)
        row->getChildAt(i)->setX(row->getChildAt(i)->x() - half);
    return row;
}

}

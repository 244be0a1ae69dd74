#include "userData/offers/onStart/OfferPack.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"

#include <cmath>

namespace quenbrook {

namespace {

// Beyond that there is no price before: the pack costs what it costs.
constexpr int HIGHEST_BONUS = 99;

}

Ref<UserBankItem> OfferPack::at(const Value& position)
{
    Ref<UserBankItem> pack(Game::getUser()->getBank()->getById(position.toText()));
    if (pack && (pack->getBuyItem() || pack->getBuyDrop()))
        return pack;
    log("An offer sells an unknown pack", position);
    return nullptr;
}

void OfferPack::take(const OfferFields& fields, const std::string& field, Ref<UserBankItem>& pack)
{
    if (fields.has(field))
        pack = at(fields[field]);
}

Ref<Clip> OfferPack::icon(const std::string& symbol, const std::string& animation, double scale, double lower)
{
    Ref<Clip> clip = $clip(symbol);
    Clip& icon = clip->need<Clip>("icon");
    Ref<ClipAnim> anim = $anim(animation, {}, "idle");
    if (!anim)
        return clip;
    anim->setTouchable(false);
    anim->setScale(scale);
    anim->setY(lower);
    icon.addChild(anim);
    icon.setMember("anim", anim);
    return clip;
}

void DiscountedPack::update(const OfferFields& fields)
{
    fields.take("bonus", bonus);
    if (bonus < 0 || bonus > HIGHEST_BONUS)
        bonus = 0;
    if (!fields.has("pos"))
        return;
    OfferPack::take(fields, "pos", pack);
    if (pack)
        pack->setBonusCount(getCrystalCount() - pack->getCount());
}

int DiscountedPack::getCrystalCount() const
{
    return static_cast<int>(std::floor(pack->getCount() * 100.0 / getPercent() + 0.5));
}

}

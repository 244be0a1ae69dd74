#include "userData/offers/onStart/OfferPack.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// Beyond that the price before would have no value.
constexpr int HIGHEST_BONUS = 99;

}

void OfferPack::take(const OfferFields& fields, Ref<UserBankItem>& pack)
{
    if (!fields.has("pos"))
        return;
    const Value position = fields["pos"];
    pack = Ref(Game::getUser()->getBank()->getById(position.toText()));
    if (!pack)
        log("An offer sells an unknown pack", position);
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
    bonus = std::clamp(bonus, 0, HIGHEST_BONUS);
    if (!fields.has("pos"))
        return;
    OfferPack::take(fields, pack);
    if (pack)
        pack->setBonusCount(getCrystalCount() - pack->getCount());
}

int DiscountedPack::getCrystalCount() const
{
    return static_cast<int>(std::floor(pack->getCount() * 100.0 / getPercent() + 0.5));
}

}

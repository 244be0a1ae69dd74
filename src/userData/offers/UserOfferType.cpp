#include "userData/offers/UserOfferType.h"

#include "core/Game.h"
#include "core/assets/ResourceManager.h"
#include "otherutils/FileLoader.h"
#include "userData/offers/UserGameOffer.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOfferDigger.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferOneTry.h"
#include "userData/offers/UserOfferSales.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOfferTreasury.h"
#include "userData/offers/UserOfferWF.h"
#include "userData/offers/UserOfferWinLevels.h"
#include "userData/offers/onStart/UserOfferBF.h"
#include "userData/offers/onStart/UserOfferGA.h"
#include "userData/offers/onStart/UserOfferHW.h"
#include "userData/offers/onStart/UserOfferOff.h"

#include <algorithm>

namespace quenbrook {

namespace {

template <typename Offer>
Ref<UserOffer> of(int id)
{
    return make<Offer>(id);
}

// Where the static data must know the id: an offer that it lacks can't be shown.
template <typename Offer>
Ref<UserOffer> known(int id)
{
    return Offer::isKnown(id) ? make<Offer>(id) : Ref<Offer>();
}

UserOfferType::All makeAll()
{
    using Type = UserOfferType;
    return {
        make<Type>(Type::USER_OFFER_ADVENTURE, nullptr),
        make<Type>(Type::HALLOWEEN, of<UserOfferHW>),
        make<Type>(Type::BLACK_FRIDAY, of<UserOfferBF>),
        make<Type>(Type::UNIVERSAL, of<UserOfferGA>),
        make<Type>(Type::NEW_YEAR, of<UserOfferNY>, "ny_anims"),
        make<Type>(Type::VALENTINES_DAY, of<UserOfferVD>),
        make<Type>(Type::MART_DAY, of<UserOfferMD>, "offer_8m"),
        make<Type>(Type::LEVELS, known<UserOfferLevels>),
        make<Type>(Type::XN, of<UserOfferXN>),
        make<Type>(Type::MONEY_SALE, of<UserOfferMoneySale>),
        make<Type>(Type::SALE_ITEMS_3, of<UserOfferSaleNP>),
        make<Type>(Type::SALE_MONEY, of<UserOfferMoneySalePO>),
        make<Type>(Type::SALE_ITEMS, of<UserOfferMoneySalePO2>),
        make<Type>(Type::START_PACK, of<UserOfferBuyItems>),
        make<Type>(Type::NP_3, of<UserOfferPUNP>),
        make<Type>(Type::PU, of<UserOfferPUNP>),
        make<Type>(Type::RP, of<UserOfferRP>),
        make<Type>(Type::GAME_OFFERS, known<UserGameOffer>),
        make<Type>(Type::ALCHEMY, of<UserOfferAlchemy>),
        make<Type>(Type::DIGGER, of<UserOfferDigger>),
        make<Type>(Type::STARS, of<UserOfferStars>),
        make<Type>(Type::WIN_LEVELS, of<UserOfferWinLevels>),
        make<Type>(Type::GEMS, of<UserOfferGems>),
        make<Type>(Type::DIAMONDS, of<UserOfferDiamonds>),
        make<Type>(Type::CHESTS, of<UserOfferChests>),
        make<Type>(Type::ONE_TRY, of<UserOfferOneTry>),
        make<Type>(Type::DAILY_QUEST, of<UserOfferDailyQuest>),
        make<Type>(Type::AD, known<UserOfferAd>),
        make<Type>(Type::TREASURY, of<UserOfferTreasury>),
        make<Type>(Type::FORTUNE_WHEEL, known<UserOfferWF>),
        make<Type>(Type::NO_AD, of<UserOfferNA>),
    };
}

PerRun<UserOfferType::All> types{makeAll};

}

UserOfferType::UserOfferType(std::string code, Create create, std::string animSet)
    : code(std::move(code)), maker(std::move(create)), animSet(std::move(animSet))
{
}

const UserOfferType::All& UserOfferType::getAll()
{
    return *types;
}

UserOfferType* UserOfferType::getByType(std::string_view code)
{
    auto found = std::ranges::find(*types, code, [](const auto& type) { return std::string_view(type->code); });
    return found == types->end() ? nullptr : found->get();
}

UserOfferType::All UserOfferType::getTypeByStartLevel(int level)
{
    All found;
    std::ranges::copy_if(*types, std::back_inserter(found),
                         [level](const auto& type) { return type->startLevel == level; });
    return found;
}

int UserOfferType::getOrder() const
{
    return static_cast<int>(std::ranges::find(*types, this, &Ref<UserOfferType>::get) - types->begin());
}

Ref<UserOffer> UserOfferType::create(int id) const
{
    return maker ? maker(id) : Ref<UserOffer>();
}

Promise<> UserOfferType::loadAssets()
{
    if (std::exchange(isLoading, true))
        return loading.promise();
    if (animSet.empty()) {
        onAssetsLoaded();
        return loading.promise();
    }
    const std::vector<ResourceEntry> art = ResourcesList::skeletalSet("window_anims", animSet);
    // Without a current copy the shipped one serves.
    FileLoader::loadMany(art).always(Callback([type = Ref(this), art] {
        ResourceLoaderOptions options;
        options.onLoad = Callback([type] { type->onAssetsLoaded(); });
        options.animNames = {type->animSet};
        Game::getResourceManager()->load(make<ResourceLoader>(art, options));
    }));
    return loading.promise();
}

void UserOfferType::onAssetsLoaded()
{
    assetsLoaded = true;
    loading.resolve();
}

}

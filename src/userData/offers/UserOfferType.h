#pragma once

#include "platform/base/Promise.h"
#include "platform/base/Run.h"

#include <functional>
#include <string_view>
#include <vector>

namespace quenbrook {

class UserOffer;

// A kind of offer: the server's code for it, the player level from which it comes, and art that must be there
// before its icon or window is drawn. There is one object of each.
class UserOfferType : public Counted {
public:
    // The codes
    static constexpr auto USER_OFFER_ADVENTURE = "uoa";
    static constexpr auto HALLOWEEN = "hw";
    static constexpr auto BLACK_FRIDAY = "bf";
    static constexpr auto UNIVERSAL = "ga";
    static constexpr auto NEW_YEAR = "ny";
    static constexpr auto VALENTINES_DAY = "vd";
    static constexpr auto MART_DAY = "md";
    static constexpr auto LEVELS = "sm";
    static constexpr auto XN = "x2";
    static constexpr auto MONEY_SALE = "m";
    static constexpr auto SALE_ITEMS_3 = "np";
    static constexpr auto SALE_MONEY = "po";
    static constexpr auto SALE_ITEMS = "po2";
    static constexpr auto START_PACK = "sp";
    static constexpr auto NP_3 = "np_3";
    static constexpr auto PU = "pu";
    static constexpr auto RP = "rp";
    static constexpr auto GAME_OFFERS = "qa";
    static constexpr auto ALCHEMY = "al";
    static constexpr auto DIGGER = "dg";
    static constexpr auto STARS = "st";
    static constexpr auto WIN_LEVELS = "lv";
    static constexpr auto GEMS = "gm";
    static constexpr auto DIAMONDS = "dm";
    static constexpr auto CHESTS = "ch";
    static constexpr auto ONE_TRY = "ot";
    static constexpr auto DAILY_QUEST = "dq";
    static constexpr auto AD = "ad";
    static constexpr auto TREASURY = "tr";
    static constexpr auto FORTUNE_WHEEL = "wf";
    static constexpr auto NO_AD = "na";

    using All = std::vector<Ref<UserOfferType>>;
    // In the order in which offers are listed and considered.
    static const All& getAll();
    // None for an unknown code.
    static UserOfferType* getByType(std::string_view code);
    static All getTypeByStartLevel(int level);

    // The server sends no offer of a type without `create`. `animSet` names a skeletal set of its own.
    using Create = std::function<Ref<UserOffer>(int id)>;
    UserOfferType(std::string code, Create create, std::string animSet = {});

    const std::string& getType() const { return code; }
    // Its place among all.
    int getOrder() const;
    // 0 where any player gets it.
    int getStartLevel() const { return startLevel; }
    void setStartLevel(int value) { startLevel = value; }
    // None when the id belongs to no offer that the game knows.
    Ref<UserOffer> create(int id) const;

    // Begins to load its art, once.
    Promise<> loadAssets();
    // Resolved when the art is there. Doesn't begin to load it.
    Promise<> loadingDeferred() const { return loading.promise(); }
    bool isAssetsLoaded() const { return assetsLoaded; }

private:
    void onAssetsLoaded();

    std::string code;
    Create maker;
    std::string animSet;
    int startLevel = 0;
    bool isLoading = false;
    bool assetsLoaded = false;
    Deferred<> loading;
};

}

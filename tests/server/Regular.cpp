#include "tests/server/Regular.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int64_t DAY = 86400;
constexpr int64_t HOUR = 3600;
constexpr int MINUTES_A_LEVEL = 2;
// With a guest.
constexpr int DEAREST_TRY = 7;
constexpr int DEAREST_TRAINING = 120;
constexpr int ADVERTS_A_DAY = 5;
constexpr int FIRST_BOOSTER = 101;
constexpr int LAST_BOOSTER = 110;
constexpr int COINS = 1;
constexpr int GEMS = 2;
constexpr int DUEL_COINS = 6;
constexpr int BISCUITS = 10;

Variables pieces(int item, int count = 1)
{
    return {{"itemid", std::to_string(item)}, {"cnt", std::to_string(count)}};
}

}

Regular::Regular(TestClient& client, const Content& content, std::string salt, std::atomic<int64_t>& now)
    : QuestPlayer(client, content, std::move(salt), now), clock(now)
{
}

void Regular::liveDay(int wins)
{
    const int64_t midnight = clock - clock % DAY;
    adverts = 0;
    for (const int hour : {8, 13, 20}) {
        clock = std::max<int64_t>(clock, midnight + hour * HOUR);
        sit(wins / 3 + (hour == 20 ? wins % 3 : 0));
    }
    clock = midnight + DAY;
}

void Regular::sit(int wins)
{
    isTired = false;
    enter();
    const int goal = this->wins + wins;
    contests.fightDuel(random.next() < 0.5);
    while (this->wins < goal && !isTired) {
        settle();
        enjoy();
        playOn();
    }
    settle();
    enjoy();
    spend();
    useBag();
}

// Mostly what a quest asks for; now and then a dipling that happens to be there.
void Regular::playOn()
{
    std::vector<Deed> fights;
    addFights(fights, 0);
    if (!fights.empty() && random.next() < 0.2)
        return random.pick(fights)();
    if (!work())
        playPlace(random.pick(openPlaces()));
}

Value Regular::win(Variables target, int stars)
{
    while (eatFor(DEAREST_TRY)) {
        for (const int boost : {111, 112, 113})
            if (count(boost) > 2)
                target["boosts"] = std::to_string(boost);
        const Value level = begin(target);
        target.erase("boosts");
        clock += MINUTES_A_LEVEL * 60;
        const bool isWon = random.next() < chanceOf(level);
        const Value reply = finish(target, level["id"].toInt(), isWon, isWon ? stars : 0);
        if (isWon)
            return reply;
        ++chronicle.losses;
    }
    isTired = true;
    ++chronicle.timesTired;
    return {};
}

// Hard levels are worth a booster or two, and five more moves when they are nearly won.
double Regular::chanceOf(const Value& level)
{
    constexpr int fiveMoves = 121, price = 8;
    const int difficulty = std::clamp(level["difficulty"].toInt(), 1, 3);
    double chance = skill * std::array{0.95, 0.67, 0.33}[difficulty - 1];
    for (int used = 1; used < difficulty; ++used) {
        int most = FIRST_BOOSTER;
        for (int item = FIRST_BOOSTER; item <= LAST_BOOSTER; ++item)
            if (count(item) > count(most))
                most = item;
        if (count(most) <= 2)
            break;
        act("itemuse", pieces(most));
        chance += 0.12;
    }
    if (difficulty > 1 && count(GEMS) >= price && random.next() < 0.35 * (1 - chance)) {
        Variables query = pieces(fiveMoves);
        query["prid"] = "1211";
        query["ucnt"] = "1";
        act("itembuyuse", query);
        chance += 0.6 * (1 - chance);
    }
    return chance;
}

bool Regular::eatFor(int needed)
{
    while (energy() < needed)
        if (!eat())
            return false;
    return true;
}

bool Regular::eat()
{
    for (const int item : {141, 142, 143, 144, 145})
        if (count(item) > 0) {
            act("itemuse", pieces(item));
            return true;
        }
    return treats.watchEnergyAdvert();
}

void Regular::enjoy()
{
    while (treats.claimOffer() || treats.openChest() || treats.spinWheel() || treats.claimPlace() ||
           treats.openAdventureChest() || contests.claimDuelRoom() || contests.claimRace() ||
           contests.followRace() || contests.trainPet()) {
    }
    if (adverts < ADVERTS_A_DAY && (treats.watchOfferAdvert() || treats.watchAdvert()))
        ++adverts;
}

void Regular::spend()
{
    while (contests.foundGuild() || contests.buyPet()) {
    }
    if (count(DUEL_COINS) < 10 && count(COINS) > 450 && level() >= 9)
        act("shopbuy", {{"shopid", "61"}});
    contests.fightDuel(random.next() < 0.5);
    const int biscuits = count(COINS) > 3000 ? DEAREST_TRAINING : DEAREST_TRAINING / 2;
    while (count(BISCUITS) < biscuits && count(COINS) > 900 && level() >= 9)
        act("shopbuy", {{"shopid", "101"}});
    // A charm and yeast make the evening richer.
    if (random.next() < 0.1)
        buyAndUse(156, 400, 900);
    if (random.next() < 0.1)
        buyAndUse(151, 300, 900);
    if (random.next() < 0.3)
        buyAndUse(157, 600, 6000);
    if (random.next() < 0.3)
        buyAndUse(152, 600, 6000);
}

bool Regular::buyAndUse(int item, int price, int keep)
{
    if (count(COINS) < price + keep)
        return false;
    Variables query = pieces(item);
    query["prid"] = std::to_string(item) + "1";
    query["ucnt"] = "1";
    act("itembuyuse", query);
    return true;
}

void Regular::useBag()
{
    constexpr int biggerMug = 146, largestMug = 60, modeCard = 421;
    if (count(biggerMug) > 0 && user["maxenrg"].toInt() < largestMug)
        act("itemuse", pieces(biggerMug));
    for (const Value& item : content.entries("items"))
        if (const int id = item["id"].toInt();
            item.has("bag") && count(id) > 0 && (item["type"].text() == "10" || item.has("timeaction")))
            act("itemuse", pieces(id));
    if (count(modeCard) > 0)
        shuffleMode();
    sendGuestAway();
}

void Regular::sendGuestAway()
{
    for (const Value& guest : content.entries("phenoms"))
        for (const int place : openPlaces())
            if (user["maps"]["mode:" + std::to_string(place)].toInt() == guest["mode"].toInt() &&
                count(guest["itfr"].toInt()) > 0) {
                act("phenom", {{"mapid", std::to_string(place)}});
                return;
            }
}

}

#include "server/rules/Adverts.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Bank.h"
#include "server/rules/Items.h"
#include "server/rules/OfferClaims.h"
#include "server/rules/Rewards.h"

namespace quenbrook::server {

namespace {

constexpr int DAY = 86400;
constexpr int FIRST_DAY = 20 * 3600;
constexpr int LEVEL_FOR_BREAKS = 15;

// These stand between levels and pay nothing.
bool isBreak(int advert)
{
    return advert > 100;
}

bool isDoubling(int advert)
{
    return advert == DOUBLE_WIN || advert == DOUBLE_QUEST || advert == DOUBLE_FIGHT;
}

std::string prizeName(int advert, int subject)
{
    return std::to_string(advert) + ":" + std::to_string(subject);
}

}

bool isFirstDay(const Call& call)
{
    return call.player.note("adverts").toUint() == 0;
}

void renewAdverts(Call& call)
{
    if (int64_t{call.player.get("regtm").toUint()} > call.now)
        call.player.keep("regtm", call.now);
    const bool isNew = call.now < int64_t{call.player.get("regtm").toUint()} + FIRST_DAY;
    const int64_t today = isNew ? 0 : call.now / DAY;
    if (call.player.note("adverts").isPresent() && int64_t{call.player.note("adverts").toUint()} == today)
        return;
    call.player.setNote("adverts", today);
    for (const auto& [place, count] : call.content.table("adverts").entries()) {
        const bool isUnwanted =
            isBreak(Value(place).toInt()) && (call.player.level() < LEVEL_FOR_BREAKS || hasPaid(call.player));
        call.player.set("adverts", place, isNew || isUnwanted ? Value(0) : count);
    }
}

void stopBreaks(Call& call)
{
    for (const std::string& place : call.content.table("adverts").keys())
        if (isBreak(Value(place).toInt()))
            call.player.set("adverts", place, 0);
}

void offerDoubling(Call& call, int advert, int subject, const Value& prize)
{
    const Value twice = Value::record({{"for", prizeName(advert, subject)}});
    for (int item : {COINS, GEMS, EXPERIENCE})
        if (prize[item].isSet())
            twice.set(item, prize[item]);
    call.player.setNote("twice", twice);
}

bool payAdvert(Call& call, int advert, int subject)
{
    const int left = call.player.get("adverts", advert).toInt();
    if (left <= 0)
        return false;
    if (isDoubling(advert)) {
        const Value twice = call.player.note("twice");
        if (twice["for"].text().value_or("") != prizeName(advert, subject))
            return false;
        for (int item : {COINS, GEMS, EXPERIENCE})
            call.player.give(item, twice[item].toInt());
        call.player.setNote("twice", {});
    }
    if (!payOfferAdvert(call, advert))
        return false;
    if (const Value reward = call.content.entry("adverts", advert); reward.isPresent()) {
        giveShown(call, Value::record({{reward["drop_item"].toText(), reward["cnt"]}}));
        if (advert == FOR_ENERGY)
            usePieces(call, reward["drop_item"].toInt(), reward["cnt"].toInt());
    }
    call.player.set("adverts", advert, left - 1);
    return true;
}

}

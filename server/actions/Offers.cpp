/*
 * Claims offers for players and, where the settings are for testers, switches single offers on and
 * off by hand.
 */
#include "server/rules/Offers.h"
#include "server/Settings.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/LevelSeries.h"
#include "server/rules/Offer.h"
#include "server/rules/OfferClaims.h"

namespace quenbrook::server {

void claimOffer(Call& call)
{
    claim(call, call.number("id"));
}

void switchOffer(Call& call)
{
    constexpr int DAY = 86400;
    const int id = call.number("id");
    if (!call.settings.isForTesters || !call.content.entry("action", id).isPresent())
        throw Refused("there is no such offer for this player");
    // The same call works both ways: a running offer ends here, and another one goes on to start
    // for a day from now.
    if (Offer offer(call, id); offer.isRunning())
        return finishOffer(call, offer);
    if (call.content.entry("action", id)["type"].toText() == "sm" && !canBeginSeries(call))
        throw Refused("no place is free for a series of levels");
    startOffer(call, id, call.now + DAY);
}

}

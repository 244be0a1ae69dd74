/*
 * Sorts the records by their type into one list for each kind of offer and passes over records of
 * other types.
 */
#include "staticData/gameOffers/GameOffers.h"

#include "userData/offers/UserOfferType.h"

namespace quenbrook {

GameOffers::GameOffers(const Value& records)
{
    // Game and wheel offers look up other static data while they are built, so items, maps and
    // quests must be loaded before this runs.
    for (const Value& record : records.values()) {
        const std::string type = record["type"].toText();
        if (type == UserOfferType::GAME_OFFERS)
            all.push_back(make<GameOffer>(record));
        else if (type == UserOfferType::LEVELS)
            levelOffers.push_back(make<OfferLevels>(record));
        else if (type == UserOfferType::AD)
            adOffers.push_back(make<ADOffer>(record));
        else if (type == UserOfferType::UNIVERSAL)
            gaoffers.push_back(make<GAOffer>(record));
        else if (type == UserOfferType::FORTUNE_WHEEL)
            lotteryOffers.push_back(make<WFOffer>(record));
    }
}

}

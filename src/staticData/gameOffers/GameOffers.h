/*
 * Keeps the offer records in a separate list for each kind, filled by the constructor and then
 * only searched. Because the lists are apart, an id need be unique only within its kind.
 */
#pragma once

#include "platform/base/Value.h"
#include "staticData/gameOffers/ADOffer.h"
#include "staticData/gameOffers/GAOffer.h"
#include "staticData/gameOffers/GameOffer.h"
#include "staticData/gameOffers/OfferLevels.h"
#include "staticData/gameOffers/WFOffer.h"

#include <vector>

namespace quenbrook {

// The records behind those offers that need more than the server sends with them. Each lookup gives none for
// an unknown id.
class GameOffers : public Counted {
public:
    explicit GameOffers(const Value& records);

    GameOffer* getGameOfferById(int id) const { return find(all, id); }
    OfferLevels* getOfferLevelsById(int id) const { return find(levelOffers, id); }
    ADOffer* getADOfferById(int id) const { return find(adOffers, id); }
    GAOffer* getGAOfferById(int id) const { return find(gaoffers, id); }
    WFOffer* getWFOfferById(int id) const { return find(lotteryOffers, id); }

private:
    // One search serves every list, as it asks a record only for getId; of records with the same
    // id the first wins. The list keeps its reference, and the returned pointer alone does not
    // keep the record alive.
    template <typename Record>
    static Record* find(const std::vector<Ref<Record>>& records, int id)
    {
        for (const Ref<Record>& record : records)
            if (record->getId() == id)
                return record.get();
        return nullptr;
    }

    std::vector<Ref<GameOffer>> all;
    std::vector<Ref<OfferLevels>> levelOffers;
    std::vector<Ref<ADOffer>> adOffers;
    std::vector<Ref<GAOffer>> gaoffers;
    std::vector<Ref<WFOffer>> lotteryOffers;
};

}

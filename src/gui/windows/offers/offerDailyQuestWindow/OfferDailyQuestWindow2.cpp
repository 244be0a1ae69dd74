#include "gui/windows/offers/offerDailyQuestWindow/OfferDailyQuestWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OfferDailyQuestWindow2::of(UserOfferDailyQuest&, bool)
{
    notBuiltYet("OfferDailyQuestWindow2.of");
}

}

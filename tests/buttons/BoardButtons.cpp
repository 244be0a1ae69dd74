/*
 * Claims the prizes of the boards: the results are written into the player's record, he enters the
 * game again, and the pieces that fly out of the prize's window are the goods.
 */
#include "gui/windows/rating/RatingPrizeWindow.h"
#include "localization/Localization.h"
#include "tests/buttons/Tables.h"

namespace quenbrook {

namespace {

// He comes back as one of last week's best.
template <typename Window>
Deal claim(Customer& at, const Value& results)
{
    at.comeBack([&results](const Value& record) { record["notes"].set("boards", results); });
    at.waitUntil(
        [&at] {
            // The prize may wait behind other windows, so each look that doesn't find it on top
            // closes one, for up to 60 seconds.
            if (dynamic_cast<Window*>(at.topWindow()))
                return true;
            at.closeWindow();
            return false;
        },
        60);
    at.window<Window>();
    return {.goods = at.flyingAfter($("great"))};
}

}

std::vector<Button> boardButtons()
{
    return {
        {"the prize for a place on a board",
         "topwpay",
         {},
         [](Customer& at) {
             return claim<RatingWinWindow>(at,
                                           Value::record({{"pay3", 1}, {"val3", "1520.37"}, {"top3", 1}}));
         }},
        {"the prize of the week's legend",
         "toplpay",
         {},
         [](Customer& at) {
             return claim<RatingLegendPrizeWindow>(at, Value::record({{"legend", 2}}));
         }},
    };
}

}

/*
 * Shows the rating boards and the prizes won on them. onStart opens windows for waiting prizes and
 * then deals with the legend state, while the two show methods query the server where fresh data
 * is needed and open their window on its reply. readBoard carries the reply for one board over
 * into the user's data.
 */
#include "controllers/LegendsController.h"

#include "core/Game.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/windows/rating/LegendsInfoWindow.h"
#include "gui/windows/rating/LegendsWindow.h"
#include "gui/windows/rating/RatingPrizeWindow.h"
#include "platform/base/Text.h"
#include "social/Queries.h"
#include "userData/UserData.h"

namespace quenbrook {

void LegendsController::onStart()
{
    const UserRating& ratings = *Game::getUser()->getLegends();
    for (const Ref<UserRatingAchivement>& board : ratings.getPrizesToGet())
        RatingWinWindow::of(*board);
    if (ratings.getLegendState() == UserRating::LEGEND_PRIZE)
        RatingLegendPrizeWindow::of();
    if (ratings.getLegendState() == UserRating::WAS_LEGEND)
        Mobile::getGooglePlayGames()->onLegend();
}

void LegendsController::showWindow()
{
    // While time is left the data at hand will do; afterwards the top is asked for first, and the
    // window waits for the reply.
    if (Game::getUser()->getLegends()->getTimeLeft() > 0)
        return void(LegendsWindow::of());
    Queries::getTop(0, Callback(this, [](const Value&) { LegendsWindow::of(); }));
}

void LegendsController::showInfoWindow(UserRatingAchivement& board)
{
    Queries::getTop(board.getAchivement().getId(), Callback(this, [board = Ref(&board)](const Value& reply) {
                        readBoard(*board, reply);
                        LegendsInfoWindow::of(*board);
                    }));
}

void LegendsController::readBoard(UserRatingAchivement& board, const Value& reply)
{
    // For id 3 the leaders are under `curtop`, key 3, and the player's own result is under `top3`.
    const std::string id = std::to_string(board.getAchivement().getId());
    if (const Value best = reply["curtop"][id]; best.isPresent())
        board.updateUsers(best);
    const Value own = reply["top" + id];
    // A score of 120.45 is passed on as 120 and 45, and a plain 120 as 120 and 0; without a score
    // the player's entry stays as it was.
    const std::vector<std::string> score = split(own["score"].text().value_or(""), ".");
    if (!score.empty() && !score[0].empty())
        board.updateCurrentPlayer(own["rank"].toInt(), Value(score[0]).toInt(),
                                  score.size() > 1 ? Value(score[1]).toUint() : 0);
}

}

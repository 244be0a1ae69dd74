/*
 * Shows one board's name and description, up to four ranked rows and a line about the player's own
 * standing. The loop that draws the rows also looks for the player among them, so the line below
 * is written after it. The board's id goes into the window's log parameters.
 */
#include "gui/windows/rating/LegendsInfoWindow.h"

#include "global/logs/ServerLogsParams.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int ROWS = 4;
constexpr int PRIZES = 3;

}

Ref<LegendsInfoWindow> LegendsInfoWindow::of(UserRatingAchivement& achievement)
{
    auto window = make<LegendsInfoWindow>(achievement);
    window->show();
    return window;
}

LegendsInfoWindow::LegendsInfoWindow(UserRatingAchivement& achievement)
    : CommonWindow($clip("rating_info_content"), {.params = {.contentScale = 0.45}}), achievement(&achievement)
{
}

void LegendsInfoWindow::onMade()
{
    const RatingAchivement& board = achievement->getAchivement();
    part<ClipText>("title")->setShrinkingText(board.getName());
    part<ClipText>("title2")->setShrinkingText($("rating_week_top"));
    part<ClipText>("desc")->setShrinkingText(board.getDescription());

    const RatingUsers best = achievement->getUsersLimitWithCurrentPlayer(ROWS);
    // Stays as it is unless the loop meets the player; at index 2 it becomes the text for place 3.
    std::string own = $("rating_my_empty");
    for (int index = 0; index < ROWS; ++index) {
        Ref<Clip> row = part<Clip>("item_" + std::to_string(index));
        // With 2 users, the rows at index 2 and 3 are hidden and skipped, which also keeps
        // best[index] in range.
        row->setVisible(index < int(best.size()));
        if (!row->visible())
            continue;
        drawRow(*row, index + 1, *best[index]);
        if (best[index]->isMe())
            own = $("rating_my_score", index + 1);
    }
    part<ClipText>("desc2")->setShrinkingText($("rating_common_desc") + "\n" + own);
    CommonWindow::onMade();
}

void LegendsInfoWindow::drawRow(Clip& row, int place, const RatingUser& user)
{
    // The two clips are alternatives, and one of them shows in a visible row.
    row.need("my").setVisible(user.isMe());
    row.need("other").setVisible(!user.isMe());
    row.need<ClipText>("place").setShrinkingText($("rating_place", place));
    row.need<ClipText>("player_name").setShrinkingText(user.getUserName());
    row.need<ClipText>("score").setShrinkingText(TextFormating::countText("score", user.getScore()));
    row.need<Clip>("icon").addChild(RatingAchivement::getPrizeIcon(place));
    row.need<Clip>("ava.ava").addChild(user.getAvatar());
    // There are four rows but three prizes with a hint, so place 4 gets none.
    if (place <= PRIZES)
        Hint::textHint(&row, $("rating_prize_hint", RatingAchivement::getPrizeName(place)));
}

Ref<ServerLogsParams> LegendsInfoWindow::getLogParams() const
{
    // The base parameters are extended and not replaced, so what the common window logs is kept.
    Ref<ServerLogsParams> params = CommonWindow::getLogParams();
    params->addAchievement(achievement->getAchivement().getId());
    return params;
}

}

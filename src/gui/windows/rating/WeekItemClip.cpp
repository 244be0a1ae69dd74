/*
 * Draws a row for one weekly board: its name and icon, one of two backgrounds, and its current
 * leader. onMade fills in what belongs to the board, then drawLeader looks for the leader under
 * the board's id in the weekly top. If there is none, dashes and a default picture take the place.
 * Taps on the info button go to the callback given by the owner.
 */
#include "gui/windows/rating/WeekItemClip.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/hint/Hint.h"
#include "gui/windows/rating/InvitingAvatar.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 80;
// Pictures further down the list load one after another.
constexpr int LOADED_AT_ONCE = 4;
constexpr double DELAY = 0.1;
constexpr double STAND_IN_SCALE = 0.5;

}

WeekItemClip::WeekItemClip(UserRatingAchivement& achievement, Callback<UserRatingAchivement&> onInfo)
    : achievement(&achievement), onInfo(std::move(onInfo)), content($clip("legend_week_item"))
{
}

void WeekItemClip::onMade()
{
    Clip::onMade();
    addChild(content);
    const RatingAchivement& board = achievement->getAchivement();
    Clip& inviteMark = content->need<Clip>("btn_invite");
    // The mark takes no taps itself; the invitation is handled by the ava clip, which gets its
    // callback in drawLeader.
    inviteMark.setTouchable(false);
    inviteMark.setVisible(UserCommunity::canInvite());
    // Red and blue are alternatives that depend on whether the achievement is got, and the hint
    // below uses the same test.
    content->need("red").setVisible(achievement->isGot());
    content->need("blue").setVisible(!achievement->isGot());
    content->need<ClipText>("title").setShrinkingText(board.getName());
    content->need<Clip>("icon").addChild(board.getIcon());
    content->need<Clip>("btn_info").setOnClickCallback(Callback(this, [this] { onInfo(*achievement); }));
    drawLeader();
    if (!BUILD_MOBILE)
        Hint::textHint(content.get(), board.getName() + "\n" + board.getDescription() + "\n\n" +
                                          $(achievement->isGot() ? "rating_got" : "rating_ngot"));
}

void WeekItemClip::drawLeader()
{
    const int id = achievement->getAchivement().getId();
    const auto& leaders = Game::getUser()->getLegends()->getWeekTop();
    // A board may have no leader, so the lookup has to allow for a missing id.
    const auto leader = leaders.find(id);
    ClipText& name = content->need<ClipText>("user_name");
    ClipText& score = content->need<ClipText>("user_score");
    if (leader == leaders.end()) {
        Ref<Clip> standIn = $clip("default_avatar");
        standIn->setScale(STAND_IN_SCALE);
        content->need<Clip>("ava.ava").addChild(standIn);
        name.setShrinkingText("------ ------");
        score.setShrinkingText("-----");
        // Leaving here means that no callback is set on the ava clip, as there is nobody to
        // invite.
        return;
    }
    // The id stands for the position in the list: ids up to 4 load without delay, while id 7 waits
    // (7 - 4) * 0.1 = 0.3. The maximum keeps small ids from giving a negative delay.
    showInvitingAvatar(content->need<Clip>("ava.ava"), content->need<Clip>("ava"), *leader->second, AVATAR_WIDTH,
                       std::max(0, id - LOADED_AT_ONCE) * DELAY);
    name.setShrinkingText(leader->second->getUserName());
    score.setShrinkingText(TextFormating::countText("score", leader->second->getScore()));
}

}

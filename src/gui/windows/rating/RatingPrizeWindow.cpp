/*
 * A shared base runs the prize windows, while two subclasses fill in texts and icons and choose
 * the query and the post to share. A subclass fills its own parts first and then calls the base
 * onMade, which adds the animation, the avatar, the share box and the button. onShow starts the
 * effects. onHide claims the prize and then shares it if the box is ticked, so the button has
 * nothing to do but hide the window.
 */
#include "gui/windows/rating/RatingPrizeWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/viral/Viral.h"
#include "gui/components/Firework.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/TextFormating.h"
#include "social/Queries.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/friends/UserRating.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 80;
constexpr double AVATAR_SCALE = 2;
constexpr double BOARD_SCALE = 1.5;
constexpr double PRIZE_SCALE = 2.5;
constexpr double BUTTON_SCALE = 2;

void addIcon(Clip& holder, Ref<Clip> icon, double scale)
{
    icon->setScale(scale);
    holder.addChild(icon);
}

}

RatingPrizeWindow::RatingPrizeWindow(const std::string& symbol, double scale)
    : CommonWindow($clip(symbol), {.params = {.contentScale = scale}})
{
}

RatingPrizeWindow::~RatingPrizeWindow() = default;

void RatingPrizeWindow::onMade()
{
    // Has to exist before drawAvatar, which puts the picture into one of its slots.
    sparks =
        part<Clip>("anim_container")->addChild(AnimHelper::waitingAnim("legends_win", {"idle", "idle_stop"}));
    drawAvatar();
    drawShare();
    CommonButton::text($("great"), CommonButtonType::GREEN_2, Callback(this, [this] { hide(); }))
        ->replaceClip(getContent(), "btn");
    // Scaled after the replacement, since before it the name would still find the clip that is
    // replaced.
    part("btn")->setScale(BUTTON_SCALE);
    CommonWindow::onMade();
}

void RatingPrizeWindow::drawAvatar()
{
    // What lies in a slot gets its place and scale from the animation.
    Ref<Clip> avatar = make<Clip>();
    Ref<Clip> picture = avatar->addChild(Game::getUser()->getAvatar(AVATAR_WIDTH));
    picture->setScale(AVATAR_SCALE);
    // Left and up by half the scaled width, 80 * 2 / 2 = 80, which centres a square picture on the
    // origin of its wrapper.
    picture->moveTo({-AVATAR_WIDTH * AVATAR_SCALE / 2, -AVATAR_WIDTH * AVATAR_SCALE / 2});
    sparks->replaceSlot("Avatar", avatar);
}

void RatingPrizeWindow::drawShare()
{
    Ref<Clip> checker = part<Clip>("checker");
    Ref<ClipText> text = part<ClipText>("share_text");
    text->setShrinkingText($("share"));
    // The box and its text appear together or not at all, and onHide reads the box's visibility
    // again to decide on sharing.
    for (const Ref<DisplayObject>& shown : {Ref<DisplayObject>(checker), Ref<DisplayObject>(text)})
        shown->setVisible(Game::getUser()->isViralAvailable());
    // The tick's visibility is itself the player's choice, so there is no separate flag to keep in
    // step.
    checker->setOnClickCallback(Callback(this, [this] { shareMark->setVisible(!shareMark->visible()); }));
}

void RatingPrizeWindow::onShow()
{
    sparks->play();
    firework = make<Firework>();
    firework->start();
}

void RatingPrizeWindow::onHide()
{
    // Made in onShow, so it is empty if the window is hidden without having been shown.
    if (firework)
        firework->free();
    // After a restart the prize is still there, and this window comes again.
    if (Game::getMainContainer()->getWindowContainer()->isClosingAll())
        return;
    // The callback captures nothing of this window and finds the drop container through the game,
    // so it does not depend on the window still being there when the reply comes.
    claim(Callback([](const Value& reply) {
        Game::getMainContainer()->getDropContainer()->dropFromServer(reply, false);
    }));
    // Where sharing is not available the box is hidden, and the tick counts for nothing whatever
    // its own state.
    if (part("checker")->visible() && shareMark->visible())
        share();
}

Ref<RatingWinWindow> RatingWinWindow::of(UserRatingAchivement& achievement)
{
    auto window = make<RatingWinWindow>(achievement);
    window->show(true);
    return window;
}

RatingWinWindow::RatingWinWindow(UserRatingAchivement& achievement)
    : RatingPrizeWindow("rating_prize_content_viral", 0.42), achievement(&achievement)
{
}

RatingWinWindow::~RatingWinWindow() = default;

void RatingWinWindow::onMade()
{
    const RatingAchivement& board = achievement->getAchivement();
    const int place = achievement->getCurrentPrizePlace();
    // Made once, because both the place line and the congratulation below use it.
    const std::string placeText = $("rating_place_nobr", place);
    part<ClipText>("title")->setShrinkingText(board.getName());
    part<ClipText>("place")->setShrinkingText(placeText);
    part<ClipText>("score")->setShrinkingText(
        TextFormating::countText("score", achievement->getCurrentPrizeScore()));
    part<ClipText>("desc")->setShrinkingText($("rating_desc_congratulate", placeText, board.getName()));
    addIcon(*part<Clip>("img"), board.getIcon(), BOARD_SCALE);
    addIcon(*part<Clip>("icon"), RatingAchivement::getPrizeIcon(place), PRIZE_SCALE);
    RatingPrizeWindow::onMade();
}

void RatingWinWindow::claim(Callback<const Value&> onReply)
{
    // The board's id says which prize is meant, and the reply goes to the callback that onHide
    // passes in.
    Queries::getPrizeForAchivement(achievement->getAchivement().getId(), getWindowNameForReward(),
                                   std::move(onReply));
}

void RatingWinWindow::share()
{
    // onHide calls this right after claim, so sharing does not depend on what the server replies.
    Viral::weekTop(achievement->getAchivement().getId());
}

Ref<RatingLegendPrizeWindow> RatingLegendPrizeWindow::of()
{
    auto window = make<RatingLegendPrizeWindow>();
    window->show(true);
    return window;
}

RatingLegendPrizeWindow::RatingLegendPrizeWindow()
    : RatingPrizeWindow("rating_prize_legend_content_viral", 0.45)
{
}

void RatingLegendPrizeWindow::onMade()
{
    part<ClipText>("title")->setShrinkingText($("congratulate"));
    part<ClipText>("desc")->setShrinkingText($("legend_desc"));
    // A legend has no place, so the icon is fixed, where the board's window picks one by place.
    addIcon(*part<Clip>("icon"), $clip("legend_icon"), PRIZE_SCALE);
    RatingPrizeWindow::onMade();
}

void RatingLegendPrizeWindow::claim(Callback<const Value&> onReply)
{
    // No id goes along here, unlike the claim for a board.
    Queries::getPrizeForLegend(getWindowNameForReward(), std::move(onReply));
}

void RatingLegendPrizeWindow::share()
{
    Viral::legend();
}

}

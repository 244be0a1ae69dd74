/*
 * Draws a card for one legend, with picture, count, name and local day, and a frame if the legend
 * is the player.
 */
#include "gui/windows/rating/LegendsItemClip.h"

#include "gui/windows/rating/InvitingAvatar.h"
#include "otherutils/TextFormating.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 75;

}

void LegendsItemClip::onMade()
{
    SymbolRow::onMade();
    // A fixed size, because the list that holds the cards takes its width as a multiple of WIDTH.
    setSize(WIDTH, HEIGHT);
}

void LegendsItemClip::fill(RatingUser& legend)
{
    showInvitingAvatar(*part<Clip>("ava.ava"), getContent(), legend, AVATAR_WIDTH);
    part("cur_frame")->setVisible(legend.isMe());
    count->setShrinkingText("x" + std::to_string(legend.getCount()));
    name->setShrinkingText(legend.getUserName());
    date->setShrinkingText(TextFormating::getLocalDay(legend.getTime()));
}

}

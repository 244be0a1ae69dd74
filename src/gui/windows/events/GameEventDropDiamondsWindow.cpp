/*
 * Explains a diamond offer with its own name and description, and shows the six colours of
 * diamonds in a row. The texts are taken from the offer in the constructor, so the offer is not
 * kept.
 */
#include "gui/windows/events/GameEventDropDiamondsWindow.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferDiamonds.h"

namespace quenbrook {

void GameEventDropDiamondsWindow::of(UserOfferDiamonds& offer)
{
    make<GameEventDropDiamondsWindow>(offer)->show();
}

GameEventDropDiamondsWindow::GameEventDropDiamondsWindow(UserOfferDiamonds& offer)
    : EventDropWindow(
          {.title = offer.getName(), .description = offer.getCollectDescription(), .button = $("got_it")})
{
}

void GameEventDropDiamondsWindow::onMade()
{
    EventDropWindow::onMade();
    std::vector<Ref<Clip>> pieces;
    for (int color = 1; color <= 6; ++color) {
        // showRow scales and moves what it is given, so each animation sits in a holder and keeps
        // its own position inside it.
        Ref<Clip> holder = make<Clip>();
        holder->addChild($animCache(UserOfferDiamonds::getGameObjectName(color), {}, "idle"));
        pieces.push_back(holder);
    }
    showRow(pieces, 40, 625);
}

}

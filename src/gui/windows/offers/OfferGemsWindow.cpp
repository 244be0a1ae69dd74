/*
 * Shows how many pieces were collected towards a chest, with the piece asked for beside the six
 * colours. onMade draws the scene and the closed chest; once the progress has been shown, the
 * chest opens if the reward can be claimed.
 */
#include "gui/windows/offers/OfferGemsWindow.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "gui/components/ClipLoader.h"
#include "gui/windows/offers/OfferChest.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferGems.h"

namespace quenbrook {

namespace {

// Numbers the parts and animations from gameobject_1 to gameobject_6.
constexpr int COLORS = 6;

// The bigger the offer, the bigger its character's picture.
double characterScale(int offerId)
{
    return offerId == 1801 ? 1.65 : offerId == 1802 ? 1.6 : 1.75;
}

}

void OfferGemsWindow::of(UserOfferGems& offer, OnGetReward onGetReward, bool inQueue)
{
    make<OfferGemsWindow>(offer, std::move(onGetReward))->show(inQueue);
}

OfferGemsWindow::OfferGemsWindow(UserOfferGems& offer, OnGetReward onGetReward)
    : OfferProgressWindow(
          "offer_gems_content", offer, std::move(onGetReward),
          {.count = offer.getGemsHave(), .gain = offer.getDelta(), .need = offer.getGemsNeed()}),
      gems(&offer)
{
}

OfferGemsWindow::~OfferGemsWindow() = default;

void OfferGemsWindow::onMade()
{
    OfferProgressWindow::onMade();
    addPicture("circle", "img/circle.png", 2);
    drawCharacter(gems->getId(), characterScale(gems->getId()), 1.75);
    drawColors();
    chest = addChest("chest", 3, 1.5, gems->getReward());
}

void OfferGemsWindow::drawColors()
{
    for (int color = 1; color <= COLORS; ++color) {
        const std::string name = "gameobject_" + std::to_string(color);
        // One name serves both the part of the content and the animation put into it.
        part<Clip>(name)->addChild($animCache(name, {}, "idle"))->setScale(0.7);
    }
    Ref<Clip> goal = part<Clip>("goal_object");
    goal->addChild($anim("chest_back", {}, "idle"))->setScale(0.75);
    goal->addChild(gems->getPiece());
}

void OfferGemsWindow::onProgressShown()
{
    if (canClaim())
        chest->open();
    // Cleared whether or not the chest opened, since the gain has now been shown.
    gems->resetDelta();
}

}

/*
 * Stages offers that fill the screen. `onMade` prepares the title and makes the character, title
 * and close button transparent; `onShow` darkens the edges, and `showParts` then brings these in.
 * `OfferPackScreen` adds a pack, a countdown and a buy button, which a derived class draws with
 * `drawBuyButton` and reveals later with `showBuyButton`.
 */
#include "gui/windows/offers/OfferScreen.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/offers/PackView.h"
#include "otherutils/AnimHelper.h"
#include "platform/base/Numbers.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOffer.h"

namespace quenbrook {

OfferScreen::OfferScreen(const char* symbol, UserOffer& offer, const Ribbon& ribbon,
                         const Callback<>& onCloseBtn)
    : ShadeWindow($clip(symbol), {.onCloseBtn = onCloseBtn}), offer(&offer), ribbon(ribbon)
{
}

OfferScreen::~OfferScreen() = default;

Ref<ServerLogsParams> OfferScreen::getLogParams() const
{
    return Ref(ShadeWindow::getLogParams()->addUserOffer(offer->getId()));
}

void OfferScreen::onMade()
{
    ShadeWindow::onMade();
    drawTitle();
    // They stay in place but unseen until `showParts`.
    for (const Ref<DisplayObject>& later : Objects{pers, title, part("btn_close")})
        later->setAlpha(0);
}

void OfferScreen::drawTitle()
{
    // With a ribbon, "title" is the holder of the animation and the text is a separate part that
    // goes into its slot. Without one, "title" is the text itself.
    Ref<ClipText> text = part<ClipText>(ribbon.name ? "txt_title" : "title");
    text->setShrinkingText(offer->getName());
    if (!ribbon.name)
        return;
    ribbonAnim = AnimHelper::waitingRibbon(ribbon.name, ribbon.slot, *text, ribbon.scale);
    part<Clip>("title")->addChild(ribbonAnim);
    // The ribbon is decoration and must not catch touches.
    title->setTouchable(false);
}

void OfferScreen::onStageResize()
{
    ShadeWindow::onStageResize();
    // A plain title stays where the content has it. A ribbon goes to the middle: x is 960 in an
    // area 1920 wide.
    if (ribbonAnim)
        title->moveTo({double(cut(contentArea().x / 2)), 300});
}

// Showing

void OfferScreen::onShow()
{
    // The parts wait for the shades, so overriding `showParts` is the way to add something after
    // them.
    showShades().then(Callback(this, [this] { showParts(); }));
}

void OfferScreen::showParts()
{
    showCharacter();
    showAlpha(part("btn_close").get());
    if (!ribbonAnim) {
        showAlpha(title.get());
        return;
    }
    // A ribbon appears at once, as its own animation brings it in; a plain title fades in above.
    title->setAlpha(1);
    ribbonAnim->play();
    Game::getSoundController()->playHalloweenTitleShow();
}

void OfferScreen::showCharacter()
{
    showPers(pers.get(), {-200, 200});
}

// With a pack

OfferPackScreen::OfferPackScreen(const char* symbol, UserOffer& offer, UserBankItem& pack,
                                 const Ribbon& ribbon, OfferBuy buy)
    : OfferScreen(symbol, offer, ribbon, buy.onClose), pack(&pack), buy(std::move(buy))
{
}

OfferPackScreen::~OfferPackScreen() = default;

void OfferPackScreen::onMade()
{
    OfferScreen::onMade();
    // Held as a member, so the countdown stays with the window.
    countdown = make<OfferCountdown>(*this, *offer);
}

void OfferPackScreen::drawCharacter(const Character& character)
{
    Ref<ClipAnim> anim = character.name.empty() ? nullptr : $anim(character.name, {}, "idle");
    if (!anim)
        return;
    anim->setScale(character.scale);
    // `setScale` comes first and this turns only x around: a scale of 2.5 gives -2.5 across and
    // 2.5 upwards.
    if (character.isMirrored)
        anim->setScaleX(-character.scale);
    pers->addChild(anim);
}

void OfferPackScreen::drawBuyButton(double scale)
{
    PackView::addButton(*buyHolder, pack->getButton(buy.of(*this, *pack)), scale);
    // Transparent alone would still let a touch buy, so touches are off as well.
    buyHolder->setAlpha(0);
    buyHolder->setTouchable(false);
}

void OfferPackScreen::showBuyButton()
{
    // Touches come back when the button has fully appeared, not when it starts to.
    showClip(*buyHolder).then(Callback(this, [this] { buyHolder->setTouchable(true); }));
}

}

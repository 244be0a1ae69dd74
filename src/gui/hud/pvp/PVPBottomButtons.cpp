#include "gui/hud/pvp/PVPBottomButtons.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Clock.h"
#include "platform/tween/Tween.h"
#include "social/Queries.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/ads/UserAds.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

namespace {

constexpr double roundScale = 1.8;
constexpr double fadeTime = 0.3;

}

PVPBottomButtons::PVPBottomButtons(DisplayObject& back) : back(&back) {}
PVPBottomButtons::~PVPBottomButtons() = default;

void PVPBottomButtons::onMade()
{
    Clip::onMade();
    backButton = addChild($button("pvp_back_btn"));
    backButton->setScale(roundScale);
    backButton->moveTo({110, -100});
    backButton->setOnClickCallback(Callback(this, &PVPBottomButtons::onBack));

    playButton = addChild($button("pvp_play_button"));
    playButton->setOnClickCallback(Callback(this, &PVPBottomButtons::onPlay));
    for (const char* text : {"text_play_for", "text_play_for_free", "text_time_to_free_play"})
        playButton->need<ClipText>(text).setAutoScale(true);
    playButton->need<ClipText>("text_play_for")
        .setText($("play_for", Game::getUser()->getPVP()->getEnterItemCount()));

    advertButton = addChild($button("pvp_ad_btn"));
    advertButton->setScale(roundScale);
    advertButton->moveTo({110, -290});
    advertButton->setVisible(false);
    advertButton->setOnClickCallback(Callback(this, &PVPBottomButtons::onAdvert));
    Hint::textHint(advertButton.get(), $("ad_pvp_coins_hint_desc"));
    onStageResize();
}

void PVPBottomButtons::toArea()
{
    setVisible(false);
    updateTexts();
}

void PVPBottomButtons::toPVPArea()
{
    setVisible(true);
    updateAdvert();
    updateTexts();
}

void PVPBottomButtons::onStageResize()
{
    playButton->moveTo({back->x() + back->width() / 2, -130});
}

void PVPBottomButtons::updateTexts()
{
    const UserPVPData& pvp = *Game::getUser()->getPVP();
    const bool areResultsReady = pvp.getTimeLeft() == 0;
    const int timeToFreeGame = pvp.getTimeLeftForFreeGame();
    setResultsShown(areResultsReady);

    ClipText& freeText = playButton->need<ClipText>("text_play_for_free");
    freeText.setVisible(areResultsReady || timeToFreeGame == 0);
    freeText.setText($(areResultsReady ? "pvp_results" : "play_for_free"));
    const bool mustPay = !areResultsReady && timeToFreeGame > 0;
    for (const char* part : {"text_time_to_free_play", "text_play_for", "icon"})
        playButton->need(part).setVisible(mustPay);
    if (mustPay)
        playButton->need<ClipText>("text_time_to_free_play")
            .setText($("time_to_free_play", TextFormating::getNumericTime(timeToFreeGame)));
}

void PVPBottomButtons::setResultsShown(bool value)
{
    if (value == bool(glow))
        return;
    if (Ref<ClipAnim> old = std::exchange(glow, nullptr))
        return old->removeFromParent(true);
    glow = playButton->addChild($anim("anim_button"));
    glow->setScale(2.1);
    glow->moveTo({0, 2});
    glow->setTouchable(false);
}

void PVPBottomButtons::onBack()
{
    Game::getMainContainer()->toArea();
}

void PVPBottomButtons::onPlay()
{
    UserPVPData& pvp = *Game::getUser()->getPVP();
    if (pvp.getTimeLeft() > 0)
        return pvp.startPVPGame();
    pvp.getReward(Callback(this, &PVPBottomButtons::onBack));
}

void PVPBottomButtons::updateAdvert()
{
    const UserData& user = *Game::getUser();
    const bool isWanted =
        user.getAds()->isAdAvailable(UserAdType::AD_ADD_PVP_COINS) && !user.isUserHavePVPCoinsForPlay();
    if (advertButton->visible() == isWanted)
        return;
    if (isWanted)
        advertButton->setVisible(true);
    else
        advertButton->setTouchable(false);
    startIn(fading,
            tween(advertButton, fadeTime).alpha(isWanted ? 1 : 0).onComplete(Callback(this, [this, isWanted] {
                advertButton->setVisible(isWanted);
                advertButton->setTouchable(isWanted);
            })));
}

void PVPBottomButtons::onAdvert()
{
    const uint32_t start = Clock::current().milliseconds();
    const UserAdType& type = UserAdType::AD_ADD_PVP_COINS;
    Game::getUser()->getAds()->showAd(
        type, Callback(this, [this, &type, start](bool isWatched) {
            const int watchedFor = static_cast<int>(Clock::current().milliseconds() - start);
            if (isWatched)
                Queries::adFinished(type.getId(), watchedFor,
                                    Callback(this, [this](const Value& reply) { onAdvertReply(reply); }));
        }));
}

void PVPBottomButtons::onAdvertReply(const Value& reply)
{
    if (reply["rs"].toInt() != 1)
        return UserAds::showAdNotAvailable();
    PayInfoWindow::of(reply, true);
    updateAdvert();
}

}

/*
 * Runs one linking as a chain of requests, each started by the answer to the one before. After the
 * curtain is down, login leads to check, and onChecked goes to onLinked, or to choose when the
 * account belongs to another player. Both a new link and the other game end in reload, after which
 * the end of loading calls onRestart; a failure or a refusal ends in leave, which logs out. The
 * steps share `curtain`, which is null before it is made and after reload has given it away.
 */
#include "global/mobile/social/AccountLinking.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/controllers/SoundController.h"
#include "global/AMF.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "gui/MapPreloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/friends/ChooseProfileWindow.h"
#include "localization/Localization.h"
#include "mobile/ane/frame/EventsHelper.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/CodeSocialMobileAdapter.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr double QUIET_TIME = 0.2;

}

AccountLinking::AccountLinking(std::string network, std::string gamesPlayer)
    : network(std::move(network)), gamesPlayer(std::move(gamesPlayer))
{
}

AccountLinking::~AccountLinking() = default;

void AccountLinking::onMade()
{
    Disposable::onMade();
    Game::getSoundController()->onDeactivate();
    // The object waits for the end of a loading, whoever started it. This is also what finishes
    // the linking after reload, which doesn't call end itself.
    GameLoad::current().atEnd(Callback(this, &AccountLinking::onRestart));
    // Until this delay is over there is no curtain, which is one reason why onRestart tests for
    // it.
    after(QUIET_TIME, Callback(this, [this] {
              curtain = MapPreloader::ofCommon(Callback(this, &AccountLinking::login));
          }));
}

void AccountLinking::login()
{
    // A player of the games service is known by id already, so the login is skipped.
    if (!gamesPlayer.empty())
        return check();
    *Mobile::NEED_EXIT_TIMER = false;
    request(make<Login>(network), Callback(this, &AccountLinking::check));
}

void AccountLinking::check()
{
    // From here until onLinked, leaving the application logs the account out again, since its
    // owner isn't settled.
    Runtime::current().nativeStage().addEventListener(NativeStage::EXITING,
                                                      Callback(this, &AccountLinking::onExit));
    request(make<CheckSocialUser>(gamesPlayer, !gamesPlayer.empty()),
            Callback(this, &AccountLinking::onChecked));
}

void AccountLinking::onChecked(const SocialAnswer& answer)
{
    // Its `user` is another player.
    const Value reply = AMF::read(answer.value.bytes(), false);
    // Either field means a refusal. fail then gets an empty error, so that only the code network
    // shows a window for it.
    if (reply["info"].isSet() || reply["error"].isSet()) {
        log("error code");
        return fail();
    }
    const Value owner = reply["user"];
    // An answer without a uid, or with this player's own, needs no choice.
    if (owner["uid"].isSet() && owner["uid"].toText() != Game::getUser()->getUid())
        choose(owner);
    else
        onLinked();
}

void AccountLinking::choose(const Value& other)
{
    const Ref<ChooseProfileWindow> window = ChooseProfileWindow::of(
        network, other, Callback(this, &AccountLinking::takeOther), Callback(this, &AccountLinking::stay));
    // The player has to reach the window; takeOther and leave cover the game again.
    if (window)
        curtain->setCovering(false);
}

// Once the server agrees, all that is sent counts for the other game: nothing may keep it from loading.
void AccountLinking::takeOther()
{
    curtain->setCovering(true);
    request(make<ServerAuth>(gamesPlayer, !gamesPlayer.empty()), Callback(this, &AccountLinking::reload));
}

void AccountLinking::stay()
{
    if (!gamesPlayer.empty())
        Mobile::getGooglePlayGames()->signOut();
    leave();
}

void AccountLinking::onLinked()
{
    // The account is now this player's. The listener goes before the request, so that an exit
    // while the answer is awaited doesn't undo the link.
    Runtime::current().nativeStage().removeEventListener(NativeStage::EXITING,
                                                         Callback(this, &AccountLinking::onExit));
    request(make<UserInfo>(), Callback(this, &AccountLinking::reload));
}

// The curtain is moved into the callback before start is called. onRestart then finds null and
// doesn't remove it a second time, and the callback keeps it alive until the game is hidden.
void AccountLinking::reload()
{
    // It hides the game until the loading screen is there.
    Game::getMainContainer()->start(
        Callback([covering = std::exchange(curtain, nullptr)] { covering->removeFromParent(true); }));
    log("[Connect to SN] comlplete");
    Queries::saveReferalFromMobile();
}

// Its own one, or one that came in between.
void AccountLinking::onRestart()
{
    if (curtain)
        curtain->removeFromParent(true);
    end();
}

// Of other failures the network's own login has told.
void AccountLinking::fail(const SocialError& error)
{
    // An error without a text matches neither case for the other networks, so they go back to the
    // game without a window.
    if (network == CodeSocialMobileAdapter::NAME)
        InfoWindow::ofOk($("attention"), $("code_window_mobile_wrong_code"));
    else if (error.object.toText().ends_with(EventsHelper::INFO_UNSUPPORTED))
        InfoWindow::ofOk($("attention"), $("connect_unsupported"));
    leave();
}

void AccountLinking::leave()
{
    curtain->setCovering(true);
    // Sent without the handlers of request(), because end disposes of this object right below and
    // nothing here waits for the answer.
    Social::request(make<Logout>());
    curtain->out();
    end();
}

// Reached from onRestart and from leave. It gives back the sound that onMade stopped, and disposes
// last, as nothing may use the object afterwards.
void AccountLinking::end()
{
    Game::getSoundController()->onActivate();
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::RELOGIN));
    dispose();
}

void AccountLinking::onExit()
{
    log("MobileSocialConnector onExit");
    Social::request(make<Logout>());
}

// What couldn't be sent is offered to the player again, and the answer may still come. A loading screen asks
// below the curtain.
void AccountLinking::request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete)
{
    // The curtain is covered before onComplete, not after: onChecked may open the choice window
    // and uncover it, and the reverse order would hide that window.
    auto onAnswer = [this, onComplete](const SocialAnswer& answer) {
        curtain->setCovering(true);
        onComplete(answer);
    };
    // A repeatable error leaves the chain waiting and doesn't call fail. The others end the
    // linking.
    auto onError = [this](const SocialError& error) {
        if (!error.isRepeatable)
            fail(error);
        else if (Game::getMainContainer()->getPreloader())
            curtain->setCovering(false);
    };
    Social::request(std::move(action), Callback(this, onAnswer), Callback(this, onError));
}

}

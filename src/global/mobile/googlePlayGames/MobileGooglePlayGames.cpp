/*
 * Signs the player in to the games service, sends progress to its achievements and board, and
 * saves the account there. Only Android creates `ane`; elsewhere it stays null, so isSigned is
 * false and the progress methods return at once. Each change of sign-in is told on `Game`, and a
 * sign-in then waits for the game to load before tryToLinkProfile either links the account or
 * merely checks it. byUserClick, set by signIn, decides between the two.
 */
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/AMF.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileAchievement.h"
#include "mobile/ane/googlePlayGames/GooglePlayGames.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/MobileServerAdapter.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

// The one board.
std::string ratingId()
{
    const auto& keys = Runtime::current().facts().keys;
    const auto id = keys.find("gamesRatingId");
    // A build without this key uses the name "experience" as the id.
    return id == keys.end() ? "experience" : id->second;
}

}

MobileGooglePlayGames::MobileGooglePlayGames() = default;

MobileGooglePlayGames::~MobileGooglePlayGames() = default;

void MobileGooglePlayGames::onAppStart()
{
    if (!BUILD_ANDROID)
        return;
    ane = make<GooglePlayGames>(false);
    // The listener is how a sign-in that the player didn't ask for here is noticed, too.
    ane->addEventListener(GooglePlayGames::SIGN_IN_OR_OUT,
                          Callback(this, &MobileGooglePlayGames::onSignInOrOut));
}

// Who plays

bool MobileGooglePlayGames::isSigned() const
{
    return ane && ane->isSigned();
}

void MobileGooglePlayGames::signIn(AneHandler success, AneHandler fail)
{
    // Set before anything can fail and not cleared afterwards, even if this sign-in fails. A
    // sign-in that happens without this call leaves it false, and then the account is only
    // checked.
    byUserClick = true;
    // Without the service the handler is called at once, so the caller isn't left waiting.
    if (!ane)
        return fail(Value::record({{"result", "fail"}}));
    *Mobile::NEED_EXIT_TIMER = false;
    ane->signIn(std::move(success), std::move(fail));
}

void MobileGooglePlayGames::signOut(AneHandler success)
{
    // Without the service nobody is signed in, which counts as a successful sign-out.
    if (ane)
        ane->signOut(std::move(success));
    else
        success(Value::record({{"result", "ok"}}));
}

void MobileGooglePlayGames::onSignInOrOut()
{
    // The sign-in may change before there is a game; then nobody is told.
    if (Game* game = Game::getInstance())
        game->dispatchEventWith(isSigned() ? SIGN_IN : SIGN_OUT);
    // Linking needs the loaded game, and the sign-in can come earlier, so it waits for the
    // promise.
    if (isSigned())
        Game::LOADED_DEFERRED->promise().then(Callback(this, &MobileGooglePlayGames::tryToLinkProfile));
}

void MobileGooglePlayGames::tryToLinkProfile()
{
    // Read now and not at sign-in, because the player may have signed out while the game was
    // loading. An empty id ends the attempt below.
    const std::string player = ane->getUserID().value_or("");
    if (!*Settings::ENABLE_GPG_SAVE)
        return;
    log("[GP] tryToLinkProfile()");
    if (player.empty())
        return log("[GP] nobody is signed in");
    // After a click the account is linked; otherwise the server is only asked whether a link
    // exists.
    if (byUserClick)
        Mobile::getSocialConnector()->loginToGooglePlayGames(player);
    else
        checkProfile(player);
}

// Only the log learns of it: nothing changes unless the player asks.
void MobileGooglePlayGames::checkProfile(const std::string& player)
{
    auto onChecked = [](const SocialAnswer& answer) {
        const Value reply = AMF::read(answer.value.bytes(), false);
        // An "info" field marks a reply that says nothing about the account, so it is tested
        // before the uid.
        if (reply.has("info"))
            log("[GP] the account can't be checked");
        else
            log(reply["user"]["uid"].isPresent() ? "[GP] linked to an account" : "[GP] not linked yet");
    };
    Social::request(make<CheckSocialUser>(player, true), Callback(this, onChecked));
}

// The service's screens

void MobileGooglePlayGames::showAvhievements()
{
    if (!isSigned())
        return;
    *Mobile::NEED_EXIT_TIMER = false;
    ane->showAchievementsUI();
}

void MobileGooglePlayGames::showRating()
{
    if (!isSigned())
        return;
    *Mobile::NEED_EXIT_TIMER = false;
    ane->showLeaderboard(ratingId());
}

// What the player does

void MobileGooglePlayGames::increment(const std::string& achievement)
{
    // The id is "" for a map mode without an achievement.
    if (!isSigned() || achievement.empty())
        return;
    log("[GP] increment achievement " + achievement);
    ane->incrementAchievement(achievement);
}

void MobileGooglePlayGames::onLevelWin(const MapMode* mode)
{
    // A win counts for its mode and for all wins: mode 2 raises "achievement mode 2" and
    // "achievement level_win", or the ids that the build gives for them. Without a mode only the
    // second is raised.
    if (mode)
        increment(MobileAchievement::idOf(*mode));
    increment(MobileAchievement::idOf(MobileAchievement::LEVEL_WIN));
}

void MobileGooglePlayGames::onMonsterOut()
{
    increment(MobileAchievement::idOf(MobileAchievement::MONSTER_OUT));
}

void MobileGooglePlayGames::onChargeCollection()
{
    increment(MobileAchievement::idOf(MobileAchievement::CREATE_COLLECTION));
}

void MobileGooglePlayGames::onExpChanged()
{
    if (!isSigned() || !Game::getUser())
        return;
    // The whole experience, not the gain: going from 100 to 150 sends 150 to the board and to the
    // achievement. A missed call is therefore made good by the next one.
    const int exp = Game::getUser()->getExpAbsolute();
    log("[GP] change absolute exp " + std::to_string(exp));
    ane->setRating(ratingId(), exp);
    const std::string achievement = MobileAchievement::idOf(MobileAchievement::EXP);
    log("[GP] increment achievement " + achievement);
    ane->setStepsAchivement(achievement, exp);
}

void MobileGooglePlayGames::onLegend()
{
    if (!isSigned())
        return;
    const std::string achievement = MobileAchievement::idOf(MobileAchievement::LEGEND);
    log("[GP] increment achievement " + achievement);
    // Unlocked in one go, unlike the achievements that are raised step by step.
    ane->unlockAchievement(achievement);
}

// The account

Promise<> MobileGooglePlayGames::saveGame()
{
    // Both handlers hold this deferred, so whichever is called settles the promise returned at the
    // end.
    Deferred<> saved;
    auto onSaved = [saved] {
        log("[MobileGooglePlayGames] saveGame() saved ");
        saved.resolve();
    };
    auto onError = [saved](const Value& error) {
        log("[MobileGooglePlayGames] saveGame() error ");
        saved.reject(error);
    };
    // The save needs the muid, which is read from this kind of adapter. With another kind the cast
    // gives null, and the promise is rejected with "no_ane", as it is without the service.
    const auto* adapter = dynamic_cast<MobileServerAdapter*>(Social::adapter());
    if (ane && adapter)
        ane->saveGame(Mobile::getParams()->text(MobileParamsType::STORE_APP_ID),
                      BuildSettings::current()->getServerSN(), adapter->muid(), Callback(onSaved),
                      Callback(onError));
    else
        saved.reject(Value::record({{"error", "no_ane"}}));
    return saved.promise();
}

Promise<Value> MobileGooglePlayGames::getSavedGames()
{
    Deferred<Value> games;
    auto onError = [games](const Value& error) {
        log("[MobileGooglePlayGames] getSavedGames() error ");
        games.reject(error);
    };
    // Only the list under "saves" is passed on. Without the service the promise is rejected, so a
    // caller gets an answer on each platform.
    if (ane)
        ane->getSavedGames(Callback([games](const Value& answer) { games.resolve(answer["saves"]); }),
                           Callback(onError));
    else
        games.reject(Value::record({{"error", "no_ane"}}));
    return games.promise();
}

}

#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "mobile/ane/frame/CallbacksController.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class GooglePlayGames;
class MapMode;

// The games service of Androids: who plays, achievements and a board of all experience. Elsewhere, and while
// nobody is signed in, nothing happens.
class MobileGooglePlayGames : public AbstractMobilePackage {
public:
    // Told on `Game`.
    static constexpr auto SIGN_IN = "gg_sign_in";
    static constexpr auto SIGN_OUT = "gg_sign_out";

    MobileGooglePlayGames();

    // Handlers get {result}, "ok" or "fail".
    bool isSigned() const;
    void signIn(AneHandler success = {}, AneHandler fail = {});
    void signOut(AneHandler success = {});

    // The service's own screens
    void showAvhievements();
    void showRating();

    // What the player does
    void onLevelWin(const MapMode* mode);
    void onMonsterOut();
    void onChargeCollection();
    void onExpChanged();
    void onLegend();

    // The account, kept with the service. Reading gives a list of {name, sn, muid}.
    Promise<> saveGame();
    Promise<Value> getSavedGames();

    void onAppStart() override;

protected:
    ~MobileGooglePlayGames() override;

private:
    void onSignInOrOut();
    void tryToLinkProfile();
    void checkProfile(const std::string& player);
    void increment(const std::string& achievement);

    Ref<GooglePlayGames> ane;
    // From then on signing in links the account, for the rest of the run.
    bool byUserClick = false;
};

}

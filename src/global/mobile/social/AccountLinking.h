#pragma once

#include "platform/base/Disposable.h"
#include "social/actions/SocialAction.h"

#include <string>

namespace quenbrook {

class MapPreloader;

// Links the game to an account outside, behind the curtain: the player logs in there, chooses between two
// games when it has one already, and loads the one that goes on. Whatever fails on the way leaves the game as
// it was. It disposes of itself at its end.
class AccountLinking : public Disposable {
public:
    // For the phone's games service the id of its player takes the place of a login.
    AccountLinking(std::string network, std::string gamesPlayer);
    ~AccountLinking() override;

protected:
    void onMade() override;

private:
    void login();
    void check();
    void onChecked(const SocialAnswer& answer);
    void choose(const Value& other);
    void takeOther();
    void stay();
    void onLinked();
    void reload();
    void onRestart();
    void fail(const SocialError& error = {});
    // The game on this device goes on, unlinked.
    void leave();
    void end();
    // The application ends before it is clear whose account this is.
    void onExit();

    void request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete);

    std::string network;
    std::string gamesPlayer;
    Ref<MapPreloader> curtain;
};

}

#pragma once

#include "mobile/ane/frame/CallbacksController.h"
#include "platform/base/EventDispatcher.h"
#include "platform/extensions/ExtensionContext.h"

#include <vector>

namespace quenbrook {

// The phone's games service. Handlers get {result}, "ok" or "fail", with what was asked for. Whoever was
// signed in when the game ended is so again at the next start. Without the extension all requests fail.
class GooglePlayGames : public EventDispatcher {
public:
    static constexpr auto SIGN_IN_OR_OUT = "GooglePlayGames sign in or out";

    static bool isSupported();

    explicit GooglePlayGames(bool enableSaves) : enableSaves(enableSaves) {}

    // Handlers run before this changes.
    bool isSigned() const { return signedIn; }
    void signIn(AneHandler success = {}, AneHandler fail = {});
    // Without the extension it calls nobody.
    void signOut(AneHandler success = {});
    // None while nobody plays.
    std::optional<std::string> getUserID() const;

    // {all}, a list of records with `achievementId`
    void getAchievementsList(AneHandler success, AneHandler fail);
    void showAchievementsUI();
    void unlockAchievement(const std::string& achievementId);
    void incrementAchievement(const std::string& achievementId, int steps = 1);
    void setStepsAchivement(const std::string& achievementId, int steps);

    void setRating(const std::string& leaderId, int score);
    void showLeaderboard(const std::string& leaderId);
    void showAllLeaderboards();
    void getPlayerStats();

    // The account, kept with the service: the network's code and the player's uid there. Reading gives
    // {saves}, a list of {name, sn, muid}.
    void saveGame(const std::string& packageName, const std::string& sn, const std::string& uid,
                  AneHandler success = {}, AneHandler fail = {});
    void getSavedGames(AneHandler success = {}, AneHandler fail = {});

protected:
    void onMade() override;

private:
    using OnAnswer = Callback<const Value&>;
    struct Outcome {
        const char* code;
        OnAnswer onAnswer;
    };

    Value call(const char* function, ExtensionArguments arguments = {}) const;
    // Whichever comes first ends the wait for the others. A later request of the same kind takes its place.
    void await(std::vector<Outcome> outcomes);
    void onStatus(const StatusEvent& event);
    void setSigned(bool value);
    void writeSavedGame(const std::string& packageName, const std::string& description, AneHandler success,
                        AneHandler fail);

    const bool enableSaves;
    Ref<ExtensionContext> ane;
    std::map<std::string, OnAnswer> callbacks;
    bool signedIn = false;
};

}

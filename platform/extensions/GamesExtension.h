#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for a phone's games service: one player with achievements, boards and saved games, which stay on
// this device. Signing in asks; its own screens show what it holds.
class GamesExtension : public NativeExtension {
public:
    // Calls: whether it signs in by itself; an achievement's or a board's id with a number
    static constexpr auto START = "start";
    static constexpr auto SIGN_IN = "signIn";
    static constexpr auto SIGN_OUT = "signOut";
    static constexpr auto ACTIVE_PLAYER = "getActivePlayer"; // {id, name} as JSON, or none
    static constexpr auto LOAD_ACHIEVEMENTS = "loadAchievements";
    static constexpr auto SHOW_ACHIEVEMENTS = "showAchievements";
    static constexpr auto UNLOCK = "unlockAchievement";
    static constexpr auto INCREMENT = "incrementAchievement";
    static constexpr auto SET_STEPS = "setAchievementSteps";
    static constexpr auto REPORT_SCORE = "reportScore";
    static constexpr auto SHOW_BOARDS = "showLeaderboards"; // all, or the one given
    static constexpr auto PLAYER_STATS = "getPlayerStats";
    // A saved game's name, then its description
    static constexpr auto OPEN_GAME = "openSavedGame";
    static constexpr auto WRITE_GAME = "writeSavedGame";
    static constexpr auto LOAD_GAMES = "loadSavedGames";

    // What it tells
    static constexpr auto SIGN_IN_SUCCESS = "ON_SIGN_IN_SUCCESS";
    static constexpr auto SIGN_IN_FAIL = "ON_SIGN_IN_FAIL";
    static constexpr auto SIGN_OUT_SUCCESS = "ON_SIGN_OUT_SUCCESS";
    static constexpr auto ACHIEVEMENTS_LOADED = "ON_ACHIEVEMENTS_LOADED"; // a list
    static constexpr auto ACHIEVEMENTS_LOADING_FAILED = "ON_ACHIEVEMENTS_LOADING_FAILED";
    static constexpr auto OPEN_SUCCESS = "ON_OPEN_SUCCESS";
    static constexpr auto OPEN_FAILED = "ON_OPEN_FAILED";
    static constexpr auto WRITE_SUCCESS = "ON_WRITE_SUCCESS";
    static constexpr auto WRITE_FAILED = "ON_WRITE_FAILED";
    static constexpr auto WRITE_NOT_OPEN = "ON_WRITE_ERROR_FILE_NOT_OPEN";
    static constexpr auto GAMES_LOADED = "ON_LOAD_SAVEDGAMES_SUCCESS"; // [{name, description}]
    static constexpr auto GAMES_FAILED = "ON_LOAD_SAVEDGAMES_FAILED";

    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override;

private:
    void askToSignIn();
    void signIn();
    void signOut();
    void count(const std::string& achievement, int steps, bool isAdded);
    void tellAchievements();
    void write(const std::string& game, const std::string& description);
    void tellGames();

    bool isSigned = false;
    std::string openGame;
};

}

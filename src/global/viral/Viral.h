#pragma once

#include "platform/base/Callback.h"

#include <string>

namespace quenbrook {

class Collection;
class Map;
class Monster;
struct Post;
class Profile;

// What the player tells his friends.
class Viral {
public:
    // Windows wait for these: they call back however it went, and at once where there is no way to tell.
    static void levelUp(Callback<> callback);
    static void newMap(const Map& map, Callback<> callback);
    static void collection(const Collection& collection, Callback<> callback);

    // These call back only when the network has taken it.
    static void monsterOut(const Monster& monster, Callback<> callback = {});
    static void jackpot(Callback<> callback = {});
    static void legend(Callback<> callback = {});
    // The best of a week on one of the boards.
    static void weekTop(int boardId, Callback<> callback = {});
    static void shareAboutGame(Callback<> callback = {});

    static void invite(Callback<> onComplete = {}, Callback<> onError = {});
    // Opens the page of the game's community.
    static void community();

    // As the store knows it.
    static std::string getGameName();
    // Before a network shows a dialog: a page in full screen would cover it, a phone's player may stay there.
    static void normalDisplayState();
    // "f" or "m"
    static std::string myGender();
    static std::string getGenderByProfile(const Profile& profile);

private:
    static void share(const Post& post, Callback<> callback, bool callsAlways);
};

}

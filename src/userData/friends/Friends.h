#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "userData/friends/Friend.h"

#include <map>
#include <optional>

namespace quenbrook {

class UserMapStats;

// The player's friends: those who play, the highest level first, and those who may be invited. They are
// listed by the network once a load; the server knows who of them plays.
class Friends : public Disposable {
public:
    // Calls back when the lists stand, also when the network could tell nothing.
    explicit Friends(Callback<> done);
    ~Friends() override;

    // Records of friends by uid, as any reply may bring them.
    void update(const Value& records);

    const std::vector<Ref<Friend>>& getAll() const { return inGame; }
    const std::vector<Ref<Friend>>& getNotInApp() const { return notInGame; }
    // Only those who play. "fake" and "ad" stand for nobody.
    Friend* getById(std::string_view uid) const;
    Friend* getFake() const { return fake.get(); }
    std::vector<Ref<Friend>> getAllSleeping() const;
    std::vector<std::string> getAllFriendsToSendRequest() const;

    // By chance. None, or fewer, when there aren't enough.
    Friend* getInAppRandomFriend() const;
    std::vector<Ref<Friend>> getNotInAppRandomCount(size_t count) const;
    // Of any gender without one. With `needInApp` a friend who plays may take the place.
    Ref<Friend> getNotInAppRandom(std::optional<Friend::Gender> gender, bool needInApp = false) const;
    // Those without the game first, then sleepers.
    std::vector<Ref<Friend>> getRandomFriends(size_t count) const;

    // The player and those friends who have won a map, the most wins first.
    std::vector<Ref<UserMapStats>> getRatingByMap(int mapId, size_t count) const;

    // How many play by the network's word.
    size_t getRealFriendsCount() const { return realCount; }

protected:
    void onMade() override;

private:
    // The load, in this order
    void loadInGame();
    void loadRecords();
    void onRecords(const Value& reply);
    void loadNotInGame();
    void finish();

    // False when it can't be read.
    bool readPage(const Profiles& page, std::vector<Ref<Friend>>& list, bool inApp);
    // Whether the page may be asked for again.
    bool onError();

    Callback<> done;
    std::vector<Ref<Friend>> inGame;
    std::vector<Ref<Friend>> notInGame;
    Ref<Friend> fake;

    std::map<std::string, Value> records;
    size_t sent = 0;
    int inGamePage = 1;
    int notInGamePage = 1;
    int errors = 0;
    size_t realCount = 0;
};

}

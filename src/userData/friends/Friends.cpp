/*
 * Loads the friend lists as a chain in which each answer starts the next step: pages of friends
 * who play, their server records in batches, pages of those without the game, then finish. Page
 * numbers, the batch position and the error count are members because the steps share them across
 * callbacks. The first list has to be read before the second, since readPage checks newcomers
 * against it. Later changes go through update, and the random draws work on copies, so the stored
 * order stays.
 */
#include "userData/friends/Friends.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/logs/Log.h"
#include "platform/base/Random.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/IAdapter.h"
#include "userData/UserData.h"
#include "userData/maps/UserMapStats.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Failures in a row, as a readable page sets the count back to zero. The fifth gives up, so a page
// is asked for again at most four times.
constexpr int MAX_ERRORS = 5;
constexpr size_t MAX_COUNT_FROM_SERVER = 50;

bool hasAccount()
{
    const IAdapter* adapter = Social::adapter();
    return adapter && !adapter->krvUid().empty() && !adapter->krvAuthKey().empty();
}

bool contains(const std::vector<Ref<Friend>>& list, const std::string& uid)
{
    return std::ranges::find(list, uid, [](const auto& one) { return one->getUid(); }) != list.end();
}

}

Friends::Friends(Callback<> done)
    : done(std::move(done)), fake(make<Friend>(make<Profile>(Friend::FAKE_UID, "")))
{
}

Friends::~Friends() = default;

void Friends::onMade()
{
    Disposable::onMade();
    loadInGame();
}

void Friends::loadInGame()
{
    // Without a network or an account a phone skips the first list; realCount then stays zero.
    if (BUILD_MOBILE && (!Game::hasNetwork() || !hasAccount()))
        return loadRecords();
    // The page number moves only after a page was read, so a new try asks for the same page.
    auto onFailed = [this] { onError() ? loadInGame() : loadRecords(); };
    auto onList = [this, onFailed](const SocialAnswer& answer) {
        if (!readPage(answer.profiles, inGame, true))
            return onFailed();
        ++inGamePage;
        if (answer.profiles.hasNextPage)
            return loadInGame();
        // Taken before finish drops those whom the server doesn't know, so it may exceed the size
        // of the final list.
        realCount = inGame.size();
        loadRecords();
    };
    Social::request(make<AppFriendsInfo>(Social::maxCountFriendsFromNetwork(), inGamePage),
                    Callback(this, onList), Callback(this, onFailed));
}

bool Friends::readPage(const Profiles& page, std::vector<Ref<Friend>>& list, bool inApp)
{
    auto isPerson = [](const Ref<Profile>& profile) { return profile && !profile->uid.empty(); };
    // The whole page is checked before anything is added, so a refused page leaves the list
    // untouched and can be asked for again.
    if (!std::ranges::all_of(page.page, isPerson)) {
        log("Error on loading friends from sn");
        return false;
    }
    errors = 0;
    // Pages may repeat somebody, and a person who plays may turn up among the others too; the
    // first entry stays.
    for (const Ref<Profile>& profile : page.page)
        if (!contains(inGame, profile->uid) && !contains(list, profile->uid))
            list.push_back(make<Friend>(profile, inApp));
    return true;
}

bool Friends::onError()
{
    // The count isn't reset between the lists: if the first gave up at five, one failure of the
    // second ends the load.
    if (++errors < MAX_ERRORS)
        return true;
    log("Warning! Can't get friends.");
    return false;
}

void Friends::loadRecords()
{
    if (sent == 0)
        log("start load friends from server. friends count = " + std::to_string(inGame.size()));
    // Also the way on when nobody plays: an empty list asks the server nothing.
    if (sent >= inGame.size())
        return loadNotInGame();
    std::vector<std::string> uids;
    // The position outlives the call, so 120 friends go out as 50, 50 and 20, each batch after the
    // reply to the one before.
    for (; sent < inGame.size() && uids.size() < MAX_COUNT_FROM_SERVER; ++sent)
        uids.push_back(inGame[sent]->getUid());
    Queries::getFriends(uids, Callback(this, &Friends::onRecords));
}

void Friends::onRecords(const Value& reply)
{
    for (const auto& [uid, record] : reply["fids"].entries())
        records[uid] = record;
    loadRecords();
}

void Friends::loadNotInGame()
{
    auto onFailed = [this] {
        // A phone makes do with those it has.
        bool isEnough = BUILD_MOBILE && !notInGame.empty();
        // onError stands first so that each failure is counted, even when a phone already has
        // enough and goes straight to finish.
        onError() && !isEnough ? loadNotInGame() : finish();
    };
    auto onList = [this, onFailed](const SocialAnswer& answer) {
        if (!readPage(answer.profiles, notInGame, false))
            return onFailed();
        ++notInGamePage;
        answer.profiles.hasNextPage ? loadNotInGame() : finish();
    };
    Social::request(make<FriendsInfo>(Social::maxCountFriendsFromNetwork(), notInGamePage),
                    Callback(this, onList), Callback(this, onFailed));
}

// Who isn't known to the server doesn't play.
void Friends::finish()
{
    // Must come before the updates: indexing the map below would create an empty record for a
    // missing uid.
    std::erase_if(inGame, [this](const Ref<Friend>& one) { return !records.contains(one->getUid()); });
    for (const Ref<Friend>& one : inGame)
        one->update(records[one->getUid()]);
    // Friends of equal level keep the order in which the network listed them.
    std::ranges::stable_sort(inGame, std::greater(), [](const auto& one) { return one->getLevel(); });
    records.clear();
    fireOnce(done);
}

void Friends::update(const Value& changes)
{
    // Uids that aren't in the list are passed over, and nothing may write into the friend who
    // stands for nobody.
    for (const auto& [uid, record] : changes.entries())
        if (Friend* one = getById(uid); one && !one->isFake())
            one->update(record);
}

Friend* Friends::getById(std::string_view uid) const
{
    if (uid == Friend::FAKE_UID || uid == "ad")
        return fake.get();
    auto found = std::ranges::find(inGame, uid, [](const auto& one) { return one->getUid(); });
    return found == inGame.end() ? nullptr : found->get();
}

std::vector<Ref<Friend>> Friends::getAllSleeping() const
{
    std::vector<Ref<Friend>> sleeping;
    std::ranges::copy_if(inGame, std::back_inserter(sleeping),
                         [](const auto& one) { return one->isSleep(); });
    return sleeping;
}

std::vector<std::string> Friends::getAllFriendsToSendRequest() const
{
    std::vector<std::string> uids;
    for (const auto* list : {&notInGame, &inGame})
        for (const Ref<Friend>& one : *list)
            if (!one->isMe())
                uids.push_back(one->getUid());
    return uids;
}

Friend* Friends::getInAppRandomFriend() const
{
    std::vector<Ref<Friend>> others;
    std::ranges::copy_if(inGame, std::back_inserter(others), [](const auto& one) { return !one->isMe(); });
    return Random::current().pick(others).get();
}

std::vector<Ref<Friend>> Friends::getNotInAppRandomCount(size_t count) const
{
    std::vector<Ref<Friend>> drawn = notInGame;
    Random::current().shuffle(drawn);
    drawn.resize(std::min(count, drawn.size()));
    return drawn;
}

Ref<Friend> Friends::getNotInAppRandom(std::optional<Friend::Gender> gender, bool needInApp) const
{
    std::vector<Ref<Friend>> fitting;
    std::ranges::copy_if(notInGame, std::back_inserter(fitting),
                         [gender](const auto& one) { return !gender || one->getGender() == *gender; });
    // The substitute is drawn without regard to gender. As getRandomFriends puts those without the
    // game first, somebody of the other gender from that list comes before a friend who plays.
    if (fitting.empty() && needInApp)
        fitting = getRandomFriends(1);
    return Random::current().pick(fitting);
}

std::vector<Ref<Friend>> Friends::getRandomFriends(size_t count) const
{
    std::vector<Ref<Friend>> drawn = getNotInAppRandomCount(count);
    std::vector<Ref<Friend>> players;
    std::ranges::copy_if(inGame, std::back_inserter(players), [](const auto& one) { return !one->isMe(); });
    Random::current().shuffle(players);
    // Being stable, the partition keeps the shuffled order within sleepers and within the rest.
    // With a count of 5 and three friends without the game, two players follow, sleepers before
    // the others.
    std::ranges::stable_partition(players, [](const auto& one) { return one->isSleep(); });
    drawn.insert(drawn.end(), players.begin(), players.end());
    drawn.resize(std::min(count, drawn.size()));
    return drawn;
}

std::vector<Ref<UserMapStats>> Friends::getRatingByMap(int mapId, size_t count) const
{
    // The player goes in first and the sort is stable, so they stand ahead of friends with as many
    // wins. Their own entry among the friends is skipped to avoid listing them twice.
    std::vector<Ref<UserMapStats>> winners = {Ref(Game::getUser()->getMapStats())};
    for (const Ref<Friend>& one : inGame)
        if (!one->isMe())
            winners.push_back(Ref(one->getMapStats()));
    auto wins = [mapId](const auto& stats) { return stats->getWinCountOnMap(mapId); };
    std::erase_if(winners, [wins](const auto& stats) { return wins(stats) <= 0; });
    std::ranges::stable_sort(winners, std::greater(), wins);
    winners.resize(std::min(count, winners.size()));
    return winners;
}

}

#include "server/GameServer.h"

#include "platform/base/Run.h"
#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/channels/News.h"
#include "server/community/Company.h"
#include "server/community/Gifts.h"
#include "server/community/Hearing.h"
#include "server/player/Keeping.h"
#include "server/rules/AccountLinks.h"
#include "server/rules/Buffs.h"
#include "server/rules/Energy.h"
#include "server/rules/LevelUps.h"
#include "server/rules/Offers.h"
#include "server/rules/races/RaceTasks.h"

#include <ctime>
#include <random>
#include <set>
#include <thread>

namespace quenbrook::server {

namespace {

const std::set<std::string_view> SCRIPTS = {"api.php", "reg_guest.php", "get_profile.php", "auth.php"};

Value errorReply(std::string_view text)
{
    return Value::record({{"error", text}});
}

// The same when a client sends a request again, though its clock and its signature have moved on.
std::string fingerprint(const Request& request)
{
    std::string text;
    for (const auto& [name, value] : request.query)
        if (name != "tm" && name != "rnd" && name != "sig" && name != "cl" && name != "cw" &&
            name != "auth_key")
            text += name + "=" + value + "\n";
    return Digest::md5(text + std::string(textOf(request.body)));
}

GameServer::Clock shiftedClock(int64_t shift)
{
    return [shift] { return std::time(nullptr) + shift; };
}

// A request takes less time than waking a sleeping thread: under load it pays to stay awake for a while.
std::unique_lock<std::mutex> takeTurn(std::mutex& mutex)
{
    std::unique_lock lock(mutex, std::try_to_lock);
    for (int tries = 0; tries < 10000 && !lock; ++tries) {
        std::this_thread::yield();
        (void)lock.try_lock();
    }
    if (!lock)
        lock.lock();
    return lock;
}

// Rises faster than players come. Where the database had to begin anew, newcomers get no number whose player
// may still come back: he would be shut out.
int64_t lowestNumberAt(int64_t now)
{
    constexpr int64_t YEAR_2025 = 1'735'689'600;
    return now - YEAR_2025;
}

}

GameServer::GameServer(Settings settings, Clock clock)
    : settings(std::move(settings)),
      clock(clock ? std::move(clock) : shiftedClock(this->settings.clockShift)),
      content(this->settings.content),
      files(content, this->settings.art),
      random(std::random_device()())
{
    openChannels();
}

void GameServer::closeStore()
{
    std::lock_guard lock(mutex);
    store.reset();
}

void GameServer::openStore()
{
    if (store && store->isInPlace())
        return;
    store.emplace(settings.data, [this](int64_t player) { return content.table("players").has(player); });
    Transaction transaction = store->begin();
    foundMadeUpCommunities(*store, content);
    transaction.commit();
}

// Without them players hear news only with their next request.
void GameServer::openChannels()
{
    auto asked = [this](auto question) {
        const std::unique_lock lock = takeTurn(mutex);
        openStore();
        return question(*store);
    };
    const ChannelServer::Gate gate = {
        .ownerOf =
            [asked](const std::string& channel) {
                return asked([&](Store& players) { return ownerOfChannel(players, channel); });
            },
        .welcome =
            [this, asked](int64_t player, const std::string& channel) {
                return asked(
                    [&](Store& players) { return welcomeTo(players, content, player, channel, clock()); });
            }};
    try {
        if (settings.channelSocket >= 0)
            channels.emplace(gate, settings.channelSocket);
        else
            channels.emplace(gate, settings.host, settings.channelPort);
    } catch (const std::exception& error) {
        logLine(std::string("no channels: ") + error.what());
    }
}

Bytes GameServer::answer(const Request& request)
{
    // Crash logs and levels from the editor carry no signature, and nothing here reads them.
    if (!SCRIPTS.contains(request.path))
        return Amf3::encode(Value::record());
    if (request.variable("sig") != signatureOf(request.query, settings.signingKey))
        return Amf3::encode(errorReply("Err sig"));

    const std::unique_lock lock = takeTurn(mutex);
    try {
        openStore();
        if (request.path == "reg_guest.php")
            return Amf3::encode(registerGuest());
        if (request.path == "get_profile.php")
            return Amf3::encode(logIn(request));
        if (request.path == "auth.php")
            return Amf3::encode(link(request));
        return play(request);
    } catch (const StoreError&) {
        // The next request may find a disk with room, or the damage is repaired.
        store.reset();
        throw;
    }
}

Value GameServer::registerGuest()
{
    Transaction transaction = store->begin();
    const Store::Guest guest = store->registerGuest(lowestNumberAt(clock()));
    transaction.commit();
    store->sync();
    return Value::record({{"muid", guest.id}, {"mauth_key", guest.key}});
}

Value GameServer::logIn(const Request& request)
{
    const std::string id = request.variable("muid");
    const std::string key = request.variable("mauth_key");
    Transaction transaction = store->begin();
    auto guest = store->findGuest(id, key);
    const bool isLost = !guest;
    if (isLost)
        guest = store->takeInGuest(id, key);
    if (!guest)
        return errorReply("Err auth");
    const Value session = openSession(*store, store->accounts().playerOf(*guest));
    transaction.commit();
    if (isLost)
        store->sync();
    return session;
}

Value GameServer::link(const Request& request)
{
    Transaction transaction = store->begin();
    const auto guest = store->findGuest(request.variable("muid"), request.variable("mauth_key"));
    if (!guest)
        return errorReply("Err auth");
    const Value reply = linkAccount({request, settings, content, *store, clock(), *guest});
    transaction.commit();
    // The device forgets its own game.
    store->sync();
    return reply;
}

Bytes GameServer::play(const Request& request)
{
    Transaction transaction = store->begin();
    const int64_t player = std::atoll(request.variable("uid").c_str());
    const auto session = store->findSession(player, request.variable("auth_key"));
    if (!session)
        return Amf3::encode(errorReply("Err auth"));

    if (request.variable("action") == "getdata")
        return files.find(request.variable("data"));

    const int64_t number = std::atoll(request.variable("seq").c_str());
    const std::string mark = fingerprint(request);
    if (const auto reply = store->findReply(*session, number, mark))
        return *reply;
    News news;
    const Bytes reply = Amf3::encode(carryOut(request, player, *session, transaction, news));
    if (number > 0)
        store->keepReply(*session, number, mark, reply);
    transaction.commit();
    if (channels)
        news.sendBy(*channels);
    // The device lets go of a purchase once it hears that it was taken.
    if (request.variable("action").starts_with("payment"))
        store->sync();
    return reply;
}

Value GameServer::carryOut(const Request& request, int64_t id, int64_t session, Transaction& transaction,
                           News& news)
{
    const int64_t now = clock();
    Value reply = Value::record();
    Player player(store->loadPlayer(id), reply);
    Call call{request, settings,      content, *store, random, now,
              session, channelPort(), id,      player, news,   reply};
    try {
        const std::string name = request.variable("action");
        // Games don't read the replies to others, such as logs: what came with them would be lost.
        if (const Action action = findAction(name)) {
            if (player.level() > 0) {
                bringEnergyToPresent(player, now);
                endEnergyBuffs(call);
            }
            action(call);
            countExperienceForRace(call);
            applyLevelUps(call);
            answerOwnRequests(call);
            // A client that only looks for its server has no player yet to whom it could show them. The reply
            // to a choice of notifications is never read.
            if (name != "server" && name != "setnotif" && player.level() > 0)
                followCalendar(call);
            // Some of the other replies are never read, either.
            if (name == "info" || name == "online")
                takeGifts(call);
        }
        if (player.isChanged() && !keepPlayer(*store, id, player.record()))
            throw Refused("the player's record is full");
    } catch (const Refused& refusal) {
        transaction.restart();
        news.forget();
        reply = errorReply(refusal.what());
    }
    reply.set("tm", now);
    // Another copy of the game sees from this that it was left behind.
    if (const Value current = player.note("session"); current.isPresent() && !reply.has("fstssk"))
        reply.set("ssk", current.toText());
    return reply;
}

}

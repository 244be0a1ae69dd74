/*
 * Takes two clients through founding, inviting, roles, renaming, removal and return in one guild,
 * and checks that chat survives a server restart. The first test runs this same program again for
 * the guest's side, and the two then take turns: each waits for a change or a chat line from the
 * other before its next act. A step altered on one side therefore needs its counterpart altered
 * too, or a wait runs out.
 */
#include "global/gameEvents/UserDataEvent.h"
#include "server/community/Lines.h"
#include "server/store/Store.h"
#include "tests/kit/OnlineTest.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

#include <cstdlib>
#include <fstream>
#include <future>

// Two games that play together, each in a process of its own. They share a server, and a folder in which the
// second one tells who it is.

namespace quenbrook {
namespace {

namespace fs = std::filesystem;

constexpr auto SERVER = "QUENBROOK_GUEST_OF";
constexpr auto SHARED_FOLDER = "QUENBROOK_GUEST_FOLDER";

class Guild : public OnlineTest {
protected:
    void enterGame()
    {
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
        // Counts the community updates, so that found() can tell a new one from those before.
        Game::getInstance()->addEventListener(UserDataEvent::UPDATE_COMMUNITY,
                                              Callback([this] { ++updates; }));
    }

    static UserCommunity& community() { return *Game::getUser()->getUserCommunity(); }
    static UserChat& chat() { return *Game::getUser()->getChat(); }
    static bool hasHeard(const std::string& text)
    {
        return std::ranges::any_of(chat().getAllMessages(),
                                   [&text](const auto& line) { return line->getText() == text; });
    }
    // A member's, 0 for everybody else.
    static int roleOf(const std::string& uid)
    {
        const Community* mine = community().getCommunity();
        const CommunityParticipant* member = mine ? mine->getPartisipants()->getPartyValidById(uid) : nullptr;
        return member ? member->getRole() : 0;
    }
    // Until the server's channel has told how things stand: from then on it tells all news.
    void found(const std::string& name, int type)
    {
        const Ref<Community> form = Community::getTempCommunity();
        form->setName(name);
        form->setLanguage("en");
        form->setTypeId(type);
        form->setMinLevel(1);
        // Stays -1 until the founding is answered, then holds the count at that moment. If it is
        // 1, the wait ends when updates reaches 2, so updates from before the answer do not end
        // it.
        int before = -1;
        UserCommunity::init(*form, Callback([&] { before = updates; }));
        ASSERT_TRUE(waitFor([&] { return before >= 0 && updates > before; }));
    }

    int updates = 0;
};

}

TEST_F(Guild, OfTwoPlayersWhoSeeAtOnceWhatTheOtherDoes)
{
    changeContent("cmmnt", &forBeginners);
    startServer();
    const fs::path log = folder.path / "guest.log";
    // The shard variables are removed because the child would inherit them, and its only test
    // could then fall to another shard and be skipped. /proc/self/exe names the running program,
    // and the guest's test is disabled by its name, so it has to be asked for explicitly.
    const std::string command =
        "env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX " + std::string(SERVER) + "=" + facts.serverAddress +
        " " + SHARED_FOLDER + "=" + folder.path.string() + " " + fs::read_symlink("/proc/self/exe").string() +
        " --gtest_also_run_disabled_tests --gtest_filter=Guild.DISABLED_Guest > " + log.string() + " 2>&1";
    // std::system() blocks until the guest has ended, so it gets its own thread while this one
    // keeps its game running.
    auto guest = std::async(std::launch::async, [command] { return std::system(command.c_str()); });

    enterGame();
    found("Bakers", Community::TYPE_REQUEST);
    std::string uid;
    // The file is opened anew on each try, and reading fails as long as it is missing or empty.
    EXPECT_TRUE(waitFor([&] { return bool(std::ifstream(folder.path / "guest") >> uid); }));

    UserCommunity::invite(uid, {});
    EXPECT_TRUE(waitFor([&] { return roleOf(uid) == CommunityParticipant::ROLE_COMMMON; }));
    chat().sendMessage("welcome");
    EXPECT_TRUE(waitFor([] { return hasHeard("thank you"); }));
    // The new role lets the guest invite others, which it waits for before it answers.
    UserCommunity::setPartyRole(uid, CommunityParticipant::ROLE_MODERATOR, {});
    EXPECT_TRUE(waitFor([] { return hasHeard("an elder!"); }));
    const Ref<Community> edited = community().getCommunity()->copy();
    edited->setName("Bakers & Sons");
    UserCommunity::updating(*edited, {});
    EXPECT_TRUE(waitFor([] { return hasHeard("a fine name"); }));
    UserCommunity::setPartyRole(uid, CommunityParticipant::ROLE_KICK, {});

    // The guest asks to come back, and then goes.
    EXPECT_TRUE(waitFor([] { return !chat().getAllRequests().empty(); }));
    EXPECT_EQ(roleOf(uid), 0);
    UserCommunity::requestAnswer(UserCommunity::ACCEPT, uid, {});
    EXPECT_TRUE(waitFor([] { return hasHeard("bye"); }));
    EXPECT_TRUE(waitFor([&] { return roleOf(uid) == 0; }));
    // Polled with no waiting time, so that this game goes on running until the guest's process
    // ends. Its exit code is 0 only if its test passed; otherwise its log is shown.
    EXPECT_TRUE(
        waitFor([&] { return guest.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
    EXPECT_EQ(guest.get(), 0) << std::ifstream(log).rdbuf();
}

TEST_F(Guild, WhatWasSaidWhileTheConnectionWasDownComesWithIt)
{
    changeContent("cmmnt", &forBeginners);
    startServer();
    enterGame();
    found("Bakers", Community::TYPE_REQUEST);
    const int64_t id = std::stoll(Game::getUser()->getCommunityId());
    // The port is read before the server is dropped, so that the next one opens its channel where
    // the running client looks for it.
    settings.channelPort = game->channelPort();
    http = nullptr;
    game = nullptr;
    {
        // With the server gone, the line is written straight into its stored data. The block
        // closes the store before the new server starts.
        server::Store store(settings.data);
        const Value record = store.communities().load(id);
        record["chat"].add(server::said(std::time(nullptr), 801, "anybody there?"));
        store.communities().save(id, "Bakers", record);
    }
    startServer();
    // The client was not restarted, so the line has to reach it over the renewed connection.
    EXPECT_TRUE(waitFor([] { return hasHeard("anybody there?"); }));
    EXPECT_EQ(chat().getAllMessages().size(), 2u) << "and nothing twice";
}

// The second game. The first test starts it.
TEST_F(Guild, DISABLED_Guest)
{
    // Both variables come from the first test's command line. std::getenv() gives null without
    // them, so this cannot run by itself.
    facts.serverAddress = std::getenv(SERVER);
    enterGame();
    // Founding a guild makes sure that the channel already brings news, and leaving it makes the
    // guest free to be invited. Only then does it write its uid, which is the sign for the first
    // test to go on.
    found("Crumbs", Community::TYPE_EVERYONE);
    const std::string own = Game::getUser()->getCommunityId();
    UserCommunity::exit(own, {});
    ASSERT_TRUE(waitFor([] { return !community().getCommunity(); }));
    std::ofstream(fs::path(std::getenv(SHARED_FOLDER)) / "guest") << Game::getUser()->getUid() << std::endl;

    ASSERT_TRUE(waitFor([] { return chat().isInviteExist() && !chat().getAllNotice().empty(); }));
    // Kept for later, as the guest needs it to ask for its place again after it was removed.
    const std::string id = chat().getAllInvites()[0]->getCommunityId();
    UserCommunity::inviteAnswer(id, UserCommunity::ACCEPT, {});
    ASSERT_TRUE(waitFor([] { return hasHeard("welcome"); }));
    EXPECT_EQ(community().getCommunity()->getName(), "Bakers");
    EXPECT_EQ(community().getCommunity()->getPartisipants()->getValidAll().size(), 2u);
    EXPECT_FALSE(UserCommunity::canInvite());
    chat().sendMessage("thank you");
    ASSERT_TRUE(waitFor([] { return UserCommunity::canInvite(); }));
    chat().sendMessage("an elder!");
    ASSERT_TRUE(waitFor([] { return community().getCommunity()->getName() == "Bakers & Sons"; }));
    chat().sendMessage("a fine name");
    ASSERT_TRUE(waitFor([] { return !community().getCommunity(); }));
    ASSERT_TRUE(waitFor([] { return chat().getAllNotice().back()->getType() == CommunityNotice::EXCLUDED; }));

    // This guild takes members on request, so the wait lasts until the first test has accepted.
    UserCommunity::request(id, {});
    ASSERT_TRUE(waitFor([] { return community().getCommunity() != nullptr; }));
    chat().sendMessage("bye");
    // Leaves only once its own line has shown up in the chat.
    ASSERT_TRUE(waitFor([] { return hasHeard("bye"); }));
    UserCommunity::exit(id, {});
    ASSERT_TRUE(waitFor([] { return !community().getCommunity(); }));
}

}

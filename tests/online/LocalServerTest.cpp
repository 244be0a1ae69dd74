#include "core/LocalServer.h"

#include "platform/base/Text.h"
#include "platform/net/Http.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/TestFolder.h"

#include <csignal>
#include <filesystem>
#include <fstream>

namespace quenbrook {
namespace {

class OwnServer : public AppTest {
protected:
    OwnServer()
    {
        const auto program = std::filesystem::read_symlink("/proc/self/exe");
        facts.applicationFolder = program.parent_path() / "../src";
        facts.storageFolder = folder.path;
    }

    static void killServer()
    {
        pid_t server = 0;
        std::ifstream("/proc/thread-self/children") >> server;
        ASSERT_GT(server, 0);
        kill(server, SIGKILL);
    }
    // Whether it answers, in real time.
    bool answers()
    {
        std::optional<bool> isThere;
        Http::current().send({.address = facts.serverAddress + "crashlog.php",
                              .method = HttpMethod::Post,
                              .onComplete = Callback([&isThere](const Bytes&) { isThere = true; }),
                              .onError = Callback([&isThere](const HttpFailure&) { isThere = false; })});
        return runtime->loop().runUntil([&isThere] { return isThere.has_value(); }, 20) && *isThere;
    }

    TestFolder folder;
};

TEST_F(OwnServer, IsStartedAgainAndAnswersWhatWaited)
{
    LocalServer server(facts);
    runtime->loop().join(Phase::RESULTS, Callback([&server](double) { server.keepRunning(); }));
    EXPECT_TRUE(answers());
    for (int i = 0; i < 2; ++i) {
        killServer();
        EXPECT_TRUE(answers());
    }
    runtime->loop().clear();
}

}
}

/*
 * Runs the built server as a child process and checks that a purchase outlives SIGKILL and that
 * the server exits with 0 once its input ends. Two pipes join the processes: the child's first
 * line of output is its address, and its input stays open as long as the parent holds the other
 * end. A Program is finished by kill() or endInput(), which also reap the child.
 */
#include "tests/kit/TestFolder.h"
#include "tests/server/TestClient.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

namespace quenbrook::server {
namespace {

// The real program, started as the game starts it.
class Program {
public:
    explicit Program(const std::filesystem::path& data)
    {
        const auto file =
            std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../server/quenbrook-server";
        const std::string folder = "--data=" + data.string();
        int in[2];
        int out[2];
        // O_CLOEXEC closes the child's spare pipe ends at execl. The copies that dup2 makes lack
        // the flag and stay open.
        if (pipe2(in, O_CLOEXEC) != 0 || pipe2(out, O_CLOEXEC) != 0)
            throw std::runtime_error("no pipe");
        process = fork();
        if (process == 0) {
            dup2(in[0], STDIN_FILENO);
            dup2(out[1], STDOUT_FILENO);
            execl(file.c_str(), "quenbrook-server", folder.c_str(), nullptr);
            _exit(127);
        }
        close(in[0]);
        // With this end still open here, a child that died early would leave the read below
        // waiting for ever.
        close(out[1]);
        input = in[1];
        for (char sign; read(out[0], &sign, 1) == 1 && sign != '\n';)
            address += sign;
        close(out[0]);
    }

    void kill()
    {
        ::kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
        close(input);
    }
    int endInput()
    {
        // Closes the writing end that this process kept, so the child's next read finds the end of
        // its input.
        close(input);
        int status = -1;
        waitpid(process, &status, 0);
        return status;
    }

    std::string address;

private:
    pid_t process;
    int input;
};

TEST(Program, LosesNothingWhenKilledAndEndsWithItsParent)
{
    const TestFolder folder;
    Program program(folder.path / "data");
    EXPECT_TRUE(program.address.starts_with("http://127.0.0.1:")) << "others could reach it";
    TestClient client(program.address, "");
    client.start();
    client.act("info");
    const Value bought = client.act("itembuy", {{"itemid", "102"}, {"prid", "1021"}});
    program.kill();

    Program next(folder.path / "data");
    client.moveTo(next.address);
    // The second process shares only the data folder with the first, so the same answer must come
    // from what was stored before the kill.
    EXPECT_TRUE(client.repeat().equalsDeeply(bought));
    EXPECT_EQ(client.act("info")["user"]["items"]["102"].toInt(), 2);
    EXPECT_EQ(next.endInput(), 0);
}

}
}

/*
 * Starts a program with a pipe as its standard input and copies of the given sockets, and collects
 * it when it has ended. This process holds the writing end for the object's lifetime; closing it
 * is the sign for the child to end. A pid of -1 stands for a child that never started or is
 * already collected.
 */
#include "platform/runtime/ChildProcess.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>

extern char** environ;

namespace quenbrook {

namespace {

// The pointers lead into `texts`, which must stay unchanged while they are used. The null at the
// end is what posix_spawn() expects.
std::vector<char*> pointersTo(std::vector<std::string>& texts)
{
    std::vector<char*> pointers;
    for (std::string& text : texts)
        pointers.push_back(text.data());
    pointers.push_back(nullptr);
    return pointers;
}

}

ChildProcess::ChildProcess(const std::string& program, std::vector<std::string> arguments,
                           const std::vector<Variable>& environment, const std::vector<Socket>& sockets)
{
    int toChild[2];
    // Close-on-exec keeps the writing end out of the child, which would otherwise hold its own
    // input open. The copy made as standard input loses the flag.
    if (pipe2(toChild, O_CLOEXEC) != 0)
        throw std::runtime_error("no pipe to " + program);
    input = toChild[1];

    // The first of several variables with one name counts.
    std::vector<std::string> variables;
    for (const auto& [name, value] : environment)
        variables.push_back(name + "=" + value);
    for (char** variable = environ; *variable; ++variable)
        variables.push_back(*variable);
    arguments.insert(arguments.begin(), program);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, toChild[0], STDIN_FILENO);
    // Above all of them, so that none takes the place of another.
    int given = toChild[1];
    for (const Socket& socket : sockets)
        given = std::max(given, socket.handle);
    for (const Socket& socket : sockets) {
        // With 9 as the highest handle, the copies get 10, 11 and so on.
        posix_spawn_file_actions_adddup2(&actions, socket.handle, ++given);
        arguments.push_back("--" + socket.setting + "=" + std::to_string(given));
    }
    int failure = posix_spawn(&pid, program.c_str(), &actions, nullptr, pointersTo(arguments).data(),
                              pointersTo(variables).data());
    posix_spawn_file_actions_destroy(&actions);
    close(toChild[0]);
    // No exception here: a failed start shows as hasEnded().
    if (failure != 0)
        pid = -1;
}

ChildProcess::~ChildProcess()
{
    // Before the wait, which would otherwise last forever with a child that waits for the end of
    // its input.
    close(input);
    if (pid > 0)
        waitpid(pid, nullptr, 0);
}

bool ChildProcess::hasEnded()
{
    // 0 means still running. Forgetting the pid keeps the destructor from waiting for a number the
    // system may have given to another process.
    if (pid > 0 && waitpid(pid, nullptr, WNOHANG) != 0)
        pid = -1;
    return pid < 0;
}

}

/*
 * Runs pieces of a test in forked processes, each with its own copy of a prepared folder.
 * Descriptor 77 stands for the folder, and home() names it through /proc/self/fd, so the same path
 * leads each process to its own files. A child leaves its output in log.txt and its fault in
 * fault.txt; the parent reads them when the child has ended, and reports the faults in the
 * destructor.
 */
#include "tests/moments/Copies.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <fstream>

namespace quenbrook {

namespace fs = std::filesystem;

namespace {

// Which folder it leads to is each process's own matter.
constexpr int HOME = 77;
constexpr size_t AT_ONCE = 2;
// Of processor time, however busy the machine is.
constexpr rlim_t MOST_SECONDS = 200;

void moveTo(const fs::path& folder)
{
    const int opened = open(folder.c_str(), O_RDONLY | O_DIRECTORY);
    // Replaces whatever 77 pointed to: in a child this turns the inherited home into the copy.
    dup2(opened, HOME);
    close(opened);
}

std::string textOf(const fs::path& path)
{
    std::ifstream file(path);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

[[noreturn]] void live(const fs::path& folder, const std::function<std::string()>& life)
{
    moveTo(folder);
    const rlimit limit{MOST_SECONDS, MOST_SECONDS};
    // A life that never ends is killed by a signal at the limit, which note() tells as a crash.
    setrlimit(RLIMIT_CPU, &limit);
    if (!std::freopen((folder / "log.txt").c_str(), "w", stdout))
        _exit(1);
    dup2(fileno(stdout), fileno(stderr));
    // The stream is a temporary, so the file is closed and complete before _exit(), which runs no
    // destructors.
    std::ofstream(folder / "fault.txt") << life();
    std::fflush(nullptr);
    // What the process began belongs to the one that it is a copy of.
    _exit(0);
}

}

Copies::Copies(fs::path folder) : folder(std::move(folder))
{
    moveTo(this->folder);
}

fs::path Copies::home()
{
    return "/proc/self/fd/" + std::to_string(HOME);
}

void Copies::start(const std::string& name, const std::function<std::string()>& life)
{
    // Leaves at most one running, so that with the new one there are two.
    finish(AT_ONCE - 1);
    const Copy copy{name, folder.string() + "-" + std::to_string(++started)};
    fs::copy(folder, copy.folder, fs::copy_options::recursive);
    // Output still in the buffers would be copied by fork() and written twice.
    std::fflush(nullptr);
    const pid_t made = fork();
    if (made == 0)
        live(copy.folder, life);
    if (made < 0)
        throw std::runtime_error("can't copy the process");
    living[made] = copy;
}

Copies::~Copies()
{
    finish(0);
    for (const std::string& fault : faults)
        ADD_FAILURE() << fault;
}

void Copies::finish(size_t left)
{
    while (living.size() > left) {
        int status = 0;
        const auto ended = living.extract(waitpid(-1, &status, 0));
        // A child that wasn't started here gives an empty node and is passed over.
        if (!ended)
            continue;
        // Before the folder is removed, since the log and the fault lie in it.
        note(ended.mapped(), status);
        fs::remove_all(ended.mapped().folder);
    }
}

void Copies::note(const Copy& copy, int status)
{
    const bool isWhole = WIFEXITED(status) && WEXITSTATUS(status) == 0;
    const std::string fault = isWhole ? textOf(copy.folder / "fault.txt") : "it crashed";
    if (fault.empty())
        return;
    // "end of a duel" gives moments-end-of-a-duel.txt.
    std::string file = copy.name;
    std::ranges::replace_if(
        file, [](char c) { return !std::isalnum(c) && c != '.'; }, '-');
    const fs::path log = "build/scenes/moments-" + file + ".txt";
    fs::create_directories(log.parent_path());
    fs::copy_file(copy.folder / "log.txt", log, fs::copy_options::overwrite_existing);
    faults.push_back(copy.name + ": " + fault + "\nIts log: " + log.string());
}

}

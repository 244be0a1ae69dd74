#pragma once

#include <sys/types.h>

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace quenbrook {

// Copies of this process, each in a copy of its folder. They need a process without threads.
class Copies {
public:
    // The process works in this folder, which it calls `home`: so names of files stay true in each copy.
    explicit Copies(std::filesystem::path folder);
    Copies(const Copies&) = delete;
    Copies& operator=(const Copies&) = delete;
    // Waits for all of them, and fails for each that something went wrong with.
    ~Copies();

    static std::filesystem::path home();

    // Returns at once, or when one of the others has ended. `life` tells what went wrong, if anything.
    void start(const std::string& name, const std::function<std::string()>& life);

private:
    struct Copy {
        std::string name;
        std::filesystem::path folder;
    };

    void finish(size_t left);
    void note(const Copy& copy, int status);

    const std::filesystem::path folder;
    std::map<pid_t, Copy> living;
    int started = 0;
    // Told at the end: later copies would take them for their own.
    std::vector<std::string> faults;
};

}

#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// A program that runs as long as this one. It is told to end by the end of its input, also when this process
// is killed.
class ChildProcess {
public:
    struct Variable {
        std::string name;
        std::string value;
    };

    struct Socket {
        std::string setting;
        int handle;
    };

    // It gets each socket as a setting: `--socket=7`.
    ChildProcess(const std::string& program, std::vector<std::string> arguments,
                 const std::vector<Variable>& environment, const std::vector<Socket>& sockets);
    ~ChildProcess();
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    bool hasEnded();

private:
    int pid = -1;
    int input = -1;
};

}

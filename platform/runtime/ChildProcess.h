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

    // It gets the socket as `--socket=3`.
    ChildProcess(const std::string& program, std::vector<std::string> arguments,
                 const std::vector<Variable>& environment, int socket);
    ~ChildProcess();
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    bool hasEnded();

private:
    int pid = -1;
    int input = -1;
};

}

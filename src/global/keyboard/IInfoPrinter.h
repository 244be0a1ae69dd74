#pragma once

#include <string>
#include <vector>

namespace quenbrook {

class IInfoPrinter {
public:
    virtual void printInfo(const std::vector<std::string>& lines) = 0;

protected:
    ~IInfoPrinter() = default;
};

}

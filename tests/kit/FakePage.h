#pragma once

#include "platform/extensions/PageBridge.h"

#include <map>

namespace quenbrook {

// A web page around the client that remembers what it was asked for.
class FakePage : public PageBridge {
public:
    // It belongs to the present run.
    static FakePage& open();

    bool isAvailable() const override { return true; }
    Value call(const std::string& function, const Arguments& arguments = {}) override;
    Value evaluate(const std::string& script) override;
    void addCallback(const std::string& name, Function function) override;

    // The page calls the client.
    Value callClient(const std::string& name, const Arguments& arguments = {}) const;

    // "name argument argument"
    std::vector<std::string> calls;
    std::vector<std::string> scripts;
    Value scriptResult;

private:
    std::map<std::string, Function> functions;
};

}

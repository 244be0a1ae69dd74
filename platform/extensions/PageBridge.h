#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

#include <memory>

namespace quenbrook {

// The way to the web page around the client. Phones and desktops have none: it isn't available there, and the
// rest does nothing.
class PageBridge {
public:
    using Arguments = std::vector<Value>;
    // The second parameter takes the answer.
    using Function = Callback<const Arguments&, Value&>;

    // Of the present run.
    static PageBridge& current();
    static void install(std::unique_ptr<PageBridge> bridge);

    PageBridge() = default;
    PageBridge(const PageBridge&) = delete;
    PageBridge& operator=(const PageBridge&) = delete;
    virtual ~PageBridge() = default;

    virtual bool isAvailable() const { return false; }
    virtual Value call(const std::string&, const Arguments& = {}) { return {}; }
    virtual Value evaluate(const std::string&) { return {}; }
    // Lets the page call the client.
    virtual void addCallback(const std::string&, Function) {}
};

}

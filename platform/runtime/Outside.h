#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// The system's clipboard and browser. A headless run keeps what it would have given them.
class Outside {
public:
    explicit Outside(bool isHeadless) : isHeadless(isHeadless) {}

    void setClipboardText(const std::string& text);
    const std::string& clipboardText() const { return copied; }

    // Only http and https. Whether it was opened.
    bool openInBrowser(const std::string& address);
    const std::vector<std::string>& openedAddresses() const { return opened; }

private:
    bool isHeadless;
    std::string copied;
    std::vector<std::string> opened;
};

// A line for whoever develops, apart from the game's own log. Addresses lose their queries, which may hold
// keys.
void writeToConsole(const std::string& line);
std::string withoutQueries(const std::string& text);

}

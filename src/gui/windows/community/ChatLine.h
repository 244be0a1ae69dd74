#pragma once

#include <cstdint>
#include <string>

namespace quenbrook {

class UserMessage;

// What a line of the guild's chat says and by whom, as plain text: neither names nor lines are markup.
struct ChatLine {
    explicit ChatLine(const UserMessage& message);

    // "" for somebody whom the guild doesn't know any more.
    std::string sender;
    std::string role;
    std::string text;
    // The guild's own news.
    bool isSystem;
};

// "2h 5m ago"
std::string getAgeText(uint32_t time);

}

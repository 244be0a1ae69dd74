#pragma once

#include "platform/base/Promise.h"

#include <optional>
#include <string>

namespace quenbrook {

// Something worth telling.
struct Post {
    std::string title;
    std::string text;
    // Who reads it is told "ACTION a THING".
    std::string action;
    std::string thing;
    // Which one, where there are several.
    std::optional<int> id = {};
    // Its picture by name, for walls.
    std::string icon = {};
};

// Shares with the players of one network, which makes the pictures itself.
struct OpenGraph {
    // Resolved at once: nobody hears how it went.
    static Promise<> share(const Post& post);
};

}

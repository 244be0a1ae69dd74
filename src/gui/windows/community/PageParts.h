#pragma once

#include "platform/base/Ref.h"

#include <string>

namespace quenbrook {

class ClipText;
class Player;
class TextField;

// The colours of texts on the guild's paper.
struct PageColor {
    static constexpr int TEXT = 0x5B2E5F;
    static constexpr int QUIET = 0x9A6A55;
    static constexpr int NAME = 0xB41556;
    static constexpr int NEWS = 0x0F7286;
};

struct PageText {
    double width;
    double size = 36;
    int color = PageColor::TEXT;
    bool isRight = false;
};

// Wraps within its width and grows downwards.
Ref<TextField> newPageText(const PageText& look);

// What the player has to know first.
void tellPlayer(const std::string& key);

// Names as others chose them: on one line, and no endless ones.
std::string getOneLine(const std::string& name);
std::string getShownName(const Player& player);
// "#7", as the server calls who has given no name.
std::string getNumberAsName(const std::string& uid);
// Small enough to fit, but not too small to read: rather the end is left out.
void showName(ClipText& field, const std::string& name);

}

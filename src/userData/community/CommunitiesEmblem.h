#pragma once

#include "platform/base/Value.h"

#include <array>
#include <string>

namespace quenbrook {

class DisplayObject;

// A back and an icon, each with a colour. Emblems are values: whoever edits one edits a copy.
class CommunitiesEmblem {
public:
    static constexpr int BACKS = 5;
    static constexpr int ICONS = 20;
    using ColorMatrix = std::array<double, 20>;
    // By colour id.
    static const std::array<ColorMatrix, 7> COLORS;
    // Brightens what is offered for choice.
    static const ColorMatrix PREVIEW_COLOR;

    CommunitiesEmblem() = default;
    // "2:0:7:1": back, its colour, icon, its colour. What is missing is 0.
    explicit CommunitiesEmblem(const Value& text) { update(text); }
    static CommunitiesEmblem getRandomEmblem();

    void update(const Value& text);
    void random();
    std::string getString() const;
    bool operator==(const CommunitiesEmblem&) const = default;

    int getBackId() const { return backId; }
    int getBackColorId() const { return backColor; }
    int getIconId() const { return iconId; }
    int getIconColorId() const { return iconColor; }
    void setBackId(int value) { backId = value; }
    void setBackColorId(int value) { backColor = value; }
    void setIconId(int value) { iconId = value; }
    void setIconColorId(int value) { iconColor = value; }

    // Takes the place of the picture's filter. An unknown colour leaves it as it was painted.
    static void applyColorOnClip(DisplayObject& picture, int colorId);

private:
    int backId = 0;
    int backColor = 0;
    int iconId = 0;
    int iconColor = 0;
};

}

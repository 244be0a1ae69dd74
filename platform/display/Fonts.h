#pragma once

#include "platform/display/BitmapFont.h"

#include <cstdint>
#include <string_view>

namespace quenbrook {

// Registered faces, by name without regard to letter case.
class Fonts {
public:
    // A taken name gets the new face.
    static void add(Ref<BitmapFont> font);
    // Reads a .fnt description over its sheet and registers the face under the name it holds.
    static Ref<BitmapFont> add(const XmlElement& description, Ref<Texture> sheet);
    static void remove(std::string_view name);

    static bool has(std::string_view name);
    // An unknown or empty name gives the first face registered; none when there is no face.
    static const BitmapFont* get(std::string_view name);

    // Grows with each change of the list: texts laid out before are out of date.
    static uint32_t version();
};

}

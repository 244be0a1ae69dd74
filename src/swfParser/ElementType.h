/*
 * Names the record types by which SpriteCreator chooses what to build.
 */
#pragma once

namespace quenbrook {

// Kinds of records in a symbol file.
struct ElementType {
    // Plain char pointers: compare them with a std::string, as == between two of them compares
    // addresses.
    static constexpr auto SPRITE = "symbol";
    static constexpr auto BUTTON = "button";
    static constexpr auto IMAGE = "bitmap";
    static constexpr auto TILED_IMAGE = "bitmap_tiled";
    static constexpr auto SPRITE_SCALE9 = "scale9";
    static constexpr auto TEXT_FIELD = "text";
    static constexpr auto ANIMATION = "animation";
};

}

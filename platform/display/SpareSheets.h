#pragma once

#include "platform/display/TextureSheet.h"

#include <vector>

namespace quenbrook {

// Pictures for the length of a frame. The next frame's filters mostly want the same sizes again.
class SpareSheets {
public:
    Ref<TextureSheet> take(int width, int height);
    // It stays with whoever holds it.
    void keep(const TextureSheet& sheet);
    // Those that this frame didn't want are freed.
    void endFrame();

private:
    std::vector<Ref<TextureSheet>> taken;
    std::vector<Ref<TextureSheet>> spare;
};

}

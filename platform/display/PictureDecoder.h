#pragma once

#include "platform/base/Bytes.h"
#include "platform/base/Callback.h"
#include "platform/display/Texture.h"

#include <optional>

namespace quenbrook {

struct Picture {
    Pixels pixels;
    // Pixels a design unit has, by the file's density: 72 dots per inch are 1.
    double scale = 1;
};

// Turns PNG and JPEG files into pixels; the content decides which it is. Broken pictures and ones larger
// than 4096 × 4096 give none.
class PictureDecoder {
public:
    static constexpr int LARGEST_SIDE = 4096;

    static std::optional<Picture> decode(ByteView file);

    // Decodes in a worker. The answer comes on a later turn of the loop, never inside this call.
    static void decodeLater(Bytes file, Callback<std::optional<Picture>&> onDone);
};

}

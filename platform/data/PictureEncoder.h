#pragma once

#include "platform/base/Bytes.h"

namespace quenbrook {

// Pictures as files, from RGBA pixels that are not premultiplied, rows from the top.
class PictureEncoder {
public:
    static Bytes png(int width, int height, ByteView rgba);
    // For page screenshots: transparency is dropped.
    static Bytes jpeg(int width, int height, ByteView rgba);

    static constexpr int JPEG_QUALITY = 80;
};

}

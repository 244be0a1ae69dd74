#include "platform/data/Compression.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

namespace quenbrook {

void Compression::deflate(Bytes& bytes)
{
    uLongf size = compressBound(bytes.size());
    Bytes packed(size);
    if (compress(packed.data(), &size, bytes.data(), bytes.size()) != Z_OK)
        throw std::runtime_error("bytes can't be compressed");
    packed.resize(size);
    bytes = std::move(packed);
}

bool Compression::inflate(Bytes& bytes)
{
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK)
        return false;
    stream.next_in = bytes.data();
    stream.avail_in = static_cast<uInt>(bytes.size());

    Bytes plain;
    int state = Z_OK;
    while (state == Z_OK && plain.size() < MAX_INFLATED) {
        size_t filled = plain.size();
        plain.resize(std::clamp<size_t>(filled * 2, 64 << 10, MAX_INFLATED));
        stream.next_out = plain.data() + filled;
        stream.avail_out = static_cast<uInt>(plain.size() - filled);
        state = ::inflate(&stream, Z_NO_FLUSH);
        plain.resize(plain.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (state != Z_STREAM_END)
        return false;
    bytes = std::move(plain);
    return true;
}

}

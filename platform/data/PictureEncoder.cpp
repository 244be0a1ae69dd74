#include "platform/data/PictureEncoder.h"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include <jpeglib.h>
#include <png.h>

namespace quenbrook {

namespace {

void checkSize(int width, int height, ByteView rgba)
{
    if (width <= 0 || height <= 0 || rgba.size() != size_t(4) * size_t(width) * size_t(height))
        throw std::invalid_argument("the pixels don't fit the size of the picture");
}

}

Bytes PictureEncoder::png(int width, int height, ByteView rgba)
{
    checkSize(width, height, rgba);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file(size);
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, rgba.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    file.resize(size);
    return file;
}

Bytes PictureEncoder::jpeg(int width, int height, ByteView rgba)
{
    checkSize(width, height, rgba);
    jpeg_error_mgr errors;
    jpeg_compress_struct encoder;
    encoder.err = jpeg_std_error(&errors);
    // The library's own answer ends the program.
    errors.error_exit = [](j_common_ptr) {
        throw std::runtime_error("the picture can't be written as JPEG");
    };
    jpeg_create_compress(&encoder);

    unsigned char* memory = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&encoder, &memory, &size);
    encoder.image_width = static_cast<JDIMENSION>(width);
    encoder.image_height = static_cast<JDIMENSION>(height);
    encoder.input_components = 4;
    encoder.in_color_space = JCS_EXT_RGBA;
    jpeg_set_defaults(&encoder);
    jpeg_set_quality(&encoder, JPEG_QUALITY, TRUE);
    jpeg_start_compress(&encoder, TRUE);
    while (encoder.next_scanline < encoder.image_height) {
        auto* row = const_cast<uint8_t*>(rgba.data() + size_t(4) * size_t(width) * encoder.next_scanline);
        jpeg_write_scanlines(&encoder, &row, 1);
    }
    jpeg_finish_compress(&encoder);
    Bytes file(memory, memory + size);
    jpeg_destroy_compress(&encoder);
    std::free(memory);
    return file;
}

}

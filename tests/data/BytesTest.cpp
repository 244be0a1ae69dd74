/*
 * Checks the byte-level helpers against fixed answers and round trips: packing, MD5 digests,
 * Base64 in both alphabets, and pictures written as PNG and JPEG. Packing and unpacking change the
 * buffer they are given, so the cases keep the original aside to compare with. Written pictures
 * are read back through SDL_image and compared byte by byte, exactly for PNG and within a
 * tolerance for JPEG.
 */
#include "platform/data/Base64.h"
#include "platform/data/Compression.h"
#include "platform/data/Digest.h"
#include "platform/data/PictureEncoder.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <memory>

namespace quenbrook {
namespace {

Bytes toBytes(std::string_view text)
{
    return {text.begin(), text.end()};
}

TEST(Compression, KeepsWhatItPacks)
{
    // Empty and one byte are the lower edges; 70000 no longer fits into 16 bits.
    for (size_t size : {0u, 1u, 70000u, 5000000u}) {
        Bytes original(size);
        // The cast keeps the low byte of the shifted square: i = 100 gives 10000 >> 7 = 78.
        for (size_t i = 0; i < size; ++i)
            original[i] = static_cast<uint8_t>(i * i >> 7);
        Bytes bytes = original;
        Compression::deflate(bytes);
        ASSERT_TRUE(Compression::inflate(bytes));
        EXPECT_EQ(bytes, original);
    }
}

TEST(Compression, RefusesBrokenAndHugeBytes)
{
    // Exactly the limit, so this one still has to unpack below.
    Bytes packed(Compression::MAX_INFLATED);
    Compression::deflate(packed);
    Bytes half(packed.begin(), packed.begin() + 1000), plain = toBytes("not packed");
    EXPECT_FALSE(Compression::inflate(half));
    // A refused buffer keeps its size.
    EXPECT_EQ(half.size(), 1000u);
    EXPECT_FALSE(Compression::inflate(plain));
    EXPECT_TRUE(Compression::inflate(packed));

    Bytes bomb(Compression::MAX_INFLATED + 1);
    Compression::deflate(bomb);
    EXPECT_FALSE(Compression::inflate(bomb));
}

TEST(Digests, AreThoseOfTheServer)
{
    EXPECT_EQ(Digest::md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    // The dragon lies above U+FFFF and takes two UTF-16 units; its digest by units differs from
    // the one over its UTF-8 bytes. For the characters of the last check, all below U+FFFF, both
    // agree.
    EXPECT_EQ(Digest::md5OfUnits("🐉"), "299e4d74d9cdce55437cc1b87fd0d13a");
    EXPECT_EQ(Digest::md5("🐉").substr(0, 8), "2973200a");
    EXPECT_EQ(Digest::md5OfUnits("aéЖ！"), Digest::md5("aéЖ！"));
}

TEST(Base64, CodesBothWays)
{
    // The last case reaches the two special signs: FB EF FF splits into the six-bit values 62, 62,
    // 63, 63.
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
        {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFB\xEF\xFF", "++//"}};
    for (const auto& [text, code] : cases) {
        EXPECT_EQ(Base64::encode(bytesOf(text)), code);
        EXPECT_EQ(Base64::decode(code), toBytes(text));
    }
    // The literal is split because "\xFFf" would be read as one hexadecimal escape.
    EXPECT_EQ(Base64::encodeForAddress(bytesOf("\xFB\xEF\xFF"
                                               "f")),
              "--__Zg==");
    // Padding may be missing here, though the encoder writes it.
    EXPECT_EQ(Base64::decodeFromAddress("--__Zg"), toBytes("\xFB\xEF\xFF"
                                                           "f"));
    // Line breaks are skipped, but a space or anything after the padding is refused. A single sign
    // carries six bits, too few for a byte.
    EXPECT_EQ(Base64::decode("Zm9v\r\nYg=="), toBytes("foob"));
    EXPECT_FALSE(Base64::decode("Z"));
    EXPECT_FALSE(Base64::decode("Zm 9v"));
    EXPECT_FALSE(Base64::decode("Zg==Zg=="));
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Returns a converted copy with the bytes in the order red, green, blue, alpha on any machine; the
// surface first read is freed on return. The 1 lets SDL_image close the stream.
Surface decoded(const Bytes& file)
{
    Surface read(IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1),
                 SDL_FreeSurface);
    return {SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface};
}

TEST(Pictures, AreWrittenAsFiles)
{
    constexpr int WIDTH = 40, HEIGHT = 24;
    Bytes pixels;
    // Red grows by 6 a column up to 234 and green by 10 a row up to 230, so neither leaves a byte.
    // Pixel 5 alone is half transparent.
    for (int i = 0; i < WIDTH * HEIGHT; ++i)
        for (int part : {i % WIDTH * 6, i / WIDTH * 10, 90, i == 5 ? 128 : 255})
            pixels.push_back(static_cast<uint8_t>(part));

    Surface png = decoded(PictureEncoder::png(WIDTH, HEIGHT, pixels));
    Surface jpeg = decoded(PictureEncoder::jpeg(WIDTH, HEIGHT, pixels));
    for (int i = 0; i < WIDTH * HEIGHT * 4; ++i) {
        // Rows of a surface may be padded, so its pitch leads to a row: byte 165 is row 1, column
        // 5.
        int row = i / (WIDTH * 4), column = i % (WIDTH * 4);
        int expected = pixels[static_cast<size_t>(i)];
        ASSERT_EQ(static_cast<uint8_t*>(png->pixels)[row * png->pitch + column], expected);
        // JPEG has no alpha, so each fourth byte may differ by any amount.
        int tolerance = i % 4 == 3 ? 255 : 24;
        ASSERT_NEAR(static_cast<uint8_t*>(jpeg->pixels)[row * jpeg->pitch + column], expected, tolerance);
    }
    // 41 × 24 pixels need 3936 bytes, but there are 3840.
    EXPECT_THROW(PictureEncoder::png(41, 24, pixels), std::invalid_argument);
}

}
}

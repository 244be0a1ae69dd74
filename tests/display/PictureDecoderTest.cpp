#include "platform/display/PictureDecoder.h"
#include "platform/data/PictureEncoder.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

TEST(PictureFiles, AreReadWholeOrNotAtAll)
{
    Bytes pixels(7 * 5 * 4, 200);
    for (const Bytes& file : {PictureEncoder::png(7, 5, pixels), PictureEncoder::jpeg(7, 5, pixels)}) {
        std::optional<Picture> picture = PictureDecoder::decode(file);
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->pixels.width, 7);
        EXPECT_EQ(picture->pixels.height, 5);
        EXPECT_EQ(picture->pixels.rgba.size(), pixels.size());
    }

    Bytes cut = PictureEncoder::png(7, 5, pixels);
    cut.resize(cut.size() - 20);
    EXPECT_FALSE(PictureDecoder::decode(cut));
    // A part that claims to go on for a gigabyte.
    Bytes greedy = PictureEncoder::png(7, 5, pixels);
    greedy[33] = 0x64;
    EXPECT_FALSE(PictureDecoder::decode(greedy));
    Bytes huge = PictureEncoder::png(7, 5, pixels);
    huge[17] = 1;
    EXPECT_FALSE(PictureDecoder::decode(huge));
}

// A small file may claim any size, so the decoder must not see another one than the check before it.
TEST(PictureFiles, CantHideTheirSize)
{
    const Bytes wide = PictureEncoder::jpeg(5000, 1, Bytes(5000 * 4, 200));
    ASSERT_FALSE(PictureDecoder::decode(wide));
    for (uint8_t marker : {0x00, 0x01, 0xD0}) {
        Bytes file = wide;
        file.insert(file.begin() + 2, {0xFF, marker});
        // Where the next two bytes lead that are no length.
        file.resize(4 + 0xFFE0);
        file.insert(file.end(), {0xFF, 0xC0, 0, 17, 8, 0, 1, 0, 1, 3, 0, 0, 0, 0});
        EXPECT_FALSE(PictureDecoder::decode(file)) << int(marker);
    }

    Bytes late = PictureEncoder::png(5000, 1, Bytes(5000 * 4, 200));
    // An unknown part before the true head, with a size where that would stand.
    const Bytes part = {0, 0, 0, 8, 'a', 'b', 'C', 'd', 0, 0, 0, 1, 0, 0, 0, 1, 0xF1, 0x7D, 0x5D, 0x5E};
    late.insert(late.begin() + 8, part.begin(), part.end());
    EXPECT_FALSE(PictureDecoder::decode(late));
}

}
}

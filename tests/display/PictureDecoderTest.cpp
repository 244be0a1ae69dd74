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

}
}

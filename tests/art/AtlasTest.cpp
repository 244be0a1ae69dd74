/*
 * Packs small squares into sheets limited to 64 and checks that none is lost or mixed up, and that
 * a square of 70 is refused. Each square's name is its shade in decimal, so a region can be
 * compared with the pixel it points to.
 */
#include "art/tool/Atlas.h"
#include "art/tool/Fault.h"

#include <gtest/gtest.h>

#include <set>

namespace quenbrook::art {
namespace {

Picture square(int side, uint8_t shade)
{
    Picture picture;
    picture.width = picture.height = side;
    picture.rgba.assign(size_t(side) * size_t(side) * 4, shade);
    return picture;
}

TEST(AtlasTest, WhatASheetCannotHoldGoesOnTheNext)
{
    Atlas atlas(64);
    for (uint8_t shade = 1; shade <= 5; ++shade)
        atlas.add(std::to_string(shade), square(28, shade));
    atlas.pack("squares");
    // At most two squares of 28 fit across 64, so four fill a sheet and the fifth needs another.
    ASSERT_EQ(atlas.sheets().size(), 2u);
    EXPECT_GT(atlas.percentFull(atlas.sheets()[0]), atlas.percentFull(atlas.sheets()[1]));

    std::set<std::string> found;
    for (const Atlas::Sheet& sheet : atlas.sheets())
        for (const Atlas::Region& region : sheet.regions) {
            EXPECT_TRUE(found.insert(region.name).second);
            EXPECT_EQ(std::to_string(sheet.picture.row(region.y)[region.x * 4]), region.name);
        }
    EXPECT_EQ(found.size(), 5u);

    Atlas small(64);
    small.add("large", square(70, 1));
    EXPECT_THROW(small.pack("large"), Fault);
}

}
}

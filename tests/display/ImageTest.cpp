/*
 * Checks into which quads an image divides itself when it has a nine-slice or a tile grid, and how
 * a batch keeps copies of meshes. The images are rendered into a recording painter, so the tests
 * compare the edges of quads and need no pixels.
 */
#include "platform/display/MeshBatch.h"
#include "tests/kit/RecordingPainter.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Where the quads of the first row begin and the last one ends, in the parent's space.
std::vector<double> edgesOf(Image& image)
{
    RecordingPainter painter;
    image.render(painter);
    std::vector<double> edges;
    // A quad has four corners, its upper two first. The first quad gives its left and right edge,
    // each further one just its right edge, so three quads give four numbers. The loop ends at the
    // first quad that starts below the top.
    for (size_t i = 0; i < painter.corners.size() && painter.corners[i].y == 0; i += 4)
        for (size_t corner = i == 0 ? 0 : i + 1; corner < i + 2; ++corner)
            edges.push_back(std::round(painter.corners[corner].x * image.scaleX() * 100) / 100);
    return edges;
}

class ImageTest : public ScreenTest {
protected:
    Ref<Image> image = make<Image>(Texture::fromColor(100, 100, 0xFFFFFF));
};

TEST_F(ImageTest, CornersKeepTheirSizeWhileTheMiddleStretches)
{
    // The grid leaves 30 units on each side of a middle of 40.
    image->setScale9Grid(Rectangle{30, 30, 40, 40});
    EXPECT_THAT(edgesOf(*image), ElementsAre(0, 30, 70, 100));
    image->setWidth(400);
    EXPECT_THAT(edgesOf(*image), ElementsAre(0, 30, 370, 400));
    // The matrix makes the image 200 wide, so the right corner starts at 200 - 30 = 170. The
    // corners hold their size however the scale was set.
    image->setTransformationMatrix({2, 0, 0, 3, 0, 0});
    EXPECT_THAT(edgesOf(*image), ElementsAre(0, 30, 170, 200));
    // Both corners need 60 units but have 30, so they shrink to 15 each and the middle vanishes.
    image->setWidth(30);
    EXPECT_THAT(edgesOf(*image), ElementsAre(0, 15, 30));
    image->setWidth(0);
    EXPECT_THAT(edgesOf(*image), IsEmpty());
    image->setScale9Grid(std::nullopt);
    image->setWidth(400);
    EXPECT_THAT(edgesOf(*image), ElementsAre(0, 400));
}

TEST_F(ImageTest, TilesRepeatAndTheLastIsCut)
{
    // An empty rectangle makes tiles as large as the texture, here 100.
    image->setTileGrid(Rectangle());
    for (double width : {250.0, 200.0, 40.0}) {
        image->setWidth(width);
        std::vector<double> edges = edgesOf(*image);
        EXPECT_EQ(edges.back(), width);
        // A width of 250 takes three tiles with the edges 0, 100, 200 and 250.
        EXPECT_EQ(edges.size(), std::ceil(width / 100) + 1);
    }
}

TEST_F(ImageTest, ABatchKeepsCopies)
{
    auto batch = make<MeshBatch>();
    stage().addChild(batch);
    image->setWidth(10);
    for (int i = 0; i < 3; ++i) {
        image->setX(i * 50);
        batch->addMesh(*image);
    }
    // The copies have to survive the mesh they were made from.
    image->dispose();
    // The batch is its own source here: its three quads are added once more, 200 lower.
    batch->addMesh(*batch, {1, 0, 0, 1, 0, 200});
    EXPECT_EQ(batch->numQuads(), 6);
    // The last copy starts at 100 and is 10 wide; the lower row reaches from 200 to 300.
    EXPECT_EQ(batch->getBounds(&stage()), (Rectangle{0, 0, 110, 300}));
    EXPECT_EQ(stage().hitTest({105, 250}), batch.get());
    // This point is inside the bounds but between two copies, so it falls through to the stage.
    EXPECT_EQ(stage().hitTest({80, 250}), &stage());
}

}

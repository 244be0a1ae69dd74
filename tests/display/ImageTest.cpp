#include "platform/display/MeshBatch.h"
#include "platform/display/Painter.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Where the quads of the first row begin and the last one ends, in the parent's space.
class FirstRow : public Painter {
public:
    static std::vector<double> of(DisplayObject& object)
    {
        FirstRow painter;
        painter.state.matrix = object.transformationMatrix();
        object.render(painter);
        return painter.edges;
    }

private:
    void draw(DisplayObject&) override {}
    void quads(const Texture*, Smoothing, std::span<const Corner> corners) override
    {
        for (size_t i = 0; i < corners.size() && corners[i].y == 0; i += 4) {
            if (i == 0)
                add(corners[i]);
            add(corners[i + 1]);
        }
    }
    void glyphs(const BitmapFont&, const TextStyle&, double, std::span<const Corner>) override {}
    void particles(const Texture&, BlendFunction, std::span<const Corner>) override {}

    void add(const Corner& corner)
    {
        edges.push_back(std::round(state.matrix.apply(Point{corner.x, corner.y}).x * 100) / 100);
    }

    std::vector<double> edges;
};

class ImageTest : public ScreenTest {
protected:
    Ref<Image> image = make<Image>(Texture::fromColor(100, 100, 0xFFFFFF));
};

TEST_F(ImageTest, CornersKeepTheirSizeWhileTheMiddleStretches)
{
    image->setScale9Grid(Rectangle{30, 30, 40, 40});
    EXPECT_THAT(FirstRow::of(*image), ElementsAre(0, 30, 70, 100));
    image->setWidth(400);
    EXPECT_THAT(FirstRow::of(*image), ElementsAre(0, 30, 370, 400));
    image->setTransformationMatrix({2, 0, 0, 3, 0, 0});
    EXPECT_THAT(FirstRow::of(*image), ElementsAre(0, 30, 170, 200));
    image->setWidth(30);
    EXPECT_THAT(FirstRow::of(*image), ElementsAre(0, 15, 30));
    image->setWidth(0);
    EXPECT_THAT(FirstRow::of(*image), IsEmpty());
    image->setScale9Grid(std::nullopt);
    image->setWidth(400);
    EXPECT_THAT(FirstRow::of(*image), ElementsAre(0, 400));
}

TEST_F(ImageTest, TilesRepeatAndTheLastIsCut)
{
    image->setTileGrid(Rectangle());
    for (double width : {250.0, 200.0, 40.0}) {
        image->setWidth(width);
        std::vector<double> edges = FirstRow::of(*image);
        EXPECT_EQ(edges.back(), width);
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
    image->dispose();
    batch->addMesh(*batch, {1, 0, 0, 1, 0, 200});
    EXPECT_EQ(batch->numQuads(), 6);
    EXPECT_EQ(batch->getBounds(&stage()), (Rectangle{0, 0, 110, 300}));
    EXPECT_EQ(stage().hitTest({105, 250}), batch.get());
    EXPECT_EQ(stage().hitTest({80, 250}), &stage());
}

}

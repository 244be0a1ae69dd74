/*
 * Gathers the quads of other objects, already transformed and with their alpha multiplied in, into
 * parts that share a texture and smoothing. A quad or image is caught by rendering it into a
 * Collector, while another batch is copied part by part; both ways end in add(). Bounds, hit tests
 * and rendering then work on the stored corners, four to a quad.
 */
#include "platform/display/MeshBatch.h"

#include "platform/display/Painter.h"

namespace quenbrook {

struct MeshBatch::Part {
    Ref<const Texture> texture;
    Smoothing smoothing;
    std::vector<Corner> corners;
};

// Takes what an image draws in place of the screen.
class MeshBatch::Collector final : public Painter {
public:
    Collector(MeshBatch& batch, const Matrix& matrix, double alpha) : batch(batch)
    {
        state.matrix = matrix;
        state.alpha = alpha;
    }
    void draw(DisplayObject&) override {}
    void quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners) override
    {
        batch.add(Ref<const Texture>(texture), smoothing, corners, state.matrix, state.alpha);
    }
    void glyphs(const BitmapFont&, const TextStyle&, double, std::span<const Corner>) override {}
    void particles(const Texture&, BlendFunction, std::span<const Corner>) override {}

private:
    MeshBatch& batch;
};

MeshBatch::MeshBatch() = default;
MeshBatch::~MeshBatch() = default;

void MeshBatch::addMesh(Quad& quadOrImage)
{
    addMesh(quadOrImage, quadOrImage.transformationMatrix());
}

void MeshBatch::addMesh(Quad& quadOrImage, const Matrix& matrix, double alpha)
{
    // The object's own alpha is multiplied in here, but of its place only the given matrix counts.
    Collector collector(*this, matrix, alpha * quadOrImage.alpha());
    quadOrImage.render(collector);
}

void MeshBatch::addMesh(const MeshBatch& batch, const Matrix& matrix, double alpha)
{
    // A batch may be added to itself.
    std::vector<Part> added = batch.parts;
    // Reading from the copy matters because add() appends to `parts`, which may move the corners
    // being read. The batch's alpha is taken along, its own matrix is not.
    for (const Part& part : added)
        add(part.texture, part.smoothing, part.corners, matrix, alpha * batch.alpha());
}

void MeshBatch::add(Ref<const Texture> texture, Smoothing smoothing, std::span<const Corner> corners,
                    const Matrix& matrix, double alpha)
{
    // Only the last part is compared, which keeps the order of drawing: textures A, B, A make
    // three parts, while A, A, B make two.
    if (parts.empty() || parts.back().texture != texture || parts.back().smoothing != smoothing)
        parts.push_back({std::move(texture), smoothing, {}});
    for (Corner corner : corners) {
        Point placed = matrix.apply(Point{corner.x, corner.y});
        corner.x = static_cast<float>(placed.x);
        corner.y = static_cast<float>(placed.y);
        corner.alpha *= static_cast<float>(alpha);
        parts.back().corners.push_back(corner);
    }
    markChanged();
}

void MeshBatch::clear()
{
    parts.clear();
    markChanged();
}

int MeshBatch::numQuads() const
{
    size_t corners = 0;
    for (const Part& part : parts)
        corners += part.corners.size();
    return static_cast<int>(corners / 4);
}

// Transforms each corner rather than a finished box, so the bounds stay tight when the batch is
// rotated.
Rectangle MeshBatch::getBounds(const DisplayObject* space) const
{
    Matrix place = getTransformationMatrix(space);
    std::optional<Rectangle> sum;
    for (const Part& part : parts) {
        for (const Corner& corner : part.corners) {
            Point placed = place.apply(Point{corner.x, corner.y});
            Rectangle dot{placed.x, placed.y, 0, 0};
            sum = sum ? sum->united(dot) : dot;
        }
    }
    return sum ? *sum : DisplayObject::getBounds(space);
}

DisplayObject* MeshBatch::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    auto isHit = [&](const Corner* quad) {
        // Inside, the point lies on the same side of all edges.
        int left = 0, right = 0;
        // Corners are stored row by row, so 0, 1, 3, 2 is the way around the quad. For one of 10
        // by 10 and the point (5, 5) all four sides are 50, so right is 4 and left is 0: a hit. On
        // an edge one side is 0 and counts for both, giving 4 and 1, still a hit. A mirrored quad
        // has left at 4 instead.
        for (int from = 0, edge[] = {0, 1, 3, 2, 0}; from < 4; ++from) {
            const Corner &a = quad[edge[from]], &b = quad[edge[from + 1]];
            double side = (b.x - a.x) * (localPoint.y - a.y) - (b.y - a.y) * (localPoint.x - a.x);
            left += side <= 0;
            right += side >= 0;
        }
        // A quad without area has the point on both sides.
        return (left == 4) != (right == 4);
    };
    for (const Part& part : parts)
        for (size_t i = 0; i < part.corners.size(); i += 4)
            if (isHit(&part.corners[i]))
                return this;
    return nullptr;
}

void MeshBatch::render(Painter& painter)
{
    for (const Part& part : parts)
        painter.quads(part.texture.get(), part.smoothing, part.corners);
}

}

#pragma once

#include "platform/display/Image.h"

#include <span>

namespace quenbrook {

struct Corner;

// Many pictures drawn as one object without children. It copies what is added and keeps no reference.
class MeshBatch : public DisplayObject {
public:
    MeshBatch();

    // With the object's own matrix, or with another one.
    void addMesh(Quad& quadOrImage);
    void addMesh(Quad& quadOrImage, const Matrix& matrix, double alpha = 1);
    void addMesh(const MeshBatch& batch, const Matrix& matrix = {}, double alpha = 1);
    void clear();
    int numQuads() const;

    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

protected:
    ~MeshBatch() override;

private:
    class Collector;
    // Neighbours of one texture and smoothing.
    struct Part;

    void add(Ref<const Texture> texture, Smoothing smoothing, std::span<const Corner> corners,
             const Matrix& matrix, double alpha);

    std::vector<Part> parts;
};

}

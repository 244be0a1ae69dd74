#pragma once

#include "platform/display/Image.h"

namespace quenbrook {

// Many pictures drawn as one object without children. It copies what is added and keeps no reference.
class MeshBatch : public DisplayObject {
public:
    // With the object's own matrix, or with another one.
    void addMesh(const Quad& quadOrImage);
    void addMesh(const Quad& quadOrImage, const Matrix& matrix, double alpha = 1);
    void addMesh(const MeshBatch& batch, const Matrix& matrix = {}, double alpha = 1);
    void clear();
    int numQuads() const;

    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

private:
    struct Part {
        Ref<Texture> texture;
        Smoothing smoothing;
        Point corners[4];
        Point coordinates[4];
        int color;
        double alpha;
    };
    std::vector<Part> parts;
};

}

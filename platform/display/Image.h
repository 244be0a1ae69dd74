#pragma once

#include "platform/display/Quad.h"
#include "platform/display/Texture.h"

#include <memory>

namespace quenbrook {

enum class Smoothing { None, Bilinear };

// A picture: whole, cropped by texture coordinates, stretched in its middle, or repeated.
class Image : public Quad {
public:
    explicit Image(Ref<Texture> texture);

    Texture* texture() const { return picture.get(); }
    // Keeps its size; only the first picture of an empty image brings its own.
    void setTexture(Ref<Texture> texture);
    // Takes the present picture's size.
    void readjustSize();

    Smoothing smoothing() const { return smooth; }
    void setSmoothing(Smoothing smoothing);

    // Texture coordinates of a corner (0 top left, 1 top right, 2 bottom left, 3 bottom right), where
    // 0 to 1 is the texture, also when that is a region.
    Point texCoords(int corner) const;
    void setTexCoords(int corner, Point coordinates);

    // The middle that stretches; the corners keep their size whatever the image's own scale is.
    std::optional<Rectangle> scale9Grid() const;
    void setScale9Grid(std::optional<Rectangle> grid);
    // (0, 0, 0, 0): the texture repeats at its own size from the top left, the last one cut.
    std::optional<Rectangle> tileGrid() const;
    void setTileGrid(std::optional<Rectangle> grid);

    void render(Painter& painter) override;

protected:
    ~Image() override;

private:
    // How it is laid out unless it is simply whole.
    struct Layout;

    Layout& ownLayout();
    void layOut();

    Ref<Texture> picture;
    std::unique_ptr<Layout> layout;
    Smoothing smooth = Smoothing::Bilinear;
};

}

/*
 * Draws a texture as one plain rectangle until texture coordinates or a grid are set. From then on
 * a Layout holds ready-made corners, which render() lets layOut() renew when the size in the
 * parent's space or the colour has changed. Other changes, such as a new texture or grid, must
 * empty the pieces themselves, since layOut() doesn't compare them.
 */
#include "platform/display/Image.h"

#include "platform/display/Painter.h"

namespace quenbrook {

namespace {

// A stretch of one axis, with the texture's share that it shows.
struct Strip {
    double from;
    double to;
    double textureFrom;
    double textureTo;
};

// Both outer parts keep their size; together they shrink when they don't fit.
std::vector<Strip> stretchMiddle(double length, double textureLength, double middleFrom, double middleLength)
{
    double first = middleFrom, last = textureLength - middleFrom - middleLength;
    double firstShare = first / textureLength, lastShare = 1 - last / textureLength;
    // The texture shares were taken before, so shrunken parts still show their whole corners. With
    // outer parts of 10 and 30 on a length of 20, both is 40 and they become 5 and 15. The middle
    // then runs from 5 to 5 and is skipped in layOut().
    if (double both = first + last; both > length) {
        first *= length / both;
        last *= length / both;
    }
    return {{0, first, 0, firstShare},
            {first, length - last, firstShare, lastShare},
            {length - last, length, lastShare, 1}};
}

std::vector<Strip> repeat(double length, double tileLength)
{
    std::vector<Strip> strips;
    // Rounding must not leave a last tile that nobody sees.
    constexpr double TOLERANCE = 1e-6;
    // A length of 25 with tiles of 10 gives 0 to 10, 10 to 20 and 20 to 25, the last one showing
    // the texture from 0 to 0.5. A tile length of zero gives no strips; without that test the loop
    // would not end.
    for (double at = 0; at < length - TOLERANCE && tileLength > 0; at += tileLength) {
        double end = std::min(length, at + tileLength);
        strips.push_back({at, end, 0, (end - at) / tileLength});
    }
    return strips;
}

}

struct Image::Layout {
    Point corners[4] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    std::optional<Rectangle> middle;
    std::optional<Rectangle> tile;

    // What is drawn, as long as these stay.
    std::vector<Corner> pieces;
    Point size;
    int color = 0;
};

Image::Image(Ref<Texture> texture)
    : Quad(texture ? texture->width() : 0, texture ? texture->height() : 0), picture(std::move(texture))
{
}

Image::~Image() = default;

void Image::setTexture(Ref<Texture> texture)
{
    if (texture == picture)
        return;
    bool isFirst = !picture;
    picture = std::move(texture);
    if (isFirst)
        readjustSize();
    // The strips depend on the texture's width and height, which layOut() doesn't compare.
    if (layout)
        layout->pieces.clear();
    markChanged();
}

void Image::readjustSize()
{
    if (picture)
        setNaturalSize(picture->width(), picture->height());
}

void Image::setSmoothing(Smoothing smoothing)
{
    smooth = smoothing;
    markChanged();
}

Point Image::texCoords(int corner) const
{
    // Without a layout the corner number itself gives the place: 1 is (1, 0) and 2 is (0, 1).
    return layout ? layout->corners[corner] : Point(corner % 2, corner / 2);
}

void Image::setTexCoords(int corner, Point coordinates)
{
    if (coordinates != texCoords(corner))
        ownLayout().corners[corner] = coordinates;
}

std::optional<Rectangle> Image::scale9Grid() const
{
    return layout ? layout->middle : std::nullopt;
}

void Image::setScale9Grid(std::optional<Rectangle> grid)
{
    if (grid != scale9Grid())
        ownLayout().middle = grid;
}

std::optional<Rectangle> Image::tileGrid() const
{
    return layout ? layout->tile : std::nullopt;
}

void Image::setTileGrid(std::optional<Rectangle> grid)
{
    if (grid != tileGrid())
        ownLayout().tile = grid;
}

// Makes the layout at the first need and empties its pieces, because callers change it through the
// returned reference. It is kept when a grid is taken away again; the image is then drawn from its
// four corners.
Image::Layout& Image::ownLayout()
{
    if (!layout)
        layout = std::make_unique<Layout>();
    layout->pieces.clear();
    markChanged();
    return *layout;
}

void Image::render(Painter& painter)
{
    if (!picture)
        return;
    if (layout) {
        layOut();
        return painter.quads(picture.get(), smooth, layout->pieces);
    }
    painter.rectangle(picture.get(), smooth, naturalWidth(), naturalHeight(), color());
}

void Image::layOut()
{
    const Matrix& place = transformationMatrix();
    // The lengths of the matrix's axes are the scales, whatever the rotation: a = 3 and b = 4 give
    // 5.
    Point scales{std::hypot(place.a, place.b), std::hypot(place.c, place.d)};
    // In the parent's space, where the corners keep their size.
    Point size{naturalWidth() * scales.x, naturalHeight() * scales.y};
    std::vector<Corner>& pieces = layout->pieces;
    if (!pieces.empty() && size == layout->size && color() == layout->color)
        return;
    pieces.clear();
    layout->size = size;
    layout->color = color();
    if (size.x <= 0 || size.y <= 0)
        return;

    // Places come in the parent's units and are divided by the scale that the matrix will apply
    // again. At scale 2 an outer part of 10 is stored as 5 and drawn as 10. A scale of zero has
    // already left with the empty size above.
    auto add = [&](double x, double y, double u, double v) {
        pieces.push_back({static_cast<float>(x / scales.x), static_cast<float>(y / scales.y),
                          static_cast<float>(u), static_cast<float>(v), static_cast<uint32_t>(color())});
    };
    std::vector<Strip> columns, rows;
    // The middle goes before the tile, and with either of them the corners' own texture
    // coordinates are not used. Of the tile only its presence counts, not its numbers.
    if (layout->middle) {
        columns = stretchMiddle(size.x, picture->width(), layout->middle->x, layout->middle->width);
        rows = stretchMiddle(size.y, picture->height(), layout->middle->y, layout->middle->height);
    } else if (layout->tile) {
        columns = repeat(size.x, picture->width());
        rows = repeat(size.y, picture->height());
    } else {
        for (int i = 0; i < 4; ++i)
            add(i % 2 * size.x, i / 2 * size.y, layout->corners[i].x, layout->corners[i].y);
    }
    for (const Strip& row : rows) {
        for (const Strip& column : columns) {
            if (column.to <= column.from || row.to <= row.from)
                continue;
            add(column.from, row.from, column.textureFrom, row.textureFrom);
            add(column.to, row.from, column.textureTo, row.textureFrom);
            add(column.from, row.to, column.textureFrom, row.textureTo);
            add(column.to, row.to, column.textureTo, row.textureTo);
        }
    }
}

}

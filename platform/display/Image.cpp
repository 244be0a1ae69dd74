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
void stretchMiddle(std::vector<Strip>& strips, double length, double textureLength, double middleFrom,
                   double middleLength)
{
    double first = middleFrom, last = textureLength - middleFrom - middleLength;
    double firstShare = first / textureLength, lastShare = 1 - last / textureLength;
    if (double both = first + last; both > length) {
        first *= length / both;
        last *= length / both;
    }
    strips = {{0, first, 0, firstShare},
              {first, length - last, firstShare, lastShare},
              {length - last, length, lastShare, 1}};
}

void repeat(std::vector<Strip>& strips, double length, double tileLength)
{
    strips.clear();
    // Rounding must not leave a last tile that nobody sees.
    constexpr double TOLERANCE = 1e-6;
    for (double at = 0; at < length - TOLERANCE && tileLength > 0; at += tileLength) {
        double end = std::min(length, at + tileLength);
        strips.push_back({at, end, 0, (end - at) / tileLength});
    }
}

}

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
    dropPieces();
    if (isFirst)
        readjustSize();
}

void Image::readjustSize()
{
    if (picture)
        setNaturalSize(picture->width(), picture->height());
    dropPieces();
}

void Image::setSmoothing(Smoothing smoothing)
{
    smooth = smoothing;
    markChanged();
}

void Image::setTexCoords(int corner, Point coordinates)
{
    corners[corner] = coordinates;
    markChanged();
}

void Image::setScale9Grid(std::optional<Rectangle> grid)
{
    middle = grid;
    dropPieces();
}

void Image::setTileGrid(std::optional<Rectangle> grid)
{
    tile = grid;
    dropPieces();
}

void Image::dropPieces()
{
    pieces.clear();
    markChanged();
}

void Image::render(Painter& painter)
{
    if (!picture)
        return;
    if (middle || tile) {
        layOutPieces();
        return painter.quads(picture.get(), smooth, pieces);
    }
    Corner shown[4];
    for (int i = 0; i < 4; ++i)
        shown[i] = {static_cast<float>(i % 2 ? naturalWidth() : 0),
                    static_cast<float>(i / 2 ? naturalHeight() : 0), static_cast<float>(corners[i].x),
                    static_cast<float>(corners[i].y), static_cast<uint32_t>(color())};
    painter.quads(picture.get(), smooth, shown);
}

void Image::layOutPieces()
{
    const Matrix& place = transformationMatrix();
    Point scales{std::hypot(place.a, place.b), std::hypot(place.c, place.d)};
    // In the parent's space, where the corners keep their size.
    Point size{naturalWidth() * scales.x, naturalHeight() * scales.y};
    if (!pieces.empty() && size == piecesSize && pieces[0].color == static_cast<uint32_t>(color()))
        return;
    pieces.clear();
    piecesSize = size;
    if (size.x <= 0 || size.y <= 0)
        return;

    std::vector<Strip> columns, rows;
    if (middle) {
        stretchMiddle(columns, size.x, picture->width(), middle->x, middle->width);
        stretchMiddle(rows, size.y, picture->height(), middle->y, middle->height);
    } else {
        repeat(columns, size.x, picture->width());
        repeat(rows, size.y, picture->height());
    }

    for (const Strip& row : rows) {
        for (const Strip& column : columns) {
            if (column.to <= column.from || row.to <= row.from)
                continue;
            auto add = [&](double x, double y, double u, double v) {
                pieces.push_back({static_cast<float>(x / scales.x), static_cast<float>(y / scales.y),
                                  static_cast<float>(u), static_cast<float>(v),
                                  static_cast<uint32_t>(color())});
            };
            add(column.from, row.from, column.textureFrom, row.textureFrom);
            add(column.to, row.from, column.textureTo, row.textureFrom);
            add(column.from, row.to, column.textureFrom, row.textureTo);
            add(column.to, row.to, column.textureTo, row.textureTo);
        }
    }
}

}

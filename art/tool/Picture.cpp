/*
 * Draws SVG markup into RGBA pixels with librsvg and cairo, and writes such pictures as PNG or
 * JPEG. The markup is wrapped in a page whose viewBox is the wanted rectangle, then parsed and
 * rendered at a density in pixels a unit; trimmed pictures are first measured and in the end cut
 * to what shows. Results are remembered for the life of the process in one map behind a mutex,
 * while the drawing itself runs outside the lock. Markup that can't be drawn, pictures that are
 * too large and files that can't be opened raise a Fault.
 */
#include "art/tool/Picture.h"

#include "art/tool/Drawing.h"
#include "art/tool/Fault.h"

#include <librsvg/rsvg.h>

#include <jpeglib.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <tuple>

namespace quenbrook::art {

namespace {

constexpr double INCHES_PER_METRE = 39.3701;
// One unit of a drawing counts as a point, so density 1 is written into the files as 72 pixels an
// inch.
constexpr int POINTS_PER_INCH = 72;
// In pixels, for either side.
constexpr double LARGEST = 4096;

// GObjects are counted references, which delete must not touch.
struct Unref {
    void operator()(void* object) const { g_object_unref(object); }
};
using Handle = std::unique_ptr<RsvgHandle, Unref>;

// The viewBox puts the corner of the area at pixel 0, 0. The definitions come along so that the
// markup can refer to them, and drawTrimmedAnew measures the group by its id "drawn".
std::string pageOf(const Drawing& drawing, const std::string& markup, const Rectangle& area)
{
    char head[256];
    std::snprintf(head, sizeof head,
                  "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" "
                  "viewBox=\"%.6f %.6f %.6f %.6f\">",
                  area.x, area.y, area.width, area.height);
    return std::string(head) + "<defs>" + drawing.definitions() + "</defs><g id=\"drawn\">" + markup +
           "</g></svg>";
}

Handle read(const std::string& page)
{
    GError* error = nullptr;
    // The stream neither copies nor owns the text, so the page has to outlive the reading, which
    // is finished when the handle is returned.
    GInputStream* stream = g_memory_input_stream_new_from_data(page.data(), gssize(page.size()), nullptr);
    // The flag lifts the size limits of the XML parser, which large embedded data can exceed.
    RsvgHandle* handle =
        rsvg_handle_new_from_stream_sync(stream, nullptr, RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error);
    g_object_unref(stream);
    if (!handle) {
        const std::string message = error ? error->message : "unknown";
        g_clear_error(&error);
        throw Fault("it can't be drawn: " + message);
    }
    return Handle(handle);
}

Picture render(RsvgHandle* handle, const Rectangle& area, double density)
{
    // Rounded, but never below one pixel: 10.4 units at density 2 are 20.8, so 21 pixels.
    const int width = std::max(1, int(std::lround(area.width * density)));
    const int height = std::max(1, int(std::lround(area.height * density)));
    if (width > LARGEST || height > LARGEST)
        throw Fault("a picture of " + std::to_string(width) + " x " + std::to_string(height) +
                    " pixels is too large");
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* context = cairo_create(surface);
    RsvgRectangle viewport = {0, 0, double(width), double(height)};
    GError* error = nullptr;
    // A failure is only noted here and thrown further down, after the surface has been released.
    const bool drawn = rsvg_handle_render_document(handle, context, &viewport, &error);
    cairo_destroy(context);
    cairo_surface_flush(surface);
    Picture picture;
    picture.width = width;
    picture.height = height;
    picture.corner = {area.x, area.y};
    picture.rgba.resize(size_t(width) * size_t(height) * 4);
    const uint8_t* from = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < height; ++y) {
        // Cairo may pad its rows, so they are found by the stride and not by the width.
        const uint32_t* source = reinterpret_cast<const uint32_t*>(from + size_t(y) * size_t(stride));
        uint8_t* out = picture.row(y);
        for (int x = 0; x < width; ++x, out += 4) {
            // Each pixel is a 32-bit number with alpha in the top byte, then red, green and blue,
            // the colours already multiplied by alpha.
            const uint32_t pixel = source[x], alpha = pixel >> 24;
            // The resized buffer is zero already, and the division below needs an alpha above 0.
            if (alpha == 0)
                continue;
            // Divides the alpha out again, rounding to the nearest: a stored 64 at alpha 128 gives
            // (64 * 255 + 64) / 128 = 128. The shifts 16, 8 and 0 fetch red, green and blue.
            for (int channel = 0; channel < 3; ++channel)
                out[channel] =
                    uint8_t(std::min(255u, ((pixel >> (16 - 8 * channel) & 255) * 255 + alpha / 2) / alpha));
            out[3] = uint8_t(alpha);
        }
    }
    cairo_surface_destroy(surface);
    if (!drawn) {
        const std::string message = error ? error->message : "unknown";
        g_clear_error(&error);
        throw Fault("it can't be drawn: " + message);
    }
    return picture;
}

// The fourth byte of a pixel is its alpha; even the faintest counts as showing.
bool rowShows(const Picture& picture, int y)
{
    const uint8_t* row = picture.row(y);
    for (int x = 0; x < picture.width; ++x)
        if (row[x * 4 + 3])
            return true;
    return false;
}

bool columnShows(const Picture& picture, int x)
{
    for (int y = 0; y < picture.height; ++y)
        if (picture.row(y)[x * 4 + 3])
            return true;
    return false;
}

// Whole units, so that a picture isn't shifted by a part of a pixel.
Picture cut(const Picture& whole, double density)
{
    // Right and bottom are exclusive, one past the last pixel kept.
    int left = 0, top = 0, right = whole.width, bottom = whole.height;
    while (top < bottom && !rowShows(whole, top))
        ++top;
    // Nothing shows: the answer is a single clear pixel, as a picture of no size couldn't be
    // written.
    if (top == bottom) {
        Picture nothing;
        nothing.width = nothing.height = 1;
        nothing.rgba.assign(4, 0);
        return nothing;
    }
    // Some pixel is known to show from here on, so these loops end without a bound of their own.
    while (!rowShows(whole, bottom - 1))
        --bottom;
    while (!columnShows(whole, left))
        ++left;
    while (!columnShows(whole, right - 1))
        --right;
    // The pixels of one unit. At density 2, a left of 5 goes down to 4 and a right of 9 up to 10,
    // but not beyond the whole picture.
    const int unit = std::max(1, int(std::lround(density)));
    left -= left % unit;
    top -= top % unit;
    right = std::min(whole.width, (right + unit - 1) / unit * unit);
    bottom = std::min(whole.height, (bottom + unit - 1) / unit * unit);

    Picture part;
    part.width = right - left;
    part.height = bottom - top;
    // Pixels cut off are turned back into units: a corner at -3 with 4 pixels cut at density 2
    // moves to -1.
    part.corner = {whole.corner.x + left / density, whole.corner.y + top / density};
    part.rgba.resize(size_t(part.width) * size_t(part.height) * 4);
    for (int y = 0; y < part.height; ++y)
        std::copy_n(whole.row(top + y) + left * 4, size_t(part.width) * 4, part.row(y));
    return part;
}

bool borderShows(const Picture& picture)
{
    return rowShows(picture, 0) || rowShows(picture, picture.height - 1) || columnShows(picture, 0) ||
           columnShows(picture, picture.width - 1);
}

// Rounds outwards to whole units, on which the rounding in cut relies. Ink from 2.3 to 10.2 with
// margin 3 gives -1 to 14, so a width of 15.
Rectangle aroundWhole(const Rectangle& ink, double margin)
{
    const double left = std::floor(ink.x - margin), top = std::floor(ink.y - margin);
    return {left, top, std::ceil(ink.right() + margin) - left, std::ceil(ink.bottom() + margin) - top};
}

Picture drawTrimmedAnew(const Drawing& drawing, const std::string& markup, double density)
{
    // Page and viewport have the same size, so the measured ink comes out in the drawing's own
    // units.
    const Rectangle unit{0, 0, 1000, 1000};
    Handle measured = read(pageOf(drawing, markup, unit));
    RsvgRectangle viewport = {0, 0, 1000, 1000}, ink{}, logical{};
    // Failed measuring and an empty extent both end as one clear pixel.
    if (!rsvg_handle_get_geometry_for_layer(measured.get(), "#drawn", &viewport, &ink, &logical, nullptr) ||
        ink.width <= 0 || ink.height <= 0)
        return cut(Picture{1, 1, std::vector<uint8_t>(4, 0), {}, false}, density);
    const Rectangle shapes{ink.x, ink.y, ink.width, ink.height};
    // Soft edges reach beyond the shapes: more room until nothing touches the border.
    for (double margin = 3;; margin *= 4) {
        const Rectangle area = aroundWhole(shapes, margin);
        Picture whole = render(read(pageOf(drawing, markup, area)).get(), area, density);
        // The margins are 3, 12, 48 and 192. The last is accepted even if something still touches
        // the border, so the loop ends for shapes that go on and on.
        if (!borderShows(whole) || margin > 100)
            return cut(whole, density);
    }
}

// The key of a remembered picture. Trimmed ones leave the area empty, since theirs is found only
// by drawing.
struct Request {
    std::string what;
    Rectangle area;
    double density;

    bool operator<(const Request& other) const
    {
        // Everything that changes the pixels has to be compared here; requests that differ only in
        // something left out would share one picture.
        auto parts = [](const Request& request) {
            const Rectangle& area = request.area;
            return std::tie(request.what, request.density, area.x, area.y, area.width, area.height);
        };
        return parts(*this) < parts(other);
    }
};

// Two threads may draw the same request at once; emplace then keeps the first result and both
// return it. Callers get a copy, so they can change it freely. If drawing throws, nothing is
// remembered and the next call tries again.
Picture remembered(const Request& request, const std::function<Picture()>& draw)
{
    static std::mutex guard;
    static std::map<Request, Picture> drawn;
    {
        std::lock_guard lock(guard);
        if (auto found = drawn.find(request); found != drawn.end())
            return found->second;
    }
    Picture picture = draw();
    std::lock_guard lock(guard);
    return drawn.emplace(request, std::move(picture)).first->second;
}

using File = std::unique_ptr<FILE, int (*)(FILE*)>;

// The pointer closes the file when the writer returns or throws.
File create(const std::string& name)
{
    File file(std::fopen(name.c_str(), "wb"), std::fclose);
    if (!file)
        throw Fault(name + " can't be written");
    return file;
}

}

Picture drawExactly(const Drawing& drawing, const std::string& markup, const Rectangle& area, double density)
{
    return remembered({drawing.file().string() + markup, area, density}, [&] {
        Picture picture = render(read(pageOf(drawing, markup, area)).get(), area, density);
        // Set before the picture is remembered, so that later calls get it as well.
        picture.touchesEdge = true;
        return picture;
    });
}

// Goes through drawExactly, so empty borders stay and the result counts as touching its edge.
Picture drawWhole(const Drawing& drawing, double density)
{
    const std::vector<pugi::xml_node> shapes(drawing.root().begin(), drawing.root().end());
    return drawExactly(drawing, markupOf(drawing, shapes, inherited({}, drawing.root()), false),
                       drawing.view(), density);
}

Picture drawTrimmed(const Drawing& drawing, const std::string& markup, double density)
{
    return remembered({drawing.file().string() + markup, {}, density},
                      [&] { return drawTrimmedAnew(drawing, markup, density); });
}

void writePng(const Picture& picture, const std::string& name, double density)
{
    File file = create(name);
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_init_io(png, file.get());
    png_set_IHDR(png, info, png_uint_32(picture.width), png_uint_32(picture.height), 8, PNG_COLOR_TYPE_RGBA,
                 PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    // PNG wants pixels a metre: density 2 gives 2 * 72 * 39.3701, rounded to 5669.
    const auto perMetre = png_uint_32(std::lround(density * POINTS_PER_INCH * INCHES_PER_METRE));
    png_set_pHYs(png, info, perMetre, perMetre, PNG_RESOLUTION_METER);
    // A low level and just two row filters save time at the cost of somewhat larger files.
    png_set_compression_level(png, 3);
    png_set_filter(png, 0, PNG_FILTER_SUB | PNG_FILTER_UP);
    png_write_info(png, info);
    for (int y = 0; y < picture.height; ++y)
        png_write_row(png, picture.row(y));
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
}

void writeJpeg(const Picture& picture, const std::string& name, double density)
{
    File file = create(name);
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors{};
    // The error handler has to be in place before jpeg_create_compress, which may already report
    // through it.
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file.get());
    jpeg.image_width = JDIMENSION(picture.width);
    jpeg.image_height = JDIMENSION(picture.height);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    // Takes its defaults from the colour space set above and resets the quality, so it stands
    // between the two.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 92, TRUE);
    // 1 means dots an inch; density 2 is written as 144.
    jpeg.density_unit = 1;
    jpeg.X_density = jpeg.Y_density = UINT16(std::lround(density * POINTS_PER_INCH));
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<uint8_t> line(size_t(picture.width) * 3);
    for (int y = 0; y < picture.height; ++y) {
        const uint8_t* from = picture.row(y);
        // JPEG has no alpha, so the colours are laid on black: 200 at alpha 128 becomes 200 * 128
        // / 255 = 100.
        for (size_t x = 0; x < size_t(picture.width); ++x)
            for (size_t channel = 0; channel < 3; ++channel)
                line[x * 3 + channel] = uint8_t(from[x * 4 + channel] * from[x * 4 + 3] / 255);
        JSAMPROW row = line.data();
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
}

}

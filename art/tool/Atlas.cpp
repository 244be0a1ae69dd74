/*
 * Collects pictures, lays them out without overlap and copies them onto sheets. Adding comes
 * first: equal pictures become one entry, found by a digest and then compared. Packing hands the
 * numbers of the entries, tallest first, to one arrangement after another, and what a sheet can't
 * take is left for the next. An arrangement writes its places into the shared entries and drawing
 * reads them there, so a sheet has to be drawn from the last arrangement tried for it.
 */
#include "art/tool/Atlas.h"

#include "art/tool/Fault.h"

#include <algorithm>
#include <numeric>

namespace quenbrook::art {

namespace {

constexpr int BORDER = 1;

// Equal digests only narrow the search; entryOf still compares the pictures themselves.
uint64_t digest(const Picture& picture)
{
    uint64_t hash = 1469598103934665603u + uint64_t(picture.width) * 31 + uint64_t(picture.height);
    for (uint8_t byte : picture.rgba)
        hash = (hash ^ byte) * 1099511628211u;
    return hash;
}

// The height that is taken at each stretch of the sheet's width.
class Skyline {
public:
    explicit Skyline(int width) : width(width), steps{{0, 0, width}} {}

    // The lowest place for a box, or none.
    std::optional<std::pair<int, int>> put(int boxWidth, int boxHeight, int limit)
    {
        int bestX = -1, bestY = limit;
        // Only the left ends of steps are tried. The strict comparison keeps the leftmost of
        // equally low places.
        for (const Step& step : steps) {
            if (step.x + boxWidth > width)
                break;
            const int y = heightOver(step.x, boxWidth);
            if (y + boxHeight <= limit && y < bestY) {
                bestX = step.x;
                bestY = y;
            }
        }
        if (bestX < 0)
            return std::nullopt;
        raise(bestX, boxWidth, bestY + boxHeight);
        return std::pair(bestX, bestY);
    }

private:
    // Steps are sorted by x and cover the whole width without gap or overlap. The early break in
    // put relies on that order.
    struct Step {
        int x;
        int y;
        int width;
    };

    int heightOver(int x, int boxWidth) const
    {
        int height = 0;
        for (const Step& step : steps)
            if (step.x < x + boxWidth && step.x + step.width > x)
                height = std::max(height, step.y);
        return height;
    }

    // Cuts the box's stretch out of the old steps and puts a single step there. At a width of 64,
    // a first box 10 wide and 20 high turns {0, 0, 64} into {0, 20, 10} and {10, 0, 54}. Room left
    // beneath a box is given up.
    void raise(int x, int boxWidth, int y)
    {
        std::vector<Step> next;
        for (const Step& step : steps) {
            const int right = step.x + step.width;
            if (step.x < x)
                next.push_back({step.x, step.y, std::min(right, x) - step.x});
            if (right > x + boxWidth)
                next.push_back(
                    {std::max(step.x, x + boxWidth), step.y, right - std::max(step.x, x + boxWidth)});
        }
        next.push_back({x, y, boxWidth});
        std::sort(next.begin(), next.end(), [](const Step& a, const Step& b) { return a.x < b.x; });
        steps = std::move(next);
    }

    int width;
    std::vector<Step> steps;
};

}

size_t Atlas::entryOf(Picture picture)
{
    std::vector<size_t>& alike = byContent[digest(picture)];
    for (size_t index : alike) {
        const Picture& present = entries[index].picture;
        // Height needs no test of its own: for pictures with pixels, the same width and the same
        // bytes fix it.
        if (present.width == picture.width && present.touchesEdge == picture.touchesEdge &&
            present.rgba == picture.rgba)
            return index;
    }
    alike.push_back(entries.size());
    entries.push_back({std::move(picture), {}});
    return entries.size() - 1;
}

std::string Atlas::add(const std::string& name, Picture picture)
{
    Entry& entry = entries[entryOf(std::move(picture))];
    // An equal picture that came earlier keeps its name, so callers must go on with the returned
    // one.
    if (entry.names.empty())
        entry.names.push_back(name);
    return entry.names.front();
}

void Atlas::addNamed(const std::string& name, Picture picture)
{
    entries[entryOf(std::move(picture))].names.push_back(name);
}

void Atlas::pack(const std::string& name)
{
    Numbers left(entries.size());
    std::iota(left.begin(), left.end(), size_t(0));
    // Ties keep the order in which pictures were added, so the same input gives the same sheets.
    std::stable_sort(left.begin(), left.end(), [&](size_t a, size_t b) {
        return entries[a].picture.height > entries[b].picture.height;
    });
    // Runs once even without entries, so that a sheet exists afterwards. A round that places
    // nothing would repeat for ever, hence the fault.
    do {
        Arrangement arrangement = fillSheet(left);
        if (arrangement.placed.empty() && !left.empty())
            throw Fault(name + ": a picture is larger than a sheet");
        draw(arrangement);
        left = std::move(arrangement.left);
    } while (!left.empty());
}

int Atlas::percentFull(const Sheet& sheet) const
{
    // A sheet of 2048 by 1024 where 4096 is the largest gives 12, as the fraction is cut off.
    return int(100L * sheet.picture.width * sheet.picture.height / (long(largest) * largest));
}

// The smallest sheet that takes them all, or a full one.
Atlas::Arrangement Atlas::fillSheet(const Numbers& order)
{
    long area = 0;
    int widest = 1;
    for (size_t index : order) {
        const Picture& picture = entries[index].picture;
        area += long(picture.width + 3) * (picture.height + 3);
        widest = std::max(widest, picture.width + 2 * BORDER);
    }
    // Each size is tried as a square and then twice as wide. A single picture of 100 by 30 needs
    // 102 with its border, so 64 is skipped and 128 taken; the sheet's height is then only the 32
    // rows in use.
    for (int width = std::min(64, largest); width < largest; width *= 2) {
        if (width < widest || long(width) * width < area)
            continue;
        for (int wide : {width, width * 2})
            if (Arrangement arrangement = arrange(order, wide, width); arrangement.left.empty())
                return arrangement;
    }
    return arrange(order, largest, largest);
}

Atlas::Arrangement Atlas::arrange(const Numbers& order, int width, int limit)
{
    Skyline skyline(width);
    Arrangement arrangement{width};
    for (size_t index : order) {
        Entry& entry = entries[index];
        const int high = entry.picture.height + 2 * BORDER;
        auto found = skyline.put(entry.picture.width + 2 * BORDER, high, limit);
        if (!found) {
            arrangement.left.push_back(index);
            continue;
        }
        // The place is that of the picture itself, inside its border.
        entry.x = found->first + BORDER;
        entry.y = found->second + BORDER;
        arrangement.height = std::max(arrangement.height, found->second + high);
        arrangement.placed.push_back(index);
    }
    return arrangement;
}

void Atlas::draw(const Arrangement& arrangement)
{
    Sheet& sheet = packed.emplace_back();
    Picture& page = sheet.picture;
    page.width = arrangement.width;
    page.height = arrangement.height;
    page.rgba.assign(size_t(page.width) * size_t(page.height) * 4, 0);
    for (size_t index : arrangement.placed) {
        const Entry& entry = entries[index];
        draw(entry, page);
        for (const std::string& name : entry.names)
            sheet.regions.push_back({name, entry.x, entry.y, entry.picture.width, entry.picture.height});
    }
    std::sort(sheet.regions.begin(), sheet.regions.end(),
              [](const Region& a, const Region& b) { return a.name < b.name; });
}

void Atlas::draw(const Entry& entry, Picture& page)
{
    const Picture& picture = entry.picture;
    // The rows above and below repeat the first and last one, and the pixels at both sides fill
    // the corners too. Those side copies are one pixel wide, so a larger BORDER needs more of
    // them.
    for (int y = -BORDER; y < picture.height + BORDER; ++y) {
        const bool isBeyond = y < 0 || y >= picture.height;
        if (isBeyond && !picture.touchesEdge)
            continue;
        const uint8_t* from = picture.row(std::clamp(y, 0, picture.height - 1));
        uint8_t* to = page.row(entry.y + y) + entry.x * 4;
        std::copy_n(from, size_t(picture.width) * 4, to);
        if (!picture.touchesEdge)
            continue;
        std::copy_n(from, 4, to - 4);
        std::copy_n(from + (picture.width - 1) * 4, 4, to + picture.width * 4);
    }
}

}

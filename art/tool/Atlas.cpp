#include "art/tool/Atlas.h"

#include "art/tool/Fault.h"

#include <algorithm>
#include <numeric>

namespace quenbrook::art {

namespace {

constexpr int LARGEST = 4096;
constexpr int BORDER = 1;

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
    long area = 0;
    int widest = 1;
    for (const Entry& entry : entries) {
        area += long(entry.picture.width + 3) * (entry.picture.height + 3);
        widest = std::max(widest, entry.picture.width + 2 * BORDER);
    }
    for (int width = 64; width <= LARGEST; width *= 2) {
        if (width < widest || long(width) * width < area)
            continue;
        if (place(width, width) || (width < LARGEST && place(width * 2, width))) {
            std::sort(placed.begin(), placed.end(),
                      [](const Region& a, const Region& b) { return a.name < b.name; });
            return;
        }
    }
    throw Fault(name + ": its pictures don't fit on one sheet; lower its number in packs.txt");
}

bool Atlas::place(int width, int limit)
{
    std::vector<size_t> order(entries.size());
    std::iota(order.begin(), order.end(), size_t(0));
    std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
        return entries[a].picture.height > entries[b].picture.height;
    });
    Skyline skyline(width);
    int bottom = 1;
    for (size_t index : order) {
        Entry& entry = entries[index];
        const int high = entry.picture.height + 2 * BORDER;
        auto found = skyline.put(entry.picture.width + 2 * BORDER, high, limit);
        if (!found)
            return false;
        entry.x = found->first + BORDER;
        entry.y = found->second + BORDER;
        bottom = std::max(bottom, found->second + high);
    }
    page.width = width;
    page.height = bottom;
    page.rgba.assign(size_t(width) * size_t(bottom) * 4, 0);
    for (const Entry& entry : entries) {
        draw(entry);
        for (const std::string& name : entry.names)
            placed.push_back({name, entry.x, entry.y, entry.picture.width, entry.picture.height});
    }
    return true;
}

void Atlas::draw(const Entry& entry)
{
    const Picture& picture = entry.picture;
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

/*
 * Lends texture sheets of an exact pixel size, first from those that the frame before took, and
 * makes new ones when none fits.
 */
#include "platform/display/SpareSheets.h"

#include <algorithm>

namespace quenbrook {

Ref<TextureSheet> SpareSheets::take(int width, int height)
{
    auto fits = [&](const Ref<TextureSheet>& sheet) {
        return sheet->pixelWidth() == width && sheet->pixelHeight() == height;
    };
    auto found = std::find_if(spare.begin(), spare.end(), fits);
    if (found == spare.end()) {
        Point size(width, height);
        taken.push_back(make<TextureSheet>(width, height, size));
    } else {
        taken.push_back(std::move(*found));
        spare.erase(found);
    }
    return taken.back();
}

void SpareSheets::keep(const TextureSheet& sheet)
{
    // Once out of `taken`, the sheet can't become a spare at the frame's end and be lent again.
    std::erase_if(taken, [&](const Ref<TextureSheet>& other) { return other.get() == &sheet; });
}

void SpareSheets::endFrame()
{
    spare = std::move(taken);
    taken.clear();
}

}

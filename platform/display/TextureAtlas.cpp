/*
 * Keeps textures by name, each a part cut from the first sheet or a further one; a name given
 * again replaces its earlier texture, and an unknown name yields null.
 */
#include "platform/display/TextureAtlas.h"

#include "platform/display/AtlasDescription.h"

namespace quenbrook {

TextureAtlas::TextureAtlas(Ref<Texture> sheet, const AtlasDescription& description) : sheet(std::move(sheet))
{
    addSheet(this->sheet, description);
}

void TextureAtlas::addSheet(const Ref<Texture>& further, const AtlasDescription& description)
{
    for (const AtlasDescription::Region& region : description.regions)
        regions[region.name] = further->part(region.place, region.frame ? &*region.frame : nullptr);
}

Ref<Texture> TextureAtlas::getTexture(std::string_view name) const
{
    auto found = regions.find(name);
    return found == regions.end() ? nullptr : found->second;
}

// Cuts from the sheet given at construction, even after `addSheet` has brought others.
void TextureAtlas::addRegion(std::string name, const Rectangle& region, const Rectangle* frame)
{
    regions[std::move(name)] = sheet->part(region, frame);
}

}

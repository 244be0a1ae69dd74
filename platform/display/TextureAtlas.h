#pragma once

#include "platform/display/Texture.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace quenbrook {

struct AtlasDescription;

// A sheet with named regions.
class TextureAtlas : public Counted {
public:
    explicit TextureAtlas(Ref<Texture> sheet) : sheet(std::move(sheet)) {}
    TextureAtlas(Ref<Texture> sheet, const AtlasDescription& description);

    const Ref<Texture>& texture() const { return sheet; }
    Ref<Texture> getTexture(std::string_view name) const;
    // Regions of a further sheet.
    void addSheet(const Ref<Texture>& further, const AtlasDescription& description);
    // `frame` is the untrimmed picture relative to the region, if trimmed.
    void addRegion(std::string name, const Rectangle& region, const Rectangle* frame = nullptr);

private:
    Ref<Texture> sheet;
    std::map<std::string, Ref<Texture>, std::less<>> regions;
};

}

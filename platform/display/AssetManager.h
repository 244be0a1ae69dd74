#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/base/Value.h"
#include "platform/display/Texture.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace quenbrook {

class Sound;
class TextureAtlas;
class XmlNode;

struct TextureOptions {
    // 0.5 keeps half the pixels in each direction; sizes in units stay.
    double dataScale = 1;
    bool generateMipMaps = false;
};

// One bit a pixel: where a sheet is solid enough to be touched.
class HitMask : public Counted {
public:
    HitMask(const Pixels& pixels);
    // In pixels of the whole sheet.
    bool isSolid(int x, int y) const;

private:
    int width;
    int height;
    std::vector<bool> solid;
};

struct HitRegion {
    Ref<HitMask> mask;
    // In pixels of the sheet, with the number of pixels a unit has.
    Rectangle region;
    double scale = 1;
};

// Loaded art by kind and name. One name may exist once a kind; adding a taken name replaces the entry,
// removing drops the name only: whoever shows a texture keeps it.
class AssetManager : public EventDispatcher {
public:
    static constexpr auto TEXTURES_RESTORED = "texturesRestored";

    AssetManager();

    // Looks at textures, then at the regions of all atlases.
    Ref<Texture> getTexture(std::string_view name) const;
    std::vector<Ref<Texture>> getTextures(std::string_view prefix) const;
    Ref<TextureAtlas> getTextureAtlas(std::string_view name) const;
    const XmlNode* getXml(std::string_view name) const;
    Value getObject(std::string_view name) const;
    Value getByteArray(std::string_view name) const;
    Ref<Sound> getSound(std::string_view name) const;
    std::vector<std::string> getByteArrayNames() const;

    void addTexture(std::string name, Ref<Texture> texture);
    void addTextureAtlas(std::string name, Ref<TextureAtlas> atlas);
    void addXml(std::string name, std::string text);
    void addObject(std::string name, Value object);
    void addByteArray(std::string name, Value bytes);
    void addSound(std::string name, Ref<Sound> sound);

    void removeTexture(std::string_view name, bool dispose = true);
    void removeTextureAtlas(std::string_view name, bool dispose = true);
    void removeXml(std::string_view name);
    void removeObject(std::string_view name);
    void removeByteArray(std::string_view name);
    void removeSound(std::string_view name);

    // Files of the installation or of private storage. Without a name the file's own is taken, without
    // folder, extension and query.
    void enqueue(std::string location, std::string name = "", TextureOptions options = {});
    // Progress rises to 1, told exactly once, last, and never inside this call. A broken file is logged
    // and counted.
    void loadQueue(Callback<double> onProgress);
    bool isLoading() const;

    void setGenerateHitMask(bool value);
    bool isGenerateHitMask() const;
    std::optional<HitRegion> getHitMask(const Texture& texture) const;

    void dispose() override;

private:
    struct Stores;
    std::unique_ptr<Stores> stores;
};

// A sheet with named regions.
class TextureAtlas : public Counted {
public:
    explicit TextureAtlas(Ref<Texture> sheet) : sheet(std::move(sheet)) {}

    Ref<Texture> getTexture(std::string_view name) const;
    std::vector<std::string> getNames(std::string_view prefix = {}) const;
    void addRegion(std::string name, const Rectangle& region, const Rectangle* frame = nullptr);
    const Ref<Texture>& texture() const { return sheet; }

private:
    Ref<Texture> sheet;
    std::map<std::string, Ref<Texture>, std::less<>> regions;
};

}

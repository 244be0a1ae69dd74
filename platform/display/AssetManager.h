#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/base/Value.h"
#include "platform/data/Xml.h"
#include "platform/display/HitMask.h"
#include "platform/display/TextureAtlas.h"

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

class AssetBatch;
class Sound;

struct TextureOptions {
    // 0.5 keeps half the pixels in each direction; sizes in units stay.
    double dataScale = 1;
};

struct AssetRequest {
    std::string location;
    std::string name;
    TextureOptions options;
};

// Loaded art by kind and name. One name may exist once a kind; adding a taken name replaces the entry,
// removing drops the name only: whoever shows a texture keeps it.
class AssetManager : public EventDispatcher {
public:
    // After a lost graphics context, once everything shows again.
    static constexpr auto TEXTURES_RESTORED = "texturesRestored";

    AssetManager();

    // Looks at textures, then at the regions of all atlases.
    Ref<Texture> getTexture(std::string_view name) const;
    Ref<TextureAtlas> getTextureAtlas(std::string_view name) const;
    // An element that doesn't exist when there is none of this name.
    XmlElement getXml(std::string_view name) const;
    Value getObject(std::string_view name) const;
    Value getByteArray(std::string_view name) const;
    Ref<Sound> getSound(std::string_view name) const;
    std::vector<std::string> getByteArrayNames() const;

    void addTexture(std::string name, Ref<Texture> texture);
    void addTextureAtlas(std::string name, Ref<TextureAtlas> atlas);
    void addXml(std::string name, XmlElement document);
    void addObject(std::string name, Value object);
    void addByteArray(std::string name, Value bytes);
    void addSound(std::string name, Ref<Sound> sound);

    void removeTexture(std::string_view name);
    void removeTextureAtlas(std::string_view name);
    void removeXml(std::string_view name);
    void removeObject(std::string_view name);
    void removeByteArray(std::string_view name);
    void removeSound(std::string_view name);

    // Files of the installation or of private storage. Without a name the file's own is taken, without
    // folder, extension and query.
    void enqueue(std::string location, std::string name = "", TextureOptions options = {});
    // Loads what was enqueued. Progress rises to 1, told exactly once, last, and never inside this call. A
    // broken file is logged and counted.
    void loadQueue(Callback<double> onProgress);
    bool isLoading() const { return !batches.empty(); }

    // While it is on, each loaded picture keeps a hit mask.
    void setGenerateHitMask(bool value) { makesHitMasks = value; }
    bool isGenerateHitMask() const { return makesHitMasks; }
    // None for pictures loaded without one: these count as solid.
    std::optional<HitRegion> getHitMask(const Texture& texture) const;
    void addHitMask(const Texture& texture, Ref<HitMask> mask);

    void dispose() override;

protected:
    void onMade() override;
    ~AssetManager() override;

private:
    friend class AssetBatch;

    template <typename T>
    using Named = std::map<std::string, T, std::less<>>;

    struct SheetMask {
        Weak<TextureSheet> sheet;
        Ref<HitMask> mask;
    };

    void onBatchOver();

    Named<Ref<Texture>> textures;
    Named<Ref<TextureAtlas>> atlases;
    Named<XmlElement> documents;
    Named<Value> objects;
    Named<Value> byteArrays;
    Named<Ref<Sound>> sounds;

    std::vector<SheetMask> masks;
    bool makesHitMasks = false;

    std::vector<AssetRequest> enqueued;
    // The first one is loading.
    std::deque<Ref<AssetBatch>> batches;
};

}

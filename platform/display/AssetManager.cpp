/*
 * Stores loaded art in one map per kind and runs queued loads one batch at a time. Requests gather
 * in `enqueued` until loadQueue hands them all to a new AssetBatch. The batch at the front of
 * `batches` is the one at work; onBatchOver drops it and starts the next. Hit masks are tied to a
 * texture's sheet rather than to a name, so regions cut from the same sheet share one mask.
 * dispose ends the batches before it empties the maps.
 */
#include "platform/display/AssetManager.h"

#include "platform/display/AssetBatch.h"
#include "platform/display/GraphicsSurface.h"
#include "platform/display/TextureSheet.h"
#include "platform/sound/Sound.h"

namespace quenbrook {

namespace {

// A missing name gives a default-made value, which is null for a Ref. The maps compare with
// std::less<>, so a string_view is looked up without building a string.
template <typename Map>
auto find(const Map& map, std::string_view name) -> typename Map::mapped_type
{
    auto found = map.find(name);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

// Erases through the iterator, as the lookup by string_view gives one; an unknown name changes
// nothing.
template <typename Map>
void remove(Map& map, std::string_view name)
{
    auto found = map.find(name);
    if (found != map.end())
        map.erase(found);
}

} // namespace

AssetManager::AssetManager() = default;

AssetManager::~AssetManager() = default;

void AssetManager::onMade()
{
    if (GraphicsSurface* surface = GraphicsSurface::current())
        surface->addEventListener(GraphicsSurface::TEXTURES_RESTORED,
                                  Callback(this, [this] { dispatchEventWith(TEXTURES_RESTORED); }));
}

Ref<Texture> AssetManager::getTexture(std::string_view name) const
{
    if (Ref<Texture> texture = find(textures, name))
        return texture;
    // The map is sorted, so when two atlases have a region of this name, the atlas whose own name
    // sorts first wins.
    for (const auto& [atlasName, atlas] : atlases)
        if (Ref<Texture> texture = atlas->getTexture(name))
            return texture;
    return nullptr;
}

Ref<TextureAtlas> AssetManager::getTextureAtlas(std::string_view name) const
{
    return find(atlases, name);
}

XmlElement AssetManager::getXml(std::string_view name) const
{
    return find(documents, name);
}

Value AssetManager::getObject(std::string_view name) const
{
    return find(objects, name);
}

Value AssetManager::getByteArray(std::string_view name) const
{
    return find(byteArrays, name);
}

Ref<Sound> AssetManager::getSound(std::string_view name) const
{
    return find(sounds, name);
}

std::vector<std::string> AssetManager::getByteArrayNames() const
{
    std::vector<std::string> names;
    for (const auto& [name, bytes] : byteArrays)
        names.push_back(name);
    return names;
}

void AssetManager::addTexture(std::string name, Ref<Texture> texture)
{
    textures[std::move(name)] = std::move(texture);
}

void AssetManager::addTextureAtlas(std::string name, Ref<TextureAtlas> atlas)
{
    atlases[std::move(name)] = std::move(atlas);
}

void AssetManager::addXml(std::string name, XmlElement document)
{
    documents[std::move(name)] = std::move(document);
}

void AssetManager::addObject(std::string name, Value object)
{
    objects[std::move(name)] = std::move(object);
}

void AssetManager::addByteArray(std::string name, Value bytes)
{
    byteArrays[std::move(name)] = std::move(bytes);
}

void AssetManager::addSound(std::string name, Ref<Sound> sound)
{
    sounds[std::move(name)] = std::move(sound);
}

void AssetManager::removeTexture(std::string_view name)
{
    remove(textures, name);
}

void AssetManager::removeTextureAtlas(std::string_view name)
{
    remove(atlases, name);
}

void AssetManager::removeXml(std::string_view name)
{
    remove(documents, name);
}

void AssetManager::removeObject(std::string_view name)
{
    remove(objects, name);
}

void AssetManager::removeByteArray(std::string_view name)
{
    remove(byteArrays, name);
}

void AssetManager::removeSound(std::string_view name)
{
    remove(sounds, name);
}

void AssetManager::enqueue(std::string location, std::string name, TextureOptions options)
{
    // Must come before the push below, which moves the location away.
    if (name.empty())
        name = assetNameOf(location);
    enqueued.push_back({std::move(location), std::move(name), options});
}

void AssetManager::loadQueue(Callback<double> onProgress)
{
    if (isDisposed())
        return;
    // The exchange leaves `enqueued` empty, so later requests go into a later batch. The batch
    // joins the queue before it starts and thus is at the front while it works. With another one
    // ahead it waits for onBatchOver.
    batches.push_back(make<AssetBatch>(*this, std::exchange(enqueued, {}), std::move(onProgress)));
    if (batches.size() == 1)
        batches.front()->start();
}

// Expects the finished batch at the front, so it must run once for each batch that was started.
void AssetManager::onBatchOver()
{
    batches.pop_front();
    if (!batches.empty())
        batches.front()->start();
}

std::optional<HitRegion> AssetManager::getHitMask(const Texture& texture) const
{
    for (const SheetMask& entry : masks) {
        if (entry.sheet.get() != &texture.sheet())
            continue;
        // The mask covers the untrimmed picture, so its area is the filled one moved by the
        // frame's offset: filled at 100, 50 with a frame at -4, -6 of 40 by 40 gives 96, 44, 40,
        // 40.
        const Rectangle& filled = texture.regionInSheet();
        const Rectangle& frame = texture.untrimmed();
        return HitRegion{
            entry.mask, {filled.x + frame.x, filled.y + frame.y, frame.width, frame.height}, filled};
    }
    return {};
}

void AssetManager::addHitMask(const Texture& texture, Ref<HitMask> mask)
{
    // Entries hold their sheet weakly and don't keep it alive. Those whose sheet is gone are
    // dropped here, which keeps the list from growing with each reload.
    std::erase_if(masks, [](const SheetMask& entry) { return !entry.sheet; });
    masks.push_back({&texture.sheet(), std::move(mask)});
}

void AssetManager::dispose()
{
    // The member is emptied first, so isLoading is already false while the batches are being
    // disposed.
    for (const Ref<AssetBatch>& batch : std::exchange(batches, {}))
        batch->dispose();
    textures.clear();
    atlases.clear();
    documents.clear();
    objects.clear();
    byteArrays.clear();
    sounds.clear();
    masks.clear();
    EventDispatcher::dispose();
}

} // namespace quenbrook

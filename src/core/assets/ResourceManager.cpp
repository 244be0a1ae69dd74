/*
 * Runs batches of files one after another and remembers which urls came in. load() puts a batch in
 * the queue, startNext() starts the one at the front, and onLoaded() records its files and starts
 * the next, so the queue drains by itself. Locking holds back only the start of a batch; one
 * already running goes on.
 */
#include "core/assets/ResourceManager.h"

#include "global/Settings.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "platform/display/AssetFile.h"
#include "platform/display/AssetManager.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "platform/sound/Sound.h"
#include "resources/Resources.h"

#include <algorithm>

namespace quenbrook {

namespace {

// An entry without a name of its own goes by its url, and either is cut down to the file name.
std::string assetName(const ResourceEntry& entry)
{
    return Utils::getFileName(entry.name.empty() ? entry.url : entry.name);
}

// Several files share a name: a sheet may be there without its description.
bool isThere(const ResourceEntry& entry)
{
    AssetManager& assets = Resources::getAssetManager();
    std::string name = assetName(entry);
    switch (assetKindOf(entry.url)) {
    case AssetKind::Picture:
        return bool(assets.getTexture(name));
    case AssetKind::Sound:
        return bool(assets.getSound(name));
    case AssetKind::Xml:
        return assets.getTextureAtlas(name) || assets.getXml(name).exists();
    case AssetKind::Json:
        return assets.getObject(name).isPresent() || Utils::haveAnim(name);
    case AssetKind::Bytes:
        // Skeletal data is no longer kept once it is parsed.
        return assets.getByteArray(name).isPresent() || Utils::haveAnim(name);
    }
    return false;
}

// Whether there was skeletal data of this name.
bool removeAsset(const std::string& name)
{
    AssetManager& assets = Resources::getAssetManager();
    assets.removeByteArray(name);
    assets.removeObject(name);
    assets.removeSound(name);
    assets.removeTexture(name);
    assets.removeTextureAtlas(name);
    assets.removeXml(name);
    ArmatureFactory& factory = Resources::getFactory();
    bool hadData = factory.getDataSet(name) != nullptr;
    factory.removeDataSet(name);
    factory.removeAtlas(name);
    return hadData;
}

}

void ResourceManager::load(Ref<ResourceLoader> resourceLoader)
{
    // One that was given up, such as by a restart, tells nobody that the files are there.
    auto isSame = [&](const Ref<ResourceLoader>& other) {
        return other->isEqual(*resourceLoader) && !other->isAbandoned();
    };
    // A batch that shares only some files with another is still queued; when its turn comes it
    // skips those already loaded.
    if ((currentLoading && isSame(currentLoading)) || std::ranges::any_of(queue, isSame))
        return;
    queue.push_back(std::move(resourceLoader));
    startNext();
}

void ResourceManager::startNext()
{
    if (locked || currentLoading || queue.empty())
        return;
    // Set before load(), because a batch with nothing new calls onLoaded() from inside it, and
    // that takes the batch from here.
    currentLoading = std::move(queue.front());
    queue.pop_front();
    // It may be over at once.
    Ref<ResourceLoader> started = currentLoading;
    started->load(*this, Callback(this, &ResourceManager::onLoaded));
}

void ResourceManager::onLoaded()
{
    // Emptied first, or startNext() below would take the finished batch for a running one.
    Ref<ResourceLoader> finished = std::exchange(currentLoading, nullptr);
    // A file that failed may be asked for again.
    for (const ResourceEntry& part : finished->getParts())
        if (isThere(part))
            loadedParts.insert(part.url);
    log("loaded resource " + join(finished->getPartsUrls(), ","));
    log("queue size = " + std::to_string(queue.size()));
    startNext();
}

void ResourceManager::unlock()
{
    locked = false;
    startNext();
}

void ResourceManager::unload(const std::vector<ResourceEntry>& entries)
{
    if (!Resources::isInited())
        return;
    for (const ResourceEntry& entry : entries) {
        std::string name = assetName(entry);
        removeAsset(name);
        // Parsed skeletal data lies in numbered chunks. For two chunks this tries 0, 1 and 2, and
        // stops at 2 because no data set has that name.
        for (int chunk = 0; removeAsset(name + "_" + std::to_string(chunk));)
            ++chunk;
        // Lets a later batch fetch the file again instead of skipping it.
        loadedParts.erase(entry.url);
    }
}

void ResourceManager::updateFromServer(std::vector<ResourceEntry> parts)
{
    log("partsUrl = " + *Settings::PARTS_URL);
    all = std::move(parts);
}

void ResourceManager::dispose()
{
    Disposable::dispose();
    // Waiting batches are dropped without being started.
    queue.clear();
    if (currentLoading)
        currentLoading->dispose();
}

}

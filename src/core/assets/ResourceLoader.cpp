/*
 * Loads one batch of files through the shared asset manager, then turns its skeletal data into
 * armatures piece by piece. load() enqueues the files that are new, onFilesProgress() registers
 * symbols once the queue is done, and parseStep() reschedules itself until each set is parsed and
 * has its atlas. The set in hand and the count of finished sets carry the state from step to step.
 * Every ending goes through finish(), which tells the manager first and the batch's owner second.
 */
#include "core/assets/ResourceLoader.h"

#include "core/assets/ResourceManager.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "otherutils/FileLoader.h"
#include "otherutils/NextFrame.h"
#include "otherutils/Utils.h"
#include "platform/data/Amf3.h"
#include "platform/display/AssetManager.h"
#include "platform/display/AtlasDescription.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "platform/skeleton/DataKeys.h"
#include "resources/Resources.h"

namespace quenbrook {

namespace {

constexpr double filesShare = 0.5;
// So that parsing never holds up a frame for long.
constexpr int framesBetweenSteps = 2;

// Gives names such as "map_anims_0". ResourceManager::unload() builds the same names to remove the
// chunks, so both must change together.
std::string chunkName(const std::string& set, size_t number)
{
    return set + "_" + std::to_string(number);
}

std::vector<Value> splitTo(const Value& list, size_t size)
{
    std::vector<Value> chunks;
    for (const ValueEntry& entry : list.entries()) {
        // With a size of 2, five entries give chunks of 2, 2 and 1. An empty list gives no chunks
        // at all.
        if (chunks.empty() || chunks.back().size() >= std::max<size_t>(size, 1))
            chunks.push_back(Value::list());
        chunks.back().add(entry.value);
    }
    return chunks;
}

// False when there is another record of this name, which stays.
bool registerSymbol(const std::string& name, const Value& record)
{
    AssetManager& assets = Resources::getAssetManager();
    if (assets.getObject(name).isPresent())
        return false;
    assets.addObject(name, record);
    return true;
}

// A record can be found by its class name and by its library name. When the two are equal it is
// registered once, or it would be reported as its own duplicate.
void registerSymbol(const Value& record, const std::string& file)
{
    std::string className = record["className"].text().value_or("");
    std::string libraryName = record["libraryName"].text().value_or("");
    if (!className.empty() && !registerSymbol(className, record))
        log("[WARN] Duplicate symbol " + className + " at " +
            Resources::getAssetManager().getObject(className)["libraryName"].toText() + " and " +
            libraryName);
    if (!libraryName.empty() && libraryName != className && !registerSymbol(libraryName, record))
        log("Duplicate symbol " + libraryName + " at " + file);
}

}

ResourceLoader::ResourceLoader(std::vector<ResourceEntry> parts, ResourceLoaderOptions options)
    : parts(std::move(parts)), options(std::move(options)), wasAwaited(this->options.onLoad)
{
}

void ResourceLoader::onMade()
{
    for (const ResourceEntry& part : parts) {
        std::string location = Settings::getResourceUrl(part.url) + "?v=" + part.version;
        locations.push_back(options.isShipped ? location : FileLoader::getExistPath(location));
    }
}

bool ResourceLoader::isEqual(const ResourceLoader& other) const
{
    // Only the urls count; names and versions may differ.
    return std::ranges::equal(parts, other.parts, {}, &ResourceEntry::url, &ResourceEntry::url);
}

void ResourceLoader::load(const ResourceManager& manager, Callback<> onLoaded)
{
    this->onLoaded = std::move(onLoaded);
    AssetManager& assets = Resources::getAssetManager();
    bool isAnyNew = false;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (manager.isPartLoaded(parts[i].url))
            continue;
        isAnyNew = true;
        assets.enqueue(locations[i], parts[i].name,
                       {.dataScale = ResourcesList::getNeedScale(parts[i].name)});
        // Kept by bare file name, since the bytes can be read and decoded only after the queue is
        // done.
        if (parts[i].url.ends_with("_symbols"))
            symbolFiles.push_back(Utils::getFileName(parts[i].url));
    }
    // With nothing to fetch, the batch ends inside load() and parses no skeletal sets, even if
    // some are named.
    if (!isAnyNew)
        return finish();
    assets.loadQueue(Callback(this, &ResourceLoader::onFilesProgress));
}

void ResourceLoader::onFilesProgress(double progress)
{
    // Files fill the first half of the bar: a progress of 0.5 is reported as 0.25.
    options.onProgress(progress * filesShare);
    if (progress < 1)
        return;
    registerSymbols();
    if (options.animNames.empty())
        finish();
    else
        parseLater();
}

void ResourceLoader::registerSymbols()
{
    for (const std::string& file : symbolFiles) {
        std::optional<Value> records = Amf3::decode(Resources::getAssetManager().getByteArray(file).bytes());
        if (!records)
            log("[ERROR] No symbols: " + file);
        // A file that could not be decoded counts as an empty list, so the rest of the batch goes
        // on.
        for (const Value& record : records.value_or(Value()).values())
            registerSymbol(record, file);
    }
}

void ResourceLoader::parseLater()
{
    NextFrame::call(framesBetweenSteps, Callback(this, &ResourceLoader::parseStep));
}

void ResourceLoader::parseStep()
{
    // Each call does one thing: takes the next set, parses one chunk, or closes the set with its
    // atlas. A set of three chunks therefore needs 1 + 3 + 1 = 5 steps.
    if (!current) {
        current = takeSkeletalSet(options.animNames[setsParsed]);
    } else if (current->parsed < current->chunks.size()) {
        parseChunk(*current);
    } else {
        addAtlas(*current);
        current.reset();
        ++setsParsed;
        // With four sets, the first one finished reports 0.5 + 0.5 * 1 / 4 = 0.625.
        options.onProgress(filesShare +
                           (1 - filesShare) * double(setsParsed) / double(options.animNames.size()));
        // Another step after the last set would index past the end of the names.
        if (setsParsed == options.animNames.size())
            return finish();
    }
    parseLater();
}

ResourceLoader::SkeletalSet ResourceLoader::takeSkeletalSet(const std::string& name) const
{
    log("read skeletal data " + name);
    AssetManager& assets = Resources::getAssetManager();
    SkeletalSet set{.name = name, .data = assets.getObject(name), .chunks = {}};
    if (!set.data.isPresent())
        set.data = Amf3::decode(assets.getByteArray(name).bytes()).value_or(Value());
    // An earlier batch may have parsed it already.
    if (!set.data.isPresent() && !Utils::haveAnim(name))
        log("[ERROR] No skeletal data: " + name);
    // Data that is absent leaves no chunks, so the set goes straight on to its atlas.
    set.chunks = splitTo(set.data[SkeletonKeys::ARMATURE], size_t(*Settings::PARTS_COUNT));
    return set;
}

void ResourceLoader::parseChunk(SkeletalSet& set) const
{
    log("parse " + chunkName(set.name, set.parsed));
    Value chunk = Value::record();
    for (const ValueEntry& entry : set.data.entries())
        chunk.set(entry.key, entry.value);
    // The copied entries are shared by all chunks; the name and the list of armatures are then
    // replaced by the chunk's own.
    chunk.set(SkeletonKeys::NAME, chunkName(set.name, set.parsed));
    chunk.set(SkeletonKeys::ARMATURE, set.chunks[set.parsed]);
    Resources::getFactory().parse(chunk);
    ++set.parsed;
}

void ResourceLoader::addAtlas(const SkeletalSet& set) const
{
    std::string texture = set.name + "_texture";
    log("add atlas " + texture);
    AssetManager& assets = Resources::getAssetManager();
    ArmatureFactory& factory = Resources::getFactory();
    Ref<TextureAtlas> atlas = factory.parseAtlas(assets.getObject(texture), assets.getTexture(texture));
    // Further sheets are numbered from 1 without gaps: the first number that lacks its picture or
    // description ends the search.
    for (int i = 1; atlas; ++i) {
        std::string further = texture + "_" + std::to_string(i);
        auto places = AtlasDescription::read(assets.getObject(further));
        Ref<Texture> sheet = assets.getTexture(further);
        if (!places || !sheet)
            break;
        atlas->addSheet(sheet, *places);
    }
    // Also for data parsed by an earlier batch, which may have missed the sheet.
    for (size_t i = 0; atlas && factory.getDataSet(chunkName(set.name, i)); ++i)
        factory.addAtlas(atlas, chunkName(set.name, i));
    // The raw data has been parsed into the factory by now, so only the copy in the asset manager
    // is dropped.
    assets.removeObject(set.name);
    assets.removeByteArray(set.name);
}

void ResourceLoader::finish()
{
    // A callback may let go of the last reference to this batch, while its options are still
    // needed for the second call.
    Ref<ResourceLoader> keep(this);
    fireOnce(onLoaded);
    options.onLoad();
}

}

#include "platform/display/AssetBatch.h"

#include "platform/base/Run.h"
#include "platform/base/Turns.h"
#include "platform/base/Workers.h"
#include "platform/data/Json.h"
#include "platform/display/Display.h"
#include "platform/display/TextureSheet.h"
#include "platform/runtime/Files.h"
#include "platform/runtime/Runtime.h"
#include "platform/sound/Sound.h"

#include <algorithm>
#include <chrono>

namespace quenbrook {

namespace {

using Stopwatch = std::chrono::steady_clock;

// What a turn may spend beside its frame, which takes a few of its 16 milliseconds.
constexpr std::chrono::milliseconds TURN_BUDGET{10};
constexpr size_t FILES_AT_ONCE = 32;
// Decoded ones are large, so few of them wait for their turn.
constexpr size_t PICTURES_AT_ONCE = 4;

bool isPicture(const AssetRequest& request)
{
    return assetKindOf(request.location) == AssetKind::Picture;
}

// Otherwise pixels wait in their files until somebody wants to see them.
bool isDrawn()
{
    return Display::exists() && Display::current().drawsEachFrame();
}

} // namespace

AssetBatch::AssetBatch(AssetManager& manager, std::vector<AssetRequest> given, Callback<double> onProgress)
    : manager(manager), requests(std::move(given)), onProgress(std::move(onProgress))
{
    auto pictures = std::stable_partition(requests.begin(), requests.end(),
                                          [](const AssetRequest& request) { return !isPicture(request); });
    descriptionCount = static_cast<size_t>(pictures - requests.begin());
}

void AssetBatch::start()
{
    sendFiles();
    Turns::later(Callback(this, &AssetBatch::advance));
}

void AssetBatch::advance()
{
    Ref<AssetManager> keep(&manager);
    size_t finishedBefore = finished;
    auto end = Stopwatch::now() + TURN_BUDGET;
    while (doOneThing() && Stopwatch::now() < end)
        ;
    sendFiles();

    if (finished == requests.size() && atlases.empty()) {
        manager.onBatchOver();
        return onProgress(1);
    }
    Turns::later(Callback(this, &AssetBatch::advance));
    // The last step is that from the last file to the end.
    if (finished > finishedBefore)
        onProgress(static_cast<double>(finished) / static_cast<double>(requests.size() + 1));
}

// False when the rest has to wait for another turn.
bool AssetBatch::doOneThing()
{
    if (upload) {
        uploadPart();
        return true;
    }
    if (!arrivals.empty()) {
        Arrival arrival = std::move(arrivals.front());
        arrivals.pop_front();
        guarded([&] { take(*arrival.request, arrival.file); });
        if (!upload)
            ++finished;
        // Making room for a sheet is the longest step, so it begins the next turn.
        return !upload;
    }
    if (finished < requests.size() || atlases.empty())
        return false;
    AtlasPlan plan = std::move(atlases.front());
    atlases.pop_front();
    makeAtlas(plan);
    return true;
}

void AssetBatch::sendFiles()
{
    while (sent < requests.size()) {
        const AssetRequest& next = requests[sent];
        size_t limit = isPicture(next) ? PICTURES_AT_ONCE : FILES_AT_ONCE;
        if (sent - finished >= limit || (isPicture(next) && finished < descriptionCount))
            return;
        ++sent;
        send(next);
    }
}

void AssetBatch::send(const AssetRequest& request)
{
    std::optional<std::string> path = Runtime::current().files().pathOf(request.location);
    if (!path) {
        AssetFile refused;
        refused.problem = "is no place for art";
        arrivals.push_back({&request, std::move(refused)});
        return;
    }
    auto work = [path = *path, picture = isPicture(request), scale = request.options.dataScale,
                 wantsMask = manager.isGenerateHitMask(), isDrawn = isDrawn()] {
        if (!picture)
            return AssetFile::read(path);
        return isDrawn ? AssetFile::readPicture(path, scale, wantsMask)
                       : AssetFile::measurePicture(path, scale, wantsMask);
    };
    Workers::run<AssetFile>(work, Callback(this, [this, &request](AssetFile& file) {
                                arrivals.push_back({&request, std::move(file)});
                            }));
}

void AssetBatch::take(const AssetRequest& request, AssetFile& file)
{
    if (!file.problem.empty())
        return logLine("Asset " + request.location + " " + file.problem);
    switch (assetKindOf(request.location)) {
    case AssetKind::Picture:
        return takePicture(request, file);
    case AssetKind::Xml:
        return takeXml(request, file);
    case AssetKind::Json:
        return takeJson(request, file);
    case AssetKind::Sound:
        return manager.addSound(request.name, make<Sound>(request.name, std::move(file.bytes)));
    case AssetKind::Bytes:
        return manager.addByteArray(request.name, Value(std::move(file.bytes)));
    }
}

void AssetBatch::takePicture(const AssetRequest& request, AssetFile& file)
{
    double scale = file.scale;
    if (auto described = sheetScales.find(request.name); scale == 1 && described != sheetScales.end())
        scale = described->second;
    Point size = file.fileSize * (1 / scale);
    auto readAgain = [path = *Runtime::current().files().pathOf(request.location),
                      dataScale = request.options.dataScale] {
        return AssetFile::readPicture(path, dataScale, false).pixels;
    };
    Ref<HitMask> mask = file.mask.solid.empty() ? nullptr : make<HitMask>(std::move(file.mask), size);
    upload = Upload{request.name, make<TextureSheet>(std::move(file.pixels), size, readAgain), mask};
}

void AssetBatch::uploadPart()
{
    if (isDrawn() && !upload->sheet->uploadPart())
        return;
    Upload over = *std::exchange(upload, {});
    ++finished;
    Ref<Texture> texture = Texture::whole(over.sheet);
    if (over.mask)
        manager.addHitMask(*texture, over.mask);
    manager.addTexture(over.name, texture);
}

void AssetBatch::takeXml(const AssetRequest& request, const AssetFile& file)
{
    XmlElement document = XmlElement::parse(textOf(file.bytes));
    if (!document.exists())
        return logLine("Asset " + request.location + " is no XML");
    std::optional<AtlasDescription> atlas = AtlasDescription::read(document);
    if (!atlas)
        return manager.addXml(request.name, document);
    noteScale(request, *atlas);
    atlases.push_back({request.name, std::move(*atlas)});
}

void AssetBatch::takeJson(const AssetRequest& request, const AssetFile& file)
{
    std::optional<Value> object = Json::parse(textOf(file.bytes));
    if (!object)
        return logLine("Asset " + request.location + " is no JSON");
    if (std::optional<AtlasDescription> atlas = AtlasDescription::read(*object))
        noteScale(request, *atlas);
    manager.addObject(request.name, *object);
}

// A description and its sheet share their name where the description tells
// none.
void AssetBatch::noteScale(const AssetRequest& request, const AtlasDescription& description)
{
    sheetScales[request.name] = description.scale;
    if (!description.imagePath.empty())
        sheetScales[assetNameOf(description.imagePath)] = description.scale;
}

void AssetBatch::makeAtlas(const AtlasPlan& plan)
{
    Ref<Texture> sheet = manager.getTexture(assetNameOf(plan.description.imagePath));
    if (!sheet)
        sheet = manager.getTexture(plan.name);
    if (!sheet)
        return logLine("Atlas " + plan.name + " has no sheet");
    manager.addTextureAtlas(plan.name, make<TextureAtlas>(sheet, plan.description));
}

} // namespace quenbrook

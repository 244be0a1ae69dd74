#include "otherutils/FileLoader.h"

#include "core/controllers/ResourcesList.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/data/Json.h"
#include "platform/data/Xml.h"
#include "platform/display/AssetFile.h"
#include "platform/display/PictureDecoder.h"
#include "platform/net/Http.h"
#include "platform/runtime/Runtime.h"
#include "platform/tween/DelayedCalls.h"

#include <cmath>
#include <map>

namespace quenbrook {

namespace {

constexpr auto BUNDLED_TIMESTAMPS_FILE = "swf/files_meta.json";
constexpr auto DOWNLOADED_VERSIONS_FILE = "versions.amf";
constexpr auto artFolder = "swf/";
constexpr auto artLocation = "../swf/";

constexpr int attempts = 5;
constexpr int idleTimeout = 7000; // ms
constexpr double retryAfter = 1;
// Packing and publishing take a while: so much older still counts as the same version.
constexpr double tolerance = 60;

struct Cache {
    bool isInited = false;
    bool prefersBundled = false;
    std::string artHost;
    std::map<std::string, double> serverVersions;
    Value bundled;
    Value downloaded;
    // One result a path for the whole run.
    std::map<std::string, Promise<std::string>> results;
};

PerRun<Cache> cache;

void info(const std::string& text)
{
    log("[INFO] [FileLoader] " + text);
}

void error(const std::string& text)
{
    log("[ERROR] [FileLoader] " + text);
}

double versionIn(const Value& known, double otherwise)
{
    double version = known.toReal();
    return std::isfinite(version) ? version : otherwise;
}

// What is known of one file.
struct FileState {
    explicit FileState(const std::string& path)
        : isShipped(Runtime::current().files().application().exists(artFolder + path)),
          isStored(Runtime::current().files().storage().exists(artFolder + path)),
          bundled(versionIn(cache->bundled[path], -1)),
          downloaded(versionIn(cache->downloaded[path], 0))
    {
        if (auto found = cache->serverVersions.find(path); found != cache->serverVersions.end())
            server = found->second;
    }

    bool exists() const { return isShipped || isStored; }
    double newest() const { return std::max(downloaded, bundled); }
    bool isCurrent() const { return exists() && (server < 0 || newest() >= server - tolerance); }
    bool isStoredPreferred() const
    {
        return isStored && (!isShipped || (!cache->prefersBundled && downloaded > bundled));
    }

    bool isShipped;
    bool isStored;
    double server = -1;
    double bundled;
    double downloaded;
};

std::string withoutVersion(const std::string& location)
{
    return location.substr(0, location.find("?v="));
}

// A copy from before an update of the application may be older than the shipped one: then "".
std::string storedLocation(const std::string& path)
{
    const FileState file(path);
    const bool isOutdated = file.isShipped && file.downloaded < file.bundled;
    return file.isStored && !isOutdated ? Files::storageLocation(artFolder + path) : "";
}

void store(const std::string& path, const Bytes& content, const Deferred<std::string>& result)
{
    if (!Runtime::current().files().storage().write(artFolder + path, content)) {
        error(path + " can't be stored");
        return result.reject();
    }
    info(path + " saved");
    cache->downloaded.set(path, std::max(0.0, FileState(path).server));
    Utils::writeAmf(DOWNLOADED_VERSIONS_FILE, cache->downloaded);
    result.resolve(storedLocation(path));
}

// A broken file would be preferred to the shipped one until the server has a newer one.
void storeReadable(const std::string& path, const Bytes& content, const Deferred<std::string>& result)
{
    auto onRead = [=](bool isReadable) {
        if (isReadable)
            return store(path, content, result);
        error(path + " is broken");
        result.reject();
    };
    switch (assetKindOf(path)) {
    case AssetKind::Picture:
        return PictureDecoder::decodeLater(
            content, Callback([=](const std::optional<Picture>& picture) { onRead(picture.has_value()); }));
    case AssetKind::Xml:
        return onRead(XmlElement::parse(textOf(content)).exists());
    case AssetKind::Json:
        return onRead(Json::parse(textOf(content)).has_value());
    case AssetKind::Bytes:
        return onRead(Amf3::decode(content).has_value());
    case AssetKind::Sound:
        return onRead(true);
    }
}

void download(const std::string& path, int attemptsLeft, const Deferred<std::string>& result)
{
    auto onError = [=](const HttpFailure& failure) {
        info(path + ". Attempts left = " + std::to_string(attemptsLeft - 1) + "; " + failure.text);
        if (attemptsLeft == 1) {
            error(path);
            return result.reject();
        }
        after(retryAfter, Callback([=] { download(path, attemptsLeft - 1, result); }));
    };
    std::string version = Value(FileState(path).server).toText();
    info("Load " + path + "?v=" + version);
    Http::current().send(
        {.address = cache->artHost + path + "?v=" + version,
         .idleTimeout = idleTimeout,
         .onComplete = Callback([=](const Bytes& content) { storeReadable(path, content, result); }),
         .onError = Callback(onError)});
}

}

void FileLoader::preferBundledAssets(bool value)
{
    cache->prefersBundled = value;
}

void FileLoader::init(const std::string& artHost, const Value& versions)
{
    if (std::exchange(cache->isInited, true))
        return;
    cache->artHost = artHost;
    // Pictures of people lie there too. In local play that is this machine.
    Http::current().setArtAddress(artHost);
    for (const auto& [index, part] : versions["part"].entries())
        cache->serverVersions[part["url"].toText()] = versionIn(part["tm"], -1);
    std::optional<Value> bundled = Json::parse(Utils::readFileUTF(BUNDLED_TIMESTAMPS_FILE).value_or("{}"));
    if (!bundled)
        error(std::string(BUNDLED_TIMESTAMPS_FILE) + " is broken");
    cache->bundled = bundled.value_or(Value());
    Value downloaded = Utils::readAmf(DOWNLOADED_VERSIONS_FILE);
    cache->downloaded = downloaded.isRecord() ? downloaded : Value::record();
    info("init global = " + artHost + "; local = " + artFolder);
}

Promise<std::string> FileLoader::loadFile(const std::string& location)
{
    std::string path = withoutVersion(location);
    if (!cache->isInited || path.empty())
        return Promise<std::string>::resolved();
    if (auto known = cache->results.find(path); known != cache->results.end())
        return known->second;
    Deferred<std::string> result;
    cache->results[path] = result.promise();
    FileState file(path);
    if (file.isCurrent()) {
        result.resolve(storedLocation(path));
        return result.promise();
    }
    if (file.exists())
        info("New version " + path + "; was = " + Value(file.newest()).toText() +
             "; then = " + Value(file.server).toText());
    download(path, attempts, result);
    return result.promise();
}

Promise<bool> FileLoader::loadMany(const std::vector<ResourceEntry>& files)
{
    std::vector<std::string> paths;
    std::vector<Promise<std::string>> loads;
    for (const ResourceEntry& file : files) {
        paths.push_back(file.url);
        loads.push_back(loadFile(file.url));
    }
    Deferred<bool> loaded;
    auto onFailed = [paths, loaded] {
        error(join(paths, " ") + " error");
        loaded.resolve(false);
    };
    all(loads).then(Callback([loaded] { loaded.resolve(true); })).otherwise(Callback(onFailed));
    return loaded.promise();
}

std::string FileLoader::getExistPath(const std::string& location)
{
    size_t folder = location.find(artLocation);
    if (!cache->isInited || folder == std::string::npos)
        return location;
    std::string path = withoutVersion(location.substr(folder + std::string_view(artLocation).size()));
    return FileState(path).isStoredPreferred() ? Files::storageLocation(artFolder + path) : location;
}

}

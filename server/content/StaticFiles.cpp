#include "server/content/StaticFiles.h"

#include "platform/data/Amf3.h"
#include "platform/data/Compression.h"
#include "platform/data/Json.h"
#include "server/content/Content.h"

#include <fstream>
#include <sstream>

namespace quenbrook::server {

namespace {

// When each art file was made: clients fetch those that are newer than their own.
Value artVersions(const std::filesystem::path& artFolder)
{
    std::ostringstream text;
    text << std::ifstream(artFolder / "files_meta.json").rdbuf();
    Value versions = Value::list();
    for (const auto& [url, time] : Json::parse(text.str()).value_or(Value()).entries())
        versions.add(Value::record({{"url", url}, {"tm", time}}));
    return Value::record({{"part", versions}});
}

}

StaticFiles::StaticFiles(const Content& content, const std::filesystem::path& artFolder)
{
    const Value versions = artVersions(artFolder);
    for (const std::string locale : {"en", "ru", "fr"}) {
        Value data = content.staticData(locale);
        data.set("urlvers", versions);
        Bytes& file = files["data_" + locale + ".zip"];
        file = Amf3::encode(data);
        Compression::deflate(file);
    }
    // For the level editor.
    Value levels = Value::record();
    for (const auto& [id, level] : content.levels())
        levels.set(id, level);
    files["levels.amf"] = Amf3::encode(levels);
}

const Bytes& StaticFiles::find(const std::string& name) const
{
    const auto found = files.find(name);
    return found == files.end() ? files.at("data_en.zip") : found->second;
}

}

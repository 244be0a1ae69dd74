#include "server/content/Content.h"

#include "platform/data/Json.h"
#include "server/levels/LevelText.h"

#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

namespace quenbrook::server {

namespace {

namespace fs = std::filesystem;

// These hold texts by key; all other files are catalogues, named after their key in the reply.
const std::set<std::string> textFiles = {"event-names", "names", "texts", "world-names"};

std::string readFile(const fs::path& file)
{
    std::ifstream in(file, std::ios::binary);
    std::ostringstream text;
    text << in.rdbuf();
    if (!in)
        throw std::runtime_error(file.string() + ": can't be read");
    return text.str();
}

std::set<fs::path> filesIn(const fs::path& folder, const char* extension)
{
    std::set<fs::path> files;
    if (fs::exists(folder))
        for (const auto& entry : fs::directory_iterator(folder))
            if (entry.path().extension() == extension)
                files.insert(entry.path());
    return files;
}

// Some files name their records by id, others list records that hold it.
std::map<int, Value> byId(const Value& catalogue)
{
    std::map<int, Value> result;
    for (const auto& [key, record] : catalogue.entries())
        result[catalogue.isList() ? record["id"].toInt() : Value(key).toInt()] = record;
    return result;
}

}

Content::Content(fs::path folder)
{
    catalogues = readCatalogues(folder);
    tables = readCatalogues(folder / "replies");
    for (const fs::path& file : filesIn(folder / "levels", ".level")) {
        try {
            Value level = readLevelText(readFile(file));
            allLevels[level["id"].toInt()] = level;
        } catch (const LevelTextError& error) {
            throw std::runtime_error(file.string() + ": " + error.what());
        }
    }
}

Value Content::readCatalogues(const fs::path& folder)
{
    Value result = Value::record();
    for (const fs::path& file : filesIn(folder, ".json")) {
        std::optional<Value> content = Json::parse(readFile(file));
        if (!content)
            throw std::runtime_error(file.string() + ": no JSON");
        const std::string name = file.stem();
        if (!textFiles.contains(name)) {
            result.set(name, *content);
            // A table of replies may bear the name of a catalogue.
            records.try_emplace(name, byId(*content));
        } else {
            for (const auto& [key, text] : content->entries())
                texts.set(key, text);
        }
    }
    return result;
}

Value Content::entry(std::string_view catalogue, int id) const
{
    const auto found = records.find(catalogue);
    if (found == records.end())
        return {};
    const auto record = found->second.find(id);
    return record == found->second.end() ? Value() : record->second;
}

std::vector<Value> Content::entries(std::string_view catalogue) const
{
    std::vector<Value> result;
    if (const auto found = records.find(catalogue); found != records.end())
        for (const auto& [id, record] : found->second)
            result.push_back(record);
    return result;
}

Value Content::staticData(std::string_view locale) const
{
    Value reply = Value::record();
    for (const auto& [key, catalogue] : catalogues.entries())
        reply.set(key, catalogue);
    Value lang = Value::record();
    for (const auto& [key, text] : texts.entries())
        lang.set(key, text.has(locale) ? text[locale] : text["en"]);
    reply.set("lang", lang);
    return reply;
}

}

#pragma once

#include "platform/base/Value.h"

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace quenbrook::server {

// The game's own data, as people write it in the project's `content/` folder. What lies in its folder
// `replies/` stays with the server, which sends of it what a player needs.
class Content {
public:
    explicit Content(std::filesystem::path folder);

    // The whole static configuration with the texts of a language: "en", "ru" or "fr".
    Value staticData(std::string_view locale) const;
    // A record of a catalogue, by its id; none if there is none.
    Value entry(std::string_view catalogue, int id) const;
    // All its records.
    std::vector<Value> entries(std::string_view catalogue) const;
    // A whole catalogue, and a whole file of `replies/`.
    Value catalogue(std::string_view name) const { return catalogues[name]; }
    Value table(std::string_view name) const { return tables[name]; }
    Value setting(std::string_view name) const { return catalogues["sett"][name]; }

    // Level records by id.
    const std::map<int, Value>& levels() const { return allLevels; }

private:
    // Reads a folder's catalogues by the names of their files.
    Value readCatalogues(const std::filesystem::path& folder);

    Value catalogues = Value::record();
    Value tables = Value::record();
    // Catalogues by the ids of their records, however the file lists them.
    std::map<std::string, std::map<int, Value>, std::less<>> records;
    // {key: {locale: text}}
    Value texts = Value::record();
    std::map<int, Value> allLevels;
};

}

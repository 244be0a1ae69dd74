#pragma once

#include "platform/base/Value.h"

#include <filesystem>
#include <map>
#include <string_view>

namespace quenbrook::server {

// The game's own data, as people write it in the project's `content/` folder.
class Content {
public:
    explicit Content(std::filesystem::path folder);

    // The whole static configuration with the texts of a language: "en", "ru" or "fr".
    Value staticData(std::string_view locale) const;
    // Level records by id.
    const std::map<int, Value>& levels() const { return allLevels; }

private:
    Value catalogues = Value::record();
    // {key: {locale: text}}
    Value texts = Value::record();
    std::map<int, Value> allLevels;
};

}

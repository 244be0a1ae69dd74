/*
 * Reads the languages, limits and prices of communities from nested records and groups the
 * languages into rows.
 */
#include "staticData/community/CommunitiesData.h"

#include "platform/base/Take.h"
#include "staticData/items/Price.h"

namespace quenbrook {

namespace {

constexpr size_t LANGUAGES_IN_ROW = 3;

}

CommunitiesData::CommunitiesData(const Value& record)
    : languages(record["langs"]["langs"].keys()),
      initPrice(priceOf(record["init_price"]["its"])),
      refreshPrice(priceOf(record["frnd_refresh"]["its"]))
{
    take(record["max_users"], "val", maxCount);
    take(record["min_level"], "val", minLevel);
}

std::vector<std::vector<std::string>> CommunitiesData::getLanguagesForDataProvider() const
{
    std::vector<std::vector<std::string>> rows;
    for (const std::string& language : languages) {
        // A row is opened only when a language waits for it, so no row stays empty: seven
        // languages give rows of 3, 3 and 1, none give no rows.
        if (rows.empty() || rows.back().size() == LANGUAGES_IN_ROW)
            rows.emplace_back();
        rows.back().push_back(language);
    }
    return rows;
}

}

#include "server/community/Search.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/community/Membership.h"
#include "server/store/Store.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int64_t LOOKED_AT = 500;
constexpr size_t SHOWN = 50;

struct Match {
    int64_t id;
    Value data;
    bool isLanguage;
    bool isCountry;
    bool isLevel;
    bool hasRoom;

    int rank() const { return 8 * hasRoom + 4 * isLevel + 2 * isLanguage + isCountry; }
};

Value shown(const Match& match, size_t place)
{
    const Value& data = match.data;
    return Value::record({{"nm", data["nm"]},
                          {"img", data["img"]},
                          {"cnt", data["cnt"]},
                          {"tp", data["tp"]},
                          {"ind", place},
                          {"mLang", match.isLanguage ? 1 : 0},
                          {"mCountry", match.isCountry ? 1 : 0},
                          {"mLevel", match.isLevel ? 1 : 0}});
}

}

Value findCommunities(Call& call, const std::string& text, const std::string& language)
{
    std::vector<CommunityTable::Entry> found;
    if (!text.starts_with('#'))
        found = call.store.communities().find(text, LOOKED_AT);
    else if (const int64_t id = Value(text.substr(1)).toInt(); const auto one = Community::find(call, id))
        found.push_back({id, Value::record({{"data", one->data()}})});

    const std::string country = lower(call.player.get("geo").text().value_or(""));
    std::vector<Match> matches;
    for (const auto& [id, record] : found) {
        const Value data = record["data"];
        const std::string spoken = data["lng"].toText();
        matches.push_back({.id = id,
                           .data = data,
                           .isLanguage = spoken == language,
                           .isCountry = !country.empty() && spoken == country,
                           .isLevel = call.player.level() >= data["lvl"].toInt(),
                           .hasRoom = data["cnt"].toInt() < mostMembers(call)});
    }
    std::ranges::stable_sort(matches, std::greater(), &Match::rank);

    Value list = Value::record();
    for (size_t place = 0; place < std::min(matches.size(), SHOWN); ++place)
        list.set(matches[place].id, shown(matches[place], place + 1));
    return list;
}

}

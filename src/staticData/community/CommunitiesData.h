#pragma once

#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

// Languages, limits and prices of communities.
class CommunitiesData : public Counted {
public:
    explicit CommunitiesData(const Value& record);

    const std::vector<std::string>& getLanguages() const { return languages; }
    // Three a row.
    std::vector<std::vector<std::string>> getLanguagesForDataProvider() const;
    int getMaxCount() const { return maxCount; }
    // From which players may use communities.
    int getMinLevel() const { return minLevel; }
    // Of a new community, and of other players to invite. None where it costs nothing.
    ItemCount* getInitPrice() const { return initPrice.get(); }
    ItemCount* getRefreshPrice() const { return refreshPrice.get(); }

private:
    std::vector<std::string> languages;
    int maxCount = 0;
    int minLevel = 0;
    Ref<ItemCount> initPrice;
    Ref<ItemCount> refreshPrice;
};

}

#pragma once

#include "platform/base/Disposable.h"
#include "userData/community/CommunitiesEmblem.h"

#include <vector>

namespace quenbrook {

// What a list tells of a community.
class CommunityBySearch : public Counted {
public:
    // Without an id the record names it itself.
    CommunityBySearch(std::string id, const Value& record);

    const std::string& getId() const { return id; }
    const std::string& getName() const { return name; }
    const CommunitiesEmblem& getEmblem() const { return emblem; }
    int getCount() const { return count; }
    int getType() const { return type; }
    std::string getTypeString() const;
    int index() const { return ind; }

    // Whether it suits the player
    bool isMLanguage() const { return mLang; }
    bool isMCountry() const { return mCountry; }
    bool isMLevel() const { return mLevel; }

private:
    std::string id;
    std::string name;
    CommunitiesEmblem emblem;
    int count = 0;
    int type = 0;
    int ind = 0;
    bool mLang = false;
    bool mCountry = false;
    bool mLevel = false;
};

// The communities that the last search found, the best first.
class CommunitiesBySearch : public Disposable {
public:
    void update(const Value& global);
    void resetCommunities() { all.clear(); }

    const std::vector<Ref<CommunityBySearch>>& getAll() const { return all; }
    CommunityBySearch* getById(const std::string& id) const;

private:
    std::vector<Ref<CommunityBySearch>> all;
};

}

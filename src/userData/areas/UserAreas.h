#pragma once

#include "userData/areas/UserArea.h"

#include <map>

namespace quenbrook {

// The player's lands.
class UserAreas : public Disposable {
public:
    // The player's places must be there.
    explicit UserAreas(UserData& user);

    // Portal levels as "prtl:1"
    void update(const Value& area);

    UserArea* getById(int id) const;
    // By area id.
    const std::map<int, Ref<UserArea>>& getAll() const { return all; }

private:
    std::map<int, Ref<UserArea>> all;
};

}

#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

class Area;
class Phenomen;
class UserData;
class UserMap;

// How far the player has come in a land.
class UserArea : public Disposable {
public:
    static constexpr int MIN_PORTAL_LEVEL = 1;
    static constexpr int MAX_PORTAL_LEVEL = 7;

    UserArea(Ref<Area> area, UserData& user);
    ~UserArea() override;

    void update(const Value& changes);

    Area* getArea() const { return area.get(); }
    UserData* getUser() const { return user.get(); }
    const std::vector<Ref<UserMap>>& getMaps() const { return maps; }
    int getPortalLevel() const { return portalLevel; }
    // The portal of the land before has to be full-grown.
    bool isEnabled() const;
    // The first place that a guest holds, any or the given one; none without.
    UserMap* getMapWidthPhenomen(const Phenomen* phenomen = nullptr) const;

private:
    Ref<Area> area;
    int portalLevel;
    Weak<UserData> user;
    std::vector<Ref<UserMap>> maps;
};

}

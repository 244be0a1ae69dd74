#pragma once

#include "otherutils/IFinalizable.h"
#include "platform/base/Run.h"
#include "platform/display/Sprite.h"
#include "staticData/phenomenons/Phenomen.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

namespace quenbrook {

class AreaViewPort;
class UserArea;

class AreaContainer : public Sprite, public IFinalizable {
public:
    // What was played last, none before that. The way back from a level shows what it changed.
    inline static const PerRun<Ref<UserMap>> lastUserMap;
    inline static const PerRun<Ref<UserMonster>> lastMonster;
    inline static const PerRun<Ref<Phenomen>> lastPhenomen;

    explicit AreaContainer(UserArea& userArea, bool wasWin = false);
    void free() override;
    void unload();

    UserArea* getUserArea() const;
    int getAreaId() const;
    AreaViewPort* getViewPort() const;
    void zoomToPortal();
    // Shows where the portal is.
    void targetToPortal();
    void updateMap(UserMap& userMap, bool realPhenom = false, bool wasWin = false);
};

}

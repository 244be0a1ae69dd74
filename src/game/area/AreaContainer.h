#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class AreaViewPort;
class UserMap;

class AreaContainer : public Sprite {
public:
    void unload();
    void free();
    AreaViewPort* getViewPort() const;
    void zoomToPortal();
    void updateMap(UserMap& userMap, bool realPhenom = false, bool wasWin = false);
    int getAreaId() const;
};

}

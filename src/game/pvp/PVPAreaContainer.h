#pragma once

#include "core/controllers/ResourcesList.h"
#include "otherutils/IFinalizable.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

class PVPAreaContainer : public Sprite, public IFinalizable {
public:
    static std::vector<ResourceEntry> getResourcesToLoad();
    static std::vector<std::string> getAnimNames();

    // Shows the league path, on its way when the steps differ.
    void animate(bool win, int wasStep, int curStep);

    void unload();
    void free() override;
};

}

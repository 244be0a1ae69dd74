#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class Map;
class MapMode;

// The card of a mode, marked when a quest needs the place in this mode.
class CardClip : public Clip {
public:
    CardClip(const Map& map, const MapMode& mode, double scale = 1, bool shadow = true);

protected:
    void onMade() override;

private:
    Ref<Clip> card;
};

}

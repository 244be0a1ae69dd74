#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"
#include "platform/tween/Timeline.h"

namespace quenbrook {

class MapMode;
class Sprite3D;
class UserMap;

// A playing card with a mode of the place on its face. It lies on its face until it is turned.
class ChangeModeCard : public Clip {
public:
    ChangeModeCard(UserMap& userMap, MapMode& mapMode);
    ~ChangeModeCard() override;

    MapMode& getMode() const { return *mapMode; }
    // Lays it on its face, however it lay.
    void setMode(MapMode& value);

    // Resolved when the other side lies up. Out of sight it does so at once.
    Promise<> turn(double delay = 0, bool needSound = false);
    // The same with a leap.
    Promise<> turnNew();
    // Which side is up, or comes up.
    bool isFaceUp() const { return faceUp; }

protected:
    void onMade() override;

private:
    Promise<> start(Timeline turn);
    void showSide();

    Ref<UserMap> userMap;
    Ref<MapMode> mapMode;
    Ref<Sprite3D> content;
    Ref<Clip> back;
    Ref<Clip> face;
    bool faceUp = false;
    TweenHandle turning;
};

}

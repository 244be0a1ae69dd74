#pragma once

#include "customDisplayObjects/Clip.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

class ClipAnim;

// A place of the world map: grey and foggy until it opens, with a guest who may have settled on it.
class MapPlace : public Disposable {
public:
    MapPlace(UserMap& userMap, Clip& clip);

    UserMap& getUserMap() const { return *userMap; }
    Clip& getClip() const { return *clip; }
    // Its middle, where guests settle and arrows point.
    Clip& getAnchor() const { return *anchor; }

    void update();

protected:
    ~MapPlace() override;

    void onMade() override;

private:
    void showLocked();
    void showGuest(Phenomen& guest);
    void sendGuestAway();

    Ref<UserMap> userMap;
    Ref<Clip> clip;
    Ref<Clip> anchor;
    Ref<ClipAnim> fog;
    Ref<Phenomen> shownGuest;
    Ref<Clip> guestHolder;
};

}

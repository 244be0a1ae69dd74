#pragma once

#include "core/GameLoad.h"
#include "customDisplayObjects/Clip.h"
#include "otherutils/IFinalizable.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

#include <vector>

namespace quenbrook {

class AreaViewPort;
class Balloon;
class ClipAnim;
class Map;
class MapPlace;
class Monster;
class MonsterPlace;
class UserArea;

// The world map: one land with its places, its portal and its visitors.
class AreaContainer : public Clip, public IFinalizable {
public:
    // What was played last, none before that. The way back from a level shows what it changed.
    inline static const PerLoad<Ref<UserMap>> lastUserMap;
    inline static const PerLoad<Ref<UserMonster>> lastMonster;
    static void resetToDefault();

    static constexpr double CLOSE_ZOOM = 1.25;

    explicit AreaContainer(UserArea& userArea, bool wasWin = false);
    void free() override;
    // Its art goes, too. Without that a level leads back at once.
    void unload();

    UserArea* getUserArea() const { return userArea.get(); }
    int getAreaId() const;
    AreaViewPort* getViewPort() const { return viewPort.get(); }
    // While the player has the three chests, else none.
    Balloon* getBalloon() const { return balloon.get(); }
    // A finger that ends a drag or a pinch taps nothing, nor does one that comes before a window.
    bool takesTaps() const;

    // Places. One that the land's art doesn't show is none.
    Clip* getMapClip(const Map& map) const;
    // After a level there the last one counts as seen.
    void updateMap(UserMap& userMap, bool afterLevel = false);
    bool zoomToMap(const Map& map, double zoom = CLOSE_ZOOM, double time = 0.5);
    void zoomToPortal();

    // Visitors
    const std::vector<Ref<MonsterPlace>>& getMonsterPlaces() const { return monsterPlaces; }
    bool isMonsterOnArea(const Monster& monster) const;
    void zoomToMonster(const MonsterPlace& place, double time = 0.5);
    void onMonsterClick(UserMonster& userMonster);

    // An arrow points at something until it is touched.
    void targetToClip(const DisplayObject& clip, double dy = 0);
    void targetToMap(const Map& map);
    void targetToPortal();
    void resetTarget();

    // The part of a place that gets filters: its house, where it has one.
    static DisplayObject& getFilterContent(Clip& mapClip);
    // Greys it out.
    static void setEnabled(DisplayObject& object, bool enabled);
    // Brighter under the pointer, off phones.
    static void listenToPointer(Clip& clip, Callback<> onOut);

protected:
    ~AreaContainer() override;

    void onMade() override;

private:
    void drawContent();
    void drawPlaces();
    void drawSnow();
    void drawPortal();
    void updatePortal();
    void updateBalloon();
    std::vector<Rectangle> getTapPlaces() const;
    void listen();
    void onMapClick(UserMap& userMap);
    void onPortalClick();
    MapPlace* findPlace(const Map& map) const;
    Point placeOf(const DisplayObject& object) const;

    Ref<UserArea> userArea;
    bool wasWin;

    Ref<Clip> content;
    Ref<Clip> back;
    Ref<Clip> art;
    Ref<AreaViewPort> viewPort;
    std::vector<Ref<MapPlace>> places;
    std::vector<Ref<MonsterPlace>> monsterPlaces;
    Ref<Clip> portal;
    Ref<ClipAnim> portalAnim;
    // What it shows, 0 before it was drawn.
    int portalLevel = 0;
    Ref<Balloon> balloon;
    Ref<ClipAnim> arrow;
};

}

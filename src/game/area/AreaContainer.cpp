#include "game/area/AreaContainer.h"

#include "core/Game.h"
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/area/AreaViewPort.h"
#include "game/area/Balloon.h"
#include "game/area/MapPlace.h"
#include "game/area/monsters/MonsterPlace.h"
#include "global/Season.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/gameWindows/StrayfenWindow.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Filter.h"
#include "platform/skeleton/Armature.h"
#include "staticData/areas/Area.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/areas/UserArea.h"
#include "userData/monsters/UserMonsters.h"
#include "userData/offers/UserOffers.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

// Beginners can't lose the arrow that leads them.
constexpr int LAST_LED_LEVEL = 2;
constexpr Point portalTouchArea{150, 200};
// Around the spot on which one may come to stand.
constexpr Rectangle MONSTER{-80, -160, 160, 180};

}

AreaContainer::AreaContainer(UserArea& userArea, bool wasWin) : userArea(&userArea), wasWin(wasWin) {}

AreaContainer::~AreaContainer() = default;

void AreaContainer::resetToDefault()
{
    *lastUserMap = nullptr;
    *lastMonster = nullptr;
}

// Building

void AreaContainer::onMade()
{
    Clip::onMade();
    drawContent();
    drawPlaces();
    if (Season::isNewYear())
        drawSnow();
    drawPortal();
    updateBalloon();
    listen();
    if (wasWin && *lastUserMap)
        zoomToMap(*(*lastUserMap)->getMap(), viewPort->getZoom(), 0);
}

void AreaContainer::drawContent()
{
    const Area& area = *userArea->getArea();
    content = make<Clip>();
    back = content->addChild($clip(area.getBackResouceName()));
    SpriteUtils::setBlendModeInAllImages(*back, BlendMode::None);
    art = content->addChild(area.getAreaClip());
    SpriteUtils::applyAnims(*art);
    addChild(content);
    viewPort = make<AreaViewPort>(*content, back->getBounds(back.get()));
    viewPort->setZoom(1);
    portal = Ref(&art->need<Clip>("portal"));
    viewPort->centerTo({portal->x(), portal->y()}, 0);
}

void AreaContainer::drawPlaces()
{
    for (const Ref<UserMap>& userMap : userArea->getMaps())
        if (auto* clip = art->find<Clip>("map_" + std::to_string(userMap->getMap()->getTVid()))) {
            places.push_back(make<MapPlace>(*userMap, *clip));
            clip->setButtonMode(true);
            clip->setOnClickCallback(Callback(this, [this, userMap] { onMapClick(*userMap); }));
        }
    for (int number = 1; auto* clip = art->find<Clip>("monstr_" + std::to_string(number)); ++number)
        monsterPlaces.push_back(make<MonsterPlace>(*this, number, *clip));
}

void AreaContainer::drawSnow()
{
    Ref<ClipAnim> snow = $anim("snow", {}, "idle");
    if (!snow)
        return;
    snow->setTouchable(false);
    snow->moveTo({back->width() / 2, back->height() / 2});
    content->addChild(snow);
}

void AreaContainer::drawPortal()
{
    Ref<Clip> touchArea = portal->addChild($clip("win_back"));
    touchArea->setPivotX(touchArea->width() / 2);
    touchArea->setPivotY(touchArea->height() * 2 / 3);
    touchArea->setWidth(portalTouchArea.x);
    touchArea->setHeight(portalTouchArea.y);
    touchArea->setAlpha(0);
    if ((portalAnim = $anim("area_portal_1", {}, "s_1", false))) {
        portalAnim->setTouchable(false);
        portal->addChild(portalAnim);
    }
    portal->setButtonMode(true);
    portal->setOnClickCallback(Callback(this, &AreaContainer::onPortalClick));
    if (!BUILD_MOBILE)
        listenToPointer(*portal, Callback(this, [this] { setEnabled(*portal, true); }));
    updatePortal();
}

void AreaContainer::updatePortal()
{
    const int level = userArea->getPortalLevel();
    const int before = std::exchange(portalLevel, level);
    if (before == level || !portalAnim)
        return;
    const std::string label = "s_" + std::to_string(level);
    if (before == 0)
        return portalAnim->gotoAndPlay(label);
    // It grows from the level below, whatever it showed.
    portalAnim->playSequence({"t_" + std::to_string(level - 1) + "_" + std::to_string(level), label});
}

void AreaContainer::updateBalloon()
{
    const bool isOffered = Game::getUser()->getOffers()->getByType(UserOfferType::CHESTS);
    if (isOffered == (balloon != nullptr))
        return;
    if (isOffered)
        balloon = content->addChild(make<Balloon>(*this, back->getBounds(content.get()), getTapPlaces()));
    else
        std::exchange(balloon, nullptr)->removeFromParent(true);
}

std::vector<Rectangle> AreaContainer::getTapPlaces() const
{
    std::vector<Rectangle> found{portal->getBounds(content.get())};
    for (const Ref<MapPlace>& place : places)
        found.push_back(place->getClip().getBounds(content.get()));
    for (const Ref<MonsterPlace>& place : monsterPlaces) {
        const Point spot = placeOf(place->getContent());
        found.push_back({spot.x + MONSTER.x, spot.y + MONSTER.y, MONSTER.width, MONSTER.height});
    }
    return found;
}

void AreaContainer::listen()
{
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATE_OFFERS,
                                      Callback(this, &AreaContainer::updateBalloon));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::AREA_UPDATED,
                                      Callback(this, &AreaContainer::updatePortal));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::MAP_UPDATED,
                                      Callback(this, [this](Event& event) {
                                          if (Ref<UserMap> changed = event.dataAs<Ref<UserMap>>())
                                              updateMap(*changed);
                                      }));
    setOnClickCallback(Callback(this, [this] {
        if (Game::getUser()->getLevel() > LAST_LED_LEVEL)
            resetTarget();
    }));
}

void AreaContainer::free()
{
    for (const Ref<MonsterPlace>& place : monsterPlaces)
        place->dispose();
    for (const Ref<MapPlace>& place : places)
        place->dispose();
    viewPort->dispose();
    removeFromParent(true);
}

void AreaContainer::unload()
{
    Game::getResourceManager()->unload(userArea->getArea()->getResourcesToLoad());
}

int AreaContainer::getAreaId() const
{
    return userArea->getArea()->getId();
}

bool AreaContainer::takesTaps() const
{
    return !viewPort->isDrag() && !viewPort->isZoom() &&
           Game::getMainContainer()->getWindowContainer()->isEmpty();
}

// Places

MapPlace* AreaContainer::findPlace(const Map& map) const
{
    const auto found = std::ranges::find(
        places, &map, [](const Ref<MapPlace>& place) { return place->getUserMap().getMap(); });
    return found == places.end() ? nullptr : found->get();
}

Clip* AreaContainer::getMapClip(const Map& map) const
{
    const MapPlace* place = findPlace(map);
    return place ? &place->getClip() : nullptr;
}

void AreaContainer::updateMap(UserMap& userMap, bool afterLevel)
{
    if (afterLevel)
        resetToDefault();
    if (MapPlace* place = findPlace(*userMap.getMap()))
        place->update();
}

Point AreaContainer::placeOf(const DisplayObject& object) const
{
    return SpriteUtils::translateCoords(object, *content);
}

bool AreaContainer::zoomToMap(const Map& map, double zoom, double time)
{
    const MapPlace* place = findPlace(map);
    if (place)
        viewPort->zoomAndMove(zoom, placeOf(place->getAnchor()), time);
    return place != nullptr;
}

void AreaContainer::zoomToPortal()
{
    viewPort->zoomAndMove(CLOSE_ZOOM, placeOf(*portal), 0.5);
}

void AreaContainer::zoomToMonster(const MonsterPlace& place, double time)
{
    viewPort->zoomAndMove(CLOSE_ZOOM, placeOf(place.getContent()), time);
}

bool AreaContainer::isMonsterOnArea(const Monster& monster) const
{
    return std::ranges::any_of(
        Game::getUser()->getMonsters()->getAllByAreaId(getAreaId()),
        [&](const Ref<UserMonster>& visitor) { return visitor->getMonster() == &monster; });
}

// The arrow

void AreaContainer::targetToClip(const DisplayObject& clip, double dy)
{
    resetTarget();
    const Point place = placeOf(clip);
    if ((arrow = $anim("tutor_arrow"))) {
        arrow->setTouchable(false);
        arrow->moveTo({place.x, place.y + dy});
        content->addChild(arrow);
    }
    viewPort->zoomAndMove(1, place, 0.5);
}

void AreaContainer::targetToMap(const Map& map)
{
    if (const MapPlace* place = findPlace(map))
        targetToClip(place->getAnchor());
}

void AreaContainer::targetToPortal()
{
    targetToClip(*portal);
}

void AreaContainer::resetTarget()
{
    if (Ref<ClipAnim> old = std::exchange(arrow, nullptr))
        old->removeFromParent(true);
}

// Touches

void AreaContainer::onMapClick(UserMap& userMap)
{
    if (!takesTaps())
        return;
    UserQuests& quests = *Game::getUser()->getQuests();
    UserMap* questMap = quests.getMainQuestUserMap();
    if (Game::getUser()->needStrayfenWindow() && questMap && !quests.isMainQuestUserMap(userMap))
        return StrayfenWindow::of(*questMap, userMap);
    Game::getMainController()->toMap(userMap);
}

void AreaContainer::onMonsterClick(UserMonster& userMonster)
{
    if (takesTaps())
        Game::getMainController()->monsterInfo(userMonster);
}

void AreaContainer::onPortalClick()
{
    if (!takesTaps())
        return;
    ButtonClipOver::onSomeTouch(*portal);
    auto open = [] {
        // Another finger may have opened something meanwhile.
        if (Game::getMainContainer()->getWindowContainer()->isEmpty())
            Game::getMainController()->onPortalClick();
    };
    Game::getQuestsController()->activateQuestByPortal().then(Callback(this, open));
}

// Looks

DisplayObject& AreaContainer::getFilterContent(Clip& mapClip)
{
    auto* house = mapClip.numChildren() > 0 ? dynamic_cast<ClipAnim*>(mapClip.getChildAt(0)) : nullptr;
    DisplayObject* content = house ? house->getBoneContent("house") : nullptr;
    return content ? *content : mapClip;
}

void AreaContainer::setEnabled(DisplayObject& object, bool enabled)
{
    object.setFilter(enabled ? nullptr : ButtonClipOver::SEPIA_FILTER());
    if (!enabled)
        object.filter()->cache();
}

void AreaContainer::listenToPointer(Clip& clip, Callback<> onOut)
{
    clip.setOnOverCallback(
        Callback(&clip, [&clip] { getFilterContent(clip).setFilter(ButtonClipOver::HOVER_FILTER()); }));
    clip.setOnOutCallback(Callback(&clip, [onOut] { onOut(); }));
}

}

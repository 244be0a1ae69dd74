#include "controllers/TutorController.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/GameFieldController.h"
#include "game/area/AreaContainer.h"
#include "global/gameEvents/GameEvent.h"
#include "gui/components/TutorBlinds.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "gui/quests/QuestIcon.h"
#include "gui/quests/QuestsPanel.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/PersWindow.h"
#include "gui/windows/changeName/ChangeNameWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/gameWindows/enter/EnterBoosts.h"
#include "gui/windows/tutor/CurTutorWindow.h"
#include "gui/windows/tutor/TutorWindow2.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "staticData/StaticData.h"
#include "staticData/levels/Levels.h"
#include "staticData/maps/Map.h"
#include "staticData/quests/Quest.h"
#include "staticData/userLevels/GameLevels.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuests.h"

#include <numbers>

namespace quenbrook {

namespace {

// Below it the player is led.
constexpr int FIRST_FREE_LEVEL = 5;
// Up to it the first quest is pointed at.
constexpr int LAST_QUEST_LEVEL = 3;
// Where the player is asked for a name.
constexpr int NAME_LEVEL = 3;

// The story begins in the first place, whose prize is the key of the second one, where the first quest waits.
constexpr int FIRST_PLACE = Map::CABINET;
constexpr int SECOND_PLACE = Map::LIBRARY;
constexpr int FIRST_QUEST = 1;

constexpr int HOST = 1;

// An arrow points down unless it is turned.
constexpr double TO_LEFT = 90;
constexpr double TO_RIGHT = -90;
constexpr double ABOVE = 100;
constexpr double IN_WINDOW = 2;
constexpr Point besideIcon{100, 40};

int level()
{
    return Game::getUser()->getLevel();
}

HudContainer& hud()
{
    return *Game::getMainContainer()->getHudContainer();
}

UserMap* place(int mapId)
{
    return Game::getUser()->getMaps()->getById(mapId);
}

bool isOpen(int mapId)
{
    const UserMap* userMap = place(mapId);
    return userMap && userMap->isEnabled();
}

UserQuest* firstQuest()
{
    return Game::getUser()->getQuests()->getUserQuestById(FIRST_QUEST);
}

bool isFirstQuest(int state)
{
    const UserQuest* quest = firstQuest();
    return quest && quest->getState() == state;
}

void disableEnableMap(int mapId, bool enable)
{
    const UserMap* userMap = place(mapId);
    AreaContainer* area = Game::getMainContainer()->getAreaContainer();
    Clip* clip = userMap && area ? area->getMapClip(*userMap->getMap()) : nullptr;
    if (!clip)
        return;
    clip->setTouchable(enable);
    AreaContainer::setEnabled(AreaContainer::getFilterContent(*clip), enable && userMap->isEnabled());
}

}

TutorController::TutorController() = default;
TutorController::~TutorController() = default;

bool TutorController::isTutor()
{
    return level() < FIRST_FREE_LEVEL;
}

void TutorController::onMade()
{
    Disposable::onMade();
    auto listen = [this](const char* type, auto listener) {
        EventController::addEventListener(Game::getInstance(), type, Callback(this, listener));
    };
    listen(CommonWindowEvent::SHOW_FINISH, &TutorController::onWindowShow);
    listen(CommonWindowEvent::HIDE, &TutorController::onWindowHide);
    listen(GameEventTypes::TO_AREA, &TutorController::onToArea);
    listen(GameEventTypes::TO_PVP_AREA, &TutorController::onToPVPArea);
}

void TutorController::dispose()
{
    removeTutorArrow();
    if (blinds)
        breakScene();
    Disposable::dispose();
}

// Lessons

void TutorController::showWindow()
{
    TutorWindow2::of();
}

void TutorController::showWindow(Lesson& lesson, bool firstTutor)
{
    CurTutorWindow::of(lesson, firstTutor);
}

void TutorController::onLevelStart(GameFieldController& controller)
{
    if (level() == 1)
        showWindow(lessons.getFirst(), true);
    if (Game::getUser()->isTutorDisabled())
        return;
    if (Lesson* lesson = lessons.find(controller.getLevel()->getTutorObject()))
        showWindow(*lesson);
    // The level being played is a copy.
    if (Level* stored = Game::getStaticData()->getLevels()->getById(controller.getLevel()->getId()))
        stored->onTutor();
}

// The arrow

void TutorController::addTargetArrow(DisplayObjectContainer& parent, Point point, double scale,
                                     double degrees)
{
    removeTutorArrow();
    Ref<ClipAnim> arrow = $anim("tutor_arrow", {}, ClipAnim::DEFAULT_ANIM, false);
    if (!arrow)
        return;
    arrow->setTouchable(false);
    arrow->moveTo(point);
    arrow->setScale(scale);
    arrow->setRotation(degrees * std::numbers::pi / 180);
    parent.addChild(arrow);
    targetArrow = arrow;
}

// A turned phone gives the target a new place.
void TutorController::addArrowAbove(DisplayObject& target, double height)
{
    addTargetArrow(*target.parent(), {}, IN_WINDOW);
    ClipAnim* arrow = targetArrow.get();
    if (!arrow)
        return;
    auto place = [arrow, height, target = Ref(&target)] {
        arrow->moveTo({target->x(), target->y() - height});
    };
    EventController::addEventListener(Game::getStage(), Stage::RESIZE, Callback(arrow, place));
    place();
}

void TutorController::removeTutorArrow()
{
    if (Ref<ClipAnim> arrow(targetArrow.get()); arrow)
        arrow->removeFromParent(true);
}

// On the map

void TutorController::onGameStart()
{
    letGo();
    if (level() == 1)
        Game::getMainContainer()->getWindowContainer()->close();
    if (level() == 2) {
        leadToSecondPlace();
        disableEnableMap(FIRST_PLACE, false);
        for (const Ref<QuestIcon>& icon : hud().getQuestsPanel()->getIcons())
            onRedrawQuestIcon(*icon);
    }
    onToArea();
}

void TutorController::onToArea()
{
    // Also back from a level that was lost.
    if (level() == 1)
        return leadToMap(FIRST_PLACE);
    // The way to the second place is over, however fast the player came here.
    if (level() > 2)
        letGo();
    if (level() > LAST_QUEST_LEVEL)
        return;
    if (isFirstQuest(UserQuestState::ACTIVE)) {
        if (QuestIcon* icon = hud().getQuestsPanel()->getIconByQuest(*firstQuest()->getQuest()))
            addTargetArrow(*icon, besideIcon, 1, TO_LEFT);
    } else if (isFirstQuest(UserQuestState::FINISH)) {
        disableEnableMap(FIRST_PLACE, true);
        addTargetArrow(*hud().getPlayPanel(), {-50, 0}, 1, TO_RIGHT);
    }
}

// Nothing else can be touched then, so it must be there.
void TutorController::leadToMap(int mapId)
{
    const UserMap* userMap = place(mapId);
    AreaContainer* area = Game::getMainContainer()->getAreaContainer();
    if (!userMap || !area || !area->getMapClip(*userMap->getMap()))
        return;
    hud().setTouchable(false);
    area->targetToMap(*userMap->getMap());
    hud().getPlayPanel()->lockButton();
}

void TutorController::leadToSecondPlace()
{
    if (!isOpen(SECOND_PLACE))
        leadToMap(SECOND_PLACE);
}

void TutorController::letGo()
{
    hud().setTouchable(true);
    hud().getPlayPanel()->unlockButton();
}

void TutorController::onRedrawQuestIcon(QuestIcon& icon)
{
    if (level() > 2 || icon.getUserQuest().getQuest()->getId() != FIRST_QUEST)
        return;
    const bool isNew = icon.getUserQuest().getState() == UserQuestState::NOT_TAKEN;
    disableEnableMap(SECOND_PLACE, !isNew);
    if (isNew)
        addTargetArrow(icon, besideIcon, 1, TO_LEFT);
}

void TutorController::onToPVPArea()
{
    UserSettings& settings = *Game::getUser()->getSettings();
    if (settings.wasTutor(UserSettings::Tutor::PVP))
        return;
    PersWindow::ofBigWindow(HOST, $("pvp_tutor_title"), $("pvp_tutor_desc"),
                            Callback(this, [] { ChangeNameWindow::of(); }));
    settings.setTutor(UserSettings::Tutor::PVP);
}

// Windows

void TutorController::onWindowShow(Event& event)
{
    const Ref<CommonWindow> window = event.dataAs<Ref<CommonWindow>>();
    const auto* quest = dynamic_cast<QuestsWindow2*>(window.get());
    if (quest && quest->getQuest().getQuest()->getId() == FIRST_QUEST && level() <= LAST_QUEST_LEVEL)
        removeTutorArrow();
}

void TutorController::onWindowHide(Event& event)
{
    const Ref<CommonWindow> window = event.dataAs<Ref<CommonWindow>>();
    // Several levels may come at once, each with its window.
    const auto* levelUp = dynamic_cast<LevelUpWindow2*>(window.get());
    if (levelUp && level() == NAME_LEVEL && levelUp->getLevel().getLevel() == NAME_LEVEL &&
        !Game::getMainContainer()->getWindowContainer()->isClosingAll())
        ChangeNameWindow::of();
    if (level() != 2)
        return;

    if (levelUp) {
        leadToSecondPlace();
        disableEnableMap(FIRST_PLACE, false);
    } else if (dynamic_cast<MapLockedWindow2*>(window.get())) {
        // Who leaves it without opening the place may do something else first.
        letGo();
        if (!isOpen(SECOND_PLACE))
            disableEnableMap(FIRST_PLACE, true);
        else if (AreaContainer* area = Game::getMainContainer()->getAreaContainer())
            area->resetTarget();
    } else if (dynamic_cast<QuestsWindow2*>(window.get()) && isFirstQuest(UserQuestState::ACTIVE)) {
        disableEnableMap(SECOND_PLACE, true);
        removeTutorArrow();
    }
}

void TutorController::onGameEnterWindowShow(GameEnterWindow2& window)
{
    if (level() != 1)
        return;
    window.getBoosts().getContent().setTouchable(false);
    addArrowAbove(*window.getPlayButton(), ABOVE);
}

void TutorController::onMapLockedWindowShow(MapLockedWindow2& window)
{
    DisplayObject* ok = window.getOkButton();
    if (ok && window.getUserMap()->getMapId() == SECOND_PLACE)
        addArrowAbove(*ok, ABOVE);
}

void TutorController::onGameWinWindowTutor(GameWinWindow2& window, bool deleteArrowOnly)
{
    constexpr double chestHeight = 210;
    removeTutorArrow();
    if (deleteArrowOnly || level() > 2)
        return;
    if (DisplayObject* chest = window.getNextFreeChest())
        addArrowAbove(*chest, chestHeight + ABOVE);
    else
        addArrowAbove(*window.getNextButton(), ABOVE);
}

void TutorController::onGameTargetsFailWindowShow(DisplayObject& wheelAnim)
{
    if (Game::getUser()->getSettings()->wasTutor(UserSettings::Tutor::WHEEL))
        return;
    const Rectangle place = wheelAnim.getBounds(wheelAnim.parent());
    addTargetArrow(*wheelAnim.parent(), {place.center().x, place.y}, IN_WINDOW);
}

}

#include "tests/moments/Homebody.h"

#include "customDisplayObjects/ClipCommon.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "gui/MapPreloader.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "tests/moments/Together.h"

#include <algorithm>
#include <iostream>

namespace quenbrook {

namespace {

// Seconds of the game.
constexpr double LONGEST_WAY = 400;
constexpr double LONGEST_LOCK = 45;
// What opens by itself on the map has come then.
constexpr double SETTLED = 3;
constexpr int MOVES_OF_A_LEVEL = 3;

std::vector<CommonWindow*> shownWindows()
{
    std::vector<CommonWindow*> found;
    const WindowContainer* layer = Game::getMainContainer()->getWindowContainer();
    for (int i = 0; layer && i < layer->numChildren(); ++i)
        if (auto* window = dynamic_cast<CommonWindow*>(layer->getChildAt(i));
            window && !window->isOverlay() && window->isShown())
            found.push_back(window);
    return found;
}

}

std::string Homebody::place()
{
    const MainContainer& screens = *Game::getMainContainer();
    std::string names = screens.inGame()      ? "LEVEL"
                        : screens.inArea()    ? "MAP"
                        : screens.inPVPArea() ? "DUELS"
                                              : "LOADING";
    if (MapPreloader::getInstance())
        names += " CURTAIN";
    for (const CommonWindow* window : shownWindows())
        names += " " + window->getClassName();
    return names;
}

void Homebody::look()
{
    const std::string present = place();
    if (!seen.insert(present).second)
        return;
    std::cout << present << std::endl;
    std::vector<std::string> names;
    for (const CommonWindow* window : shownWindows())
        names.push_back(window->getClassName());
    if (const std::string fault = Together::faultOf(Game::getMainContainer()->inGame(), names);
        !fault.empty())
        faults.insert(fault);
}

bool Homebody::rests()
{
    const MainContainer& screens = *Game::getMainContainer();
    return screens.inArea() && screens.getHudContainer() && !topWindow() && !MapPreloader::getInstance() &&
           Game::getStage()->touchable();
}

void Homebody::goHome()
{
    findTheMap();
    for (const std::string& fault : faults)
        ADD_FAILURE() << fault;
}

void Homebody::findTheMap()
{
    double locked = 0;
    double resting = 0;
    constexpr double GLANCE = 0.5;
    for (double passed = 0; passed < LONGEST_WAY && !HasFailure(); passed += GLANCE) {
        look();
        resting = rests() ? resting + GLANCE : 0;
        locked = Game::getStage()->touchable() || !answers().empty() ? 0 : locked + GLANCE;
        ASSERT_LT(locked, LONGEST_LOCK) << "touches stay locked at " << place();
        if (resting >= SETTLED)
            return playFromTheMap();
        if (resting == 0 && locked == 0)
            goOnALittle();
        wait(GLANCE);
    }
    FAIL() << "there is no way to the map from " << place();
}

void Homebody::goOnALittle()
{
    if (!answers().empty())
        return touchPanel(answers()[0]->getBounds(&Overlay::current()).center());
    if (MapPreloader::getInstance()) {
        // One of them asks to try again.
        for (const ClipCommon* button : buttons())
            if (!button->isIn(*Game::getMainContainer()))
                return touch(Fingers::middleOf(*button));
        return;
    }
    if (topWindow() && topWindow()->isShown())
        goOn();
    else if (!topWindow() && Game::getMainContainer()->inGame())
        playLevelOn();
    else if (!topWindow() && !Game::inArea())
        leaveScreen();
}

// The league leads back in its lower left corner, the loading screen with its largest button.
void Homebody::leaveScreen()
{
    const bool isLeague = Game::getMainContainer()->inPVPArea();
    const auto rank = [&](const ClipCommon* button) {
        const Rectangle place = button->getBounds(Game::getStage());
        return isLeague ? place.x - place.y : -place.width * place.height;
    };
    const std::vector<const ClipCommon*> all = buttons();
    if (!all.empty())
        touch(Fingers::middleOf(**std::ranges::min_element(all, {}, rank)));
}

void Homebody::playLevelOn()
{
    GameFieldController* level = GameFieldController::getInstance();
    if (!level || !level->getStats() || level->isFinished())
        return;
    if (level->getStats()->getMovesLeft() > MOVES_OF_A_LEVEL)
        level->getStats()->setMoves(MOVES_OF_A_LEVEL);
    // Whoever holds a boost puts it back.
    if (level->getCurrentBoost()) {
        for (const ClipCommon* button : buttons())
            if (button->name() == "close")
                return touch(Fingers::middleOf(*button));
    } else if (!playMove() && !level->getCanvas()->isLocked()) {
        goOn();
    }
}

void Homebody::playFromTheMap()
{
    // An open panel takes the first touch.
    for (int tries = 0; tries < 3 && !HasFailure(); ++tries) {
        goOn();
        if (waitUntil([] { return !rests(); }, 10))
            return;
    }
    FAIL() << "nothing comes of playing on from " << place();
}

}

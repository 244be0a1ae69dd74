/*
 * Goes from the canvas through controller and screen to the boosts panel, and gives null if the
 * screen or the panel is absent.
 */
#include "game/canvas/BoostIcon.h"

#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"

namespace quenbrook {

Sprite* getBoostIcon(const GameFieldCanvas& canvas, const Item& boost)
{
    GameContainer* screen = canvas.getController().getContainer();
    BoostsPanel* panel = screen ? screen->getBoostsPanel() : nullptr;
    return panel ? panel->getBoostIcon(boost) : nullptr;
}

}

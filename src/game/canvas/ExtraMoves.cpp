/*
 * Takes moves that the stats hold already back out and then shows them arriving: start plays a
 * banner, fly carries a particle trail to the targets panel, and countUp puts the moves back while
 * the shown number climbs. Without a game container only the counting is left. The callbacks hold
 * a Ref to the object, so it lives through its tweens even when the caller keeps none.
 */
#include "game/canvas/ExtraMoves.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double BANNER_STEP = 100;
constexpr double FLIGHT_TIME = 2;
constexpr double COUNT_TIME = 0.5;
constexpr double FADE_TIME = 0.2;

const char* bannerOf(int moves)
{
    switch (moves) {
    case 20:
        return "bust_twenty_turns";
    case 10:
        return "bust_ten_turns";
    case 1:
        return "bust_one_turns";
    default:
        return "bust_five_turns";
    }
}

TargetsPanel* panelOf(const GameFieldCanvas& canvas)
{
    GameContainer* screen = canvas.getController().getContainer();
    return screen ? screen->getTargetsPanel() : nullptr;
}

}

void ExtraMoves::start(int index)
{
    GameStats& stats = *canvas.getController().getStats();
    // The item's moves are in the total by now, so they come off first: with 15 left and an item
    // of 5 the count drops to 10 and climbs back to 15.
    stats.setMoves(stats.getMovesLeft() - item->getValue());
    GameContainer* screen = canvas.getController().getContainer();
    if (!screen)
        return countUp();

    Stage& stage = *Game::getStage();
    // Index 1 is the middle of the stage, 0 stands 100 to the left and 2 stands 100 to the right.
    const Point from = {stage.stageWidth() / 2.0 + (index - 1) * BANNER_STEP, stage.stageHeight() / 2.0};
    EffectsContent::playAnimationOnSprite($anim(bannerOf(item->getValue()), {}, "idle"), from, stage);
    fly(ParticleTrail(*screen, $anim("bust_turns_p", {}, "idle"), "particle_bust_turns",
                      "hud_new/particles/particle_boost_turns.png", from),
        from);
}

void ExtraMoves::fly(ParticleTrail trail, Point from)
{
    TargetsPanel* panel = panelOf(canvas);
    // Without a panel the trail stays in place for the whole flight, and the counting still
    // follows.
    const Point to = panel ? panel->getTurnsTargetPoint() : from;
    auto land = [keep = Ref(this), trail] {
        trail.end(FADE_TIME);
        Game::getSoundController()->addMoves();
        keep->countUp();
    };
    tween(FLIGHT_TIME)
        .onUpdate(Callback(&canvas, [=](double part) { trail.moveTo(from + (to - from) * part); }))
        .onComplete(Callback(&canvas, land))
        .start();
}

void ExtraMoves::countUp()
{
    auto count = [keep = Ref(this)](double value) {
        // The tween gives fractions, but only whole moves are added: at 2.7 two of them, at 2.9
        // none, at 3.1 one more.
        const int growth = static_cast<int>(value) - keep->counted;
        if (growth <= 0)
            return;
        keep->counted += growth;
        keep->canvas.getController().getStats()->addMoves(growth);
        if (TargetsPanel* panel = panelOf(keep->canvas))
            panel->updateMoves();
    };
    tween(COUNT_TIME).to(item->getValue()).onUpdate(Callback(&canvas, count)).onComplete(onComplete).start();
}

}

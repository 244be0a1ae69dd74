// Destroyed pieces that the level asks for fly to the targets panel.

#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/GameFieldDestroy.h"
#include "game/gameObjects/GameCellStone.h"
#include "gui/containers/GameContainer.h"
#include "platform/tween/Tween.h"
#include "utils/Bezye.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// Seconds
constexpr double PRESS_TIME = 0.15;
constexpr double MIN_FLIGHT_TIME = 1;
constexpr double MAX_FLIGHT_TIME = 1.6;
constexpr double LANDING_TIME = 0.2;

// The piece ducks before it takes off.
constexpr double PRESS_DEPTH = 10;
constexpr double PRESS_SCALE = 0.85;
constexpr double FLIGHT_SCALE = 0.75;
constexpr double MAX_SPIN = 5; // degrees a step

double between(double min, double max)
{
    return min + (max - min) * Random::general().next();
}

// The level screen, so that pieces fly over the panels.
DisplayObjectContainer& skyOf(GameFieldCanvas& canvas)
{
    GameContainer* screen = canvas.getController().getContainer();
    return screen ? static_cast<DisplayObjectContainer&>(*screen) : canvas;
}

}

void GameFieldDestroy::flyToTargets(Timeline* waited, const ObjectDestroyInfo& info, double delay)
{
    GameObject& piece = *info.getGameObject();
    if (flying.insert(&piece).second)
        canvas.getCollectingCount()[piece.getType()] += piece.getCount();
    piece.setTouchable(false);

    const Point from = skyOf(canvas).globalToLocal(piece.localToGlobal({}));
    auto lift = [piece = Ref(&piece)] {
        if (auto* paving = dynamic_cast<GameCellStone*>(piece.get()))
            paving->setContentClip(paving->getSlab());
    };
    auto takeOff = [keep = Ref(this), info, from] { keep->fly(info, from); };
    auto press = tween(piece, PRESS_TIME)
                     .scale(PRESS_SCALE)
                     .y(piece.y() + PRESS_DEPTH)
                     .delay(delay)
                     .onStart(Callback(&canvas, lift))
                     .onComplete(Callback(&canvas, takeOff));
    if (waited)
        waited->insert(press, 0);
    else
        press.start();
}

void GameFieldDestroy::fly(const ObjectDestroyInfo& info, Point from)
{
    Ref<GameObject> piece(info.getGameObject());
    onDestroyObject(info);
    const Point bend{between(-100, 100), -between(150, 400)};
    const double spin = MathExt::getRadians(between(-MAX_SPIN, MAX_SPIN));
    skyOf(canvas).addChild(piece);
    piece->moveTo({from.x, from.y + PRESS_DEPTH});
    piece->setScale(FLIGHT_SCALE);

    // The target moves when the phone is turned.
    auto onWay = [&board = canvas, piece, from, bend, spin](double part) {
        const Point to = board.getController().getCollectTargetPoint(*piece);
        piece->moveTo(Bezye(from, (from + to) * 0.5 + bend, to).get(part));
        piece->setRotation(piece->rotation() + spin);
    };
    Timeline flight;
    flight.append(
        tween(between(MIN_FLIGHT_TIME, MAX_FLIGHT_TIME)).ease(linear).onUpdate(Callback(&canvas, onWay)));
    flight.append(tween(piece, LANDING_TIME).scale(0));
    flight.onComplete(Callback(&canvas, [keep = Ref(this), piece] { keep->onLanded(*piece); })).play();
}

void GameFieldDestroy::onLanded(GameObject& piece)
{
    std::map<int, int>& collecting = canvas.getCollectingCount();
    if (auto count = collecting.find(piece.getType()); count != collecting.end()) {
        count->second -= piece.getCount();
        if (count->second <= 0)
            collecting.erase(count);
    }
    canvas.getController().onCollect(piece);
    piece.free();
    if (collecting.empty())
        onCompleteCollecting();
}

}

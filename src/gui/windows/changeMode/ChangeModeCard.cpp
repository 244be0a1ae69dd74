/*
 * Turns a two-sided card by rotating a Sprite3D about its vertical axis: angle 0 shows the back,
 * TURNED the face. Both kinds of turn go to EDGE_ON, where showSide can swap the visible side
 * unnoticed, and then on. start runs their timeline, keeps it in turning for setMode to stop, and
 * makes the promise that CardFan waits for.
 */
#include "gui/windows/changeMode/ChangeModeCard.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "gui/components/hint/Hint.h"
#include "gui/quests/CardClip.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Sprite3D.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "staticData/mapMods/MapMode.h"
#include "swfParser/Builders.h"
#include "userData/maps/UserMap.h"

#include <numbers>

namespace quenbrook {

namespace {

constexpr double EDGE_ON = std::numbers::pi / 2;
constexpr double TURNED = std::numbers::pi;

ObjectTween<Sprite3D> turnTo(Sprite3D& content, double angle, double seconds)
{
    return tween(content, seconds)
        .property(
            "rotationY", [](Sprite3D& s) { return s.rotationY(); },
            [](Sprite3D& s, double value) { s.setRotationY(value); }, angle);
}

}

ChangeModeCard::ChangeModeCard(UserMap& userMap, MapMode& mapMode) : userMap(&userMap), mapMode(&mapMode) {}

ChangeModeCard::~ChangeModeCard() = default;

void ChangeModeCard::onMade()
{
    Clip::onMade();
    content = addChild(make<Sprite3D>());
    setMode(*mapMode);
}

void ChangeModeCard::setMode(MapMode& value)
{
    // A turn still running would go on rotating the content and swapping the sides under the new
    // mode.
    turning.stop();
    mapMode = Ref(&value);
    faceUp = false;
    SpriteUtils::removeAllChilds(content.get());
    back = content->addChild($clip("card_back"));
    face = content->addChild(make<CardClip>(*userMap->getMap(), value, 1, false));
    // It is seen from behind.
    face->setScaleX(-1);
    Hint::textHint(face.get(), value.getName());
    content->setRotationY(0);
    showSide();
}

void ChangeModeCard::showSide()
{
    face->setVisible(faceUp);
    back->setVisible(!faceUp);
}

Promise<> ChangeModeCard::start(Timeline turn)
{
    Deferred<> turned;
    turn.onComplete(Callback([turned] { turned.resolve(); })).owner(this);
    startIn(turning, turn);
    // CardFan waits for its cards' turns before it slides them, so a card off the stage is
    // finished here rather than left to hold them up.
    if (!stage())
        turning.finish();
    return turned.promise();
}

Promise<> ChangeModeCard::turn(double delay, bool needSound)
{
    constexpr double HALF = 0.3;
    // Changes before the delay and the motion, so isFaceUp tells the side to come and turnAll does
    // not turn the card twice.
    faceUp = !faceUp;
    auto begin = [needSound] {
        if (needSound)
            Game::getSoundController()->playCardTurnIn();
    };
    Timeline turn;
    // A leap that is cut short ends here.
    turn.append(turnTo(*content, EDGE_ON, HALF).scale(1).y(0).ease(linear).onStart(Callback(begin)));
    turn.call(Callback(this, &ChangeModeCard::showSide));
    turn.append(turnTo(*content, faceUp ? TURNED : 0, HALF).ease(linear));
    return start(turn.delay(delay));
}

// Takes 0.16 + 0.1 + 0.15 = 0.41: edge on, over with a leap of 20 at scale 1.3, then back down.
Promise<> ChangeModeCard::turnNew()
{
    constexpr double LEAP = 20;
    faceUp = !faceUp;
    Game::getSoundController()->playCardTurnIn();
    Timeline turn;
    turn.append(turnTo(*content, EDGE_ON, 0.16).ease(quadInOut));
    turn.call(Callback(this, &ChangeModeCard::showSide));
    turn.append(turnTo(*content, faceUp ? TURNED : 0, 0.1).scale(1.3).y(-LEAP));
    turn.append(tween(content, 0.15).scale(1).y(0).ease(quadIn));
    return start(turn);
}

}

#include "gui/hud/targetsPanel/ScoreRing.h"

#include "customDisplayObjects/ClipAnim.h"
#include "game/GameStats.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Quad.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <numbers>

namespace quenbrook {

namespace {

constexpr double MIN_ANGLE = 20;
constexpr double MAX_ANGLE = 320;
constexpr double starRadius = 80;
constexpr double radius = 120;
constexpr double fillTime = 0.7;

double radians(double degrees)
{
    return degrees * std::numbers::pi / 180;
}

}

ScoreRing::ScoreRing(Clip& score, GameStats& stats) : score(&score), stats(&stats) {}

ScoreRing::~ScoreRing() = default;

void ScoreRing::onMade()
{
    Disposable::onMade();
    firstHalf = maskHalf("bar_left", 0);
    secondHalf = maskHalf("bar_right", -radius);
    for (int star : {1, 2, 3}) {
        Clip& mark = score->need<Clip>("star_" + std::to_string(star));
        const double angle = radians(90 + angleOf(stats->getLevel().getTargets().getStars()[star - 1]));
        mark.moveTo(Point{std::cos(angle), std::sin(angle)} * starRadius);
        mark.need("enable").setVisible(false);
    }
}

// Each half shows as far as its window has turned.
Ref<DisplayObject> ScoreRing::maskHalf(const char* bar, double x)
{
    Ref<Sprite> window = make<Sprite>();
    window->addChild(make<Quad>(radius, 2 * radius))->moveTo({x, -radius});
    window->setTouchable(false);
    score->addChild(window);
    score->need(bar).setMask(window);
    return window;
}

double ScoreRing::angleOf(int reached) const
{
    const int most = stats->getMaxScore();
    const double part = most > 0 ? double(reached) / most : 1;
    return std::min(MAX_ANGLE, MIN_ANGLE + (MAX_ANGLE - MIN_ANGLE) * part);
}

void ScoreRing::update()
{
    startIn(filling, tween(fillTime)
                         .from(shownAngle)
                         .to(angleOf(stats->getScore()))
                         .ease(linear)
                         .onUpdate(Callback(this, &ScoreRing::show)));
}

void ScoreRing::show(double angle)
{
    shownAngle = angle;
    firstHalf->setRotation(radians(std::min(angle, 180.0)));
    secondHalf->setRotation(std::max(radians(angle - 180), secondHalf->rotation()));
    for (int star : {1, 2, 3}) {
        const bool isEarned = stats->getStars() >= star;
        Clip& mark = score->need<Clip>("star_" + std::to_string(star));
        mark.need("enable").setVisible(isEarned);
        mark.need("disable").setVisible(!isEarned);
        if (isEarned && star > curStar)
            light(star);
    }
}

void ScoreRing::light(int star)
{
    curStar = star;
    Clip& mark = score->need<Clip>("star_" + std::to_string(star));
    ButtonClipOver::onSomeTouch(mark);
    if (Ref<ClipAnim> flash = $anim("star_anim"))
        SpriteUtils::playAndRemove(flash.get(), score.get(), {mark.x(), mark.y()});
}

}

#include "gui/components/Firework.h"

#include "core/Game.h"
#include "platform/base/Numbers.h"
#include "platform/base/Random.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Stage.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/tween/DelayedCalls.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// Seconds
constexpr double LONGEST_PAUSE = 0.3;
constexpr double BURST_TIME = 0.12;
constexpr double BURNING_TIME = 2;

}

void Firework::onMade()
{
    Clip::onMade();
    setTouchable(false);
}

void Firework::start()
{
    active = true;
    Game::getStage()->addChild(*this);
    planBurst();
}

void Firework::free()
{
    stop();
    after(BURNING_TIME, Callback(this, [this] { removeFromParent(true); }));
}

void Firework::planBurst()
{
    after(Random::current().next() * LONGEST_PAUSE, Callback(this, &Firework::burst));
}

void Firework::burst()
{
    if (active)
        planBurst();
    Ref<ParticleSystem> stars = addChild(
        $particle("particle_fouer", Resources::getAssetManager().getTexture("hud_new/particles/star_1.png")));
    stars->moveTo(randomPoint());
    stars->start(BURST_TIME);
    after(BURST_TIME + BURNING_TIME,
          Callback(stars.get(), [stars = stars.get()] { stars->removeFromParent(true); }));
}

Point Firework::randomPoint() const
{
    auto between = [](double middle, double from, double length, int stageLength) {
        return MathExt::getRandom(cut(std::max(0.0, middle + from)),
                                  cut(std::min<double>(middle + from + length, stageLength)));
    };
    const Stage& stage = *Game::getStage();
    return {double(between(stage.stageWidth() / 2.0, rect.x, rect.width, stage.stageWidth())),
            double(between(stage.stageHeight() / 2.0, rect.y, rect.height, stage.stageHeight()))};
}

}

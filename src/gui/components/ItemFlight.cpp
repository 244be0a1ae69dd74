#include "gui/components/ItemFlight.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "gui/components/ParticleTrail.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "utils/Bezye.h"

namespace quenbrook {

namespace {

constexpr double FLIGHT_TIME = 1;
constexpr double FADE_TIME = 0.5;

}

Promise<> flyItem(const Item& item, Point from, Point middle, Point to)
{
    Ref<Clip> icon = item.getIcon(0.75);
    icon->setTouchable(false);
    const ParticleTrail trail(*Game::getStage(), icon, "particle_sboom", "hud_new/particles/super_boom.png",
                              from);
    auto land = [trail, icon = icon.get()] {
        trail.end(FADE_TIME);
        tween(icon, FADE_TIME).alpha(0).start();
    };
    return trail.fly(Bezye::through(from, middle, to), FLIGHT_TIME).then(Callback(icon.get(), land));
}

}

#include "gui/windows/gameWindows/LocationWindow.h"

#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/ClipLoader.h"
#include "gui/hud/Upright.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double CENTER_TOP = 220;
constexpr double CENTER_HEIGHT = 880;
// The close button stands there.
constexpr double BESIDE_TEXT = 190;
constexpr double WIDEST_TEXT = 1500;
constexpr double pictureScale = 2.28;

}

LocationWindow::LocationWindow(const char* symbol, const char* sparksName)
    : ShadeWindow($clip(symbol)), sparksName(sparksName)
{
}

LocationWindow::~LocationWindow() = default;

void LocationWindow::onMade()
{
    if ((sparks = $anim(sparksName, {}, "open"))) {
        sparks->setScale(2);
        sparks->setTouchable(false);
        sparks->stop();
        getContent().need<Clip>("sparks_anim").addChild(sparks);
    }
    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& hidden :
         Objects{part("txt_desc"), part("btn_close"), topBack, center, okButton})
        hidden->setAlpha(0);
    lockWindow();
}

void LocationWindow::onStageResize()
{
    const Point area = contentArea();
    part("txt_desc")->setWidth(std::min(WIDEST_TEXT, area.x - 2 * BESIDE_TEXT));
    ShadeWindow::onStageResize();
    topBack->setWidth(area.x);
    // Its origin is its middle.
    center->moveTo({area.x / 2, CENTER_TOP + CENTER_HEIGHT / 2 + loweredMiddle(area)});
    getContent().need("sparks_anim").moveTo({area.x / 2, area.y / 2});
    if (sparks)
        sparks->setScale(std::max(area.x / 900, area.y / 650));
}

Ref<ClipLoader> LocationWindow::addPicture(const Map& map) const
{
    return center->need<Clip>("img").addChild(map.getMapMovie(pictureScale));
}

void LocationWindow::showWithPicture(const Map& map)
{
    takePlace();
    addPicture(map)->whenSettled().then(Callback(this, [this] { show(false, 0); }));
}

void LocationWindow::onShow()
{
    showShades();
    after(0.2, Callback(this, &LocationWindow::popCenter));
    AnimHelper::showTop({topBack, part("btn_close")}, topBack->height()).then(Callback(this, [this] {
        onBarShown();
    }));
}

void LocationWindow::popCenter()
{
    Timeline popping;
    popping.append(tween(center, 0.3).scale(0, 1.18).alpha(0, 1));
    for (auto [scale, time] : {std::pair{0.98, 0.15}, {1.02, 0.15}, {1.0, 0.2}})
        popping.append(tween(center, time).scale(scale));
    popping.owner(this).play();
}

}

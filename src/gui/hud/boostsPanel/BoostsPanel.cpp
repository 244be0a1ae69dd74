#include "gui/hud/boostsPanel/BoostsPanel.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/GameFieldController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "gui/components/BackGlass.h"
#include "gui/hud/boostsPanel/BoostIcon.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "staticData/levels/Level.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// In the panel's own units, of which the stage is 1300 high.
constexpr double HEIGHT = 1300;
constexpr double glassThickness = 350;
constexpr double glassBeyond = 100;
constexpr Point columnPlace{100, 0};
constexpr size_t SLOTS = 5;
constexpr double iconX = 40;
constexpr double slotsTop = 15;
// Of an icon with its badge and some air.
constexpr double iconHeight = 210;
constexpr double buttonDistance = 200;
constexpr double slideTime = 0.5;

// How much of the screen's width the panel takes.
double panelWidth(double stageWidth)
{
    return MathExt::clampLine(1730, 256, 2310, 270)(stageWidth);
}

}

BoostsPanel::BoostsPanel(GameFieldController& controller) : controller(&controller) {}

BoostsPanel::~BoostsPanel() = default;

void BoostsPanel::onMade()
{
    Clip::onMade();
    content = addChild(make<Clip>());
    back = content->addChild(make<BackGlass>(HEIGHT, glassWidth(), BackGlass::RIGHT));
    column = content->addChild(make<Clip>());
    column->moveTo(columnPlace);
    for (const Ref<Item>& boost : controller->getLevel()->getAllBoostsSort())
        icons.push_back(column->addChild(make<BoostIcon>(*boost, *controller.get())));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &BoostsPanel::update));
    onStageResize();
}

void BoostsPanel::free()
{
    sliding.stop();
    removeFromParent(true);
}

void BoostsPanel::update()
{
    for (const Ref<BoostIcon>& icon : icons)
        icon->draw();
}

Sprite* BoostsPanel::getBoostIcon(const Item& item) const
{
    const auto found =
        std::ranges::find(icons, &item, [](const Ref<BoostIcon>& icon) { return icon->getItem(); });
    return found == icons.end() ? nullptr : found->get();
}

// Places

double BoostsPanel::layoutScale() const
{
    return Game::getStage()->stageHeight() / HEIGHT;
}

double BoostsPanel::glassWidth() const
{
    const MobileUtils& device = *Mobile::getUtils();
    return glassThickness + (device.isIPhoneXVariant() ? 250 / device.getContainerScale() : 0);
}

double BoostsPanel::getNeedX() const
{
    return Game::getStage()->stageWidth() - (glassWidth() - glassBeyond) * layoutScale();
}

PanelMargins BoostsPanel::offset() const
{
    const double scale = layoutScale();
    const double width = nearest(panelWidth(Game::getStage()->stageWidth() / scale)) * scale;
    return {.right = width + 5 + Mobile::getUtils()->getSafeArea().right};
}

void BoostsPanel::onStageResize()
{
    sliding.finish();
    content->setScale(layoutScale());
    back->setSize(HEIGHT, glassWidth());
    moveTo({getNeedX(), 0});
    placeIcons();
    if (boostUse)
        boostUse->moveTo({panelWidth(Game::getStage()->stageWidth() / layoutScale()) / 2, HEIGHT / 2});
}

// Few stand in the middle, and more than there are slots move together.
void BoostsPanel::placeIcons()
{
    const size_t slots = std::max(SLOTS, icons.size());
    const double step = nearest((HEIGHT - 50) / slots);
    const double before = double(slots - icons.size()) / 2;
    for (size_t i = 0; i < icons.size(); ++i) {
        icons[i]->moveTo({iconX, (i + before + 0.5) * step + slotsTop});
        icons[i]->setScale(std::min(1.0, step / iconHeight));
    }
}

// Aiming on phones

void BoostsPanel::drawBoostUse()
{
    boostUse = content->addChild($clip("boost_use"));
    Clip& apply = boostUse->need<Clip>("apply");
    Clip& close = boostUse->need<Clip>("close");
    apply.moveTo({0, -buttonDistance});
    close.moveTo({0, buttonDistance});
    for (Clip* button : {&apply, &close})
        button->setHitRect(0, 0, 0, 0);
    apply.setOnClickCallback(Callback(this, [this] { controller->onBoostApplyUse(); }));
    close.setOnClickCallback(Callback(this, [this] { controller->onBoostCancelUse(); }));
}

void BoostsPanel::showBoostUse(Item& item)
{
    if (!BUILD_MOBILE)
        return;
    if (!boostUse)
        drawBoostUse();
    Clip& picture = boostUse->need<Clip>("boost");
    SpriteUtils::removeAllChilds(&picture);
    picture.addChild(item.getIcon(2));
    isAiming = true;
    onStageResize();
    slideBoostUse(true);
}

void BoostsPanel::hideBoostUse()
{
    // Boosts for the whole board are never aimed.
    if (!std::exchange(isAiming, false) || isDisposed())
        return;
    onStageResize();
    slideBoostUse(false);
}

void BoostsPanel::slideBoostUse(bool isIn)
{
    const double distance = panelWidth(Game::getStage()->stageWidth() / layoutScale());
    const double usePlace = boostUse->x();
    Clip* coming = isIn ? boostUse.get() : column.get();
    Clip* going = isIn ? column.get() : boostUse.get();
    for (Clip* part : {coming, going}) {
        part->setVisible(true);
        part->setTouchable(false);
    }
    auto slide = [this, distance, usePlace, isIn](double part) {
        const double shown = isIn ? part : 1 - part;
        boostUse->setX(usePlace + distance * (1 - shown));
        column->setX(columnPlace.x + distance * shown);
    };
    startIn(sliding,
            tween(slideTime).onUpdate(Callback(this, slide)).onComplete(Callback(this, [coming, going] {
                coming->setTouchable(true);
                going->setVisible(false);
            })));
}

}

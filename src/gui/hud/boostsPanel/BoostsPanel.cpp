#include "gui/hud/boostsPanel/BoostsPanel.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/GameFieldController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "gui/components/BackGlass.h"
#include "gui/hud/Upright.h"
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

// In the panel's own units, of which the stage is 1300 high. Upright it is 1800 wide.
constexpr double HEIGHT = 1300;
constexpr double uprightScale = 0.5;
constexpr double glassThickness = 350;
constexpr double glassBeyond = 100;
constexpr Point columnPlace{100, 0};
constexpr size_t SLOTS = 5;
constexpr double besideColumn = 50;
constexpr double columnX = 40;
constexpr double columnTop = 15;
// The button of the settings stands before a row.
constexpr double besideRow = 200;
constexpr double rowLeft = 100;
// Of an icon with its badge and some air.
constexpr double iconHeight = 210;
constexpr double buttonDistance = 200;
constexpr double slideTime = 0.5;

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
    return isUpright() ? uprightScale : Game::getStage()->stageHeight() / HEIGHT;
}

double BoostsPanel::length() const
{
    return isUpright() ? Game::getStage()->stageWidth() / layoutScale() : HEIGHT;
}

double BoostsPanel::thickness() const
{
    const Stage& stage = *Game::getStage();
    const double across = isUpright() ? stage.stageHeight() : stage.stageWidth();
    return MathExt::clampLine(1730, 256, 2310, 270)(across / layoutScale());
}

double BoostsPanel::glassWidth() const
{
    const MobileUtils& device = *Mobile::getUtils();
    return glassThickness + (device.isIPhoneXVariant() ? 250 / device.getContainerScale() : 0);
}

Point BoostsPanel::place() const
{
    const Stage& stage = *Game::getStage();
    if (isUpright())
        return {0,
                stage.stageHeight() - thickness() * layoutScale() - Mobile::getUtils()->getSafeArea().bottom};
    return {stage.stageWidth() - (glassWidth() - glassBeyond) * layoutScale(), 0};
}

PanelMargins BoostsPanel::offset() const
{
    const double taken = nearest(thickness()) * layoutScale() + 5;
    const SafeArea inset = Mobile::getUtils()->getSafeArea();
    return isUpright() ? PanelMargins{.bottom = taken + inset.bottom}
                       : PanelMargins{.right = taken + inset.right};
}

void BoostsPanel::onStageResize()
{
    sliding.finish();
    content->setScale(layoutScale());
    back->setType(isUpright() ? BackGlass::TOP : BackGlass::RIGHT);
    back->setSize(length(), glassWidth());
    moveTo(place());
    placeIcons();
    if (boostUse)
        placeBoostUse();
}

// Few stand in the middle, and more than there are slots move together.
void BoostsPanel::placeIcons()
{
    const size_t slots = std::max(SLOTS, icons.size());
    const double step = nearest((length() - (isUpright() ? besideRow : besideColumn)) / slots);
    const double before = double(slots - icons.size()) / 2;
    for (size_t i = 0; i < icons.size(); ++i) {
        const double along = (i + before + 0.5) * step;
        icons[i]->moveTo(isUpright() ? Point{along + rowLeft, thickness() / 2}
                                     : Point{columnX, along + columnTop});
        icons[i]->setScale(std::min(1.0, step / iconHeight));
    }
}

// Aiming on phones

void BoostsPanel::drawBoostUse()
{
    boostUse = content->addChild($clip("boost_use"));
    Clip& apply = boostUse->need<Clip>("apply");
    Clip& close = boostUse->need<Clip>("close");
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

// Both stand in the middle of the glass, one beside or below the other.
void BoostsPanel::placeBoostUse()
{
    const Point along = isUpright() ? Point{buttonDistance, 0} : Point{0, -buttonDistance};
    boostUse->need("apply").moveTo(along);
    boostUse->need("close").moveTo(along * -1);
    const double middle = thickness() / 2;
    boostUse->moveTo(isUpright() ? Point{length() / 2, middle} : Point{middle, length() / 2});
}

void BoostsPanel::slideBoostUse(bool isIn)
{
    const Point outwards = isUpright() ? Point{0, thickness()} : Point{thickness(), 0};
    const Point usePlace{boostUse->x(), boostUse->y()};
    Clip* coming = isIn ? boostUse.get() : column.get();
    Clip* going = isIn ? column.get() : boostUse.get();
    for (Clip* part : {coming, going}) {
        part->setVisible(true);
        part->setTouchable(false);
    }
    auto slide = [this, outwards, usePlace, isIn](double part) {
        const double shown = isIn ? part : 1 - part;
        boostUse->moveTo(usePlace + outwards * (1 - shown));
        column->moveTo(columnPlace + outwards * shown);
    };
    startIn(sliding,
            tween(slideTime).onUpdate(Callback(this, slide)).onComplete(Callback(this, [coming, going] {
                coming->setTouchable(true);
                going->setVisible(false);
            })));
}

}

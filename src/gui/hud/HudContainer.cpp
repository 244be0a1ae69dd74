#include "gui/hud/HudContainer.h"

#include "core/Game.h"
#include "global/mobile/Mobile.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudBuffs.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/HudMoneyPanel.h"
#include "gui/hud/LeftPanel.h"
#include "gui/hud/PlayPanel.h"
#include "gui/hud/RightPanel.h"
#include "gui/hud/settingsPanel/SettingsPanel2.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Image.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

HudContainer::HudContainer() = default;
HudContainer::~HudContainer() = default;

void HudContainer::onMade()
{
    Clip::onMade();
    expAndEnergy = addChild(make<HudExpAndEnergy>(*this));
    moneyPanel = addChild(make<HudMoneyPanel>());
    bottomPanel = addChild(make<HudBottom>());
    leftPanel = addChild(make<LeftPanel>());
    buffs = addChild(make<HudBuffs>(*this));
    rightPanel = addChild(make<RightPanel>());
    playPanel = addChild(make<PlayPanel>());
    settingsPanel = addChild(make<SettingsPanel2>());
    // Its background reaches to the play button.
    bottomPanel->onStageResize();
    onStageResize();
}

AbstractSettingsPanel* HudContainer::getSettingsPanel() const
{
    return settingsPanel.get();
}

QuestsPanel* HudContainer::getQuestsPanel() const
{
    return leftPanel->getQuestsPanel();
}

OffersPanelScroll* HudContainer::getOffersPanel() const
{
    return rightPanel->getOffersPanel();
}

PVPMedalsPanel* HudContainer::getPVPMedalsPanel() const
{
    return leftPanel->getMedalsPanel();
}

PVPRightPanel* HudContainer::getPVPRightPanel() const
{
    return rightPanel->getPVPRightPanel();
}

DisplayObject* HudContainer::hitTest(Point localPoint)
{
    if (touchable())
        return Clip::hitTest(localPoint);
    setTouchable(true);
    const DisplayObject* hit = Clip::hitTest(localPoint);
    setTouchable(false);
    return hit ? this : nullptr;
}

// In a level they take a moment to go, and a duel begins without a curtain.
void HudContainer::setPanelsTouchable(bool value)
{
    for (DisplayObject* panel : std::initializer_list<DisplayObject*>{
             expAndEnergy.get(), moneyPanel.get(), bottomPanel.get(), leftPanel.get(), buffs.get(),
             rightPanel.get(), playPanel.get()})
        panel->setTouchable(value);
}

void HudContainer::toGame()
{
    setPanelsTouchable(false);
    playPanel->hide();
    settingsPanel->toGame();
    expAndEnergy->hide();
    moneyPanel->hide();
    bottomPanel->hide();
    leftPanel->toGame();
    buffs->hide();
    rightPanel->toGame();
}

void HudContainer::beforeToArea()
{
    rightPanel->beforeToArea();
}

void HudContainer::toArea()
{
    setPanelsTouchable(true);
    keepOrder(false);
    playPanel->show();
    settingsPanel->toArea();
    expAndEnergy->toArea();
    moneyPanel->show();
    bottomPanel->toArea();
    leftPanel->toArea();
    buffs->show();
    rightPanel->toArea();
}

void HudContainer::toPVPArea()
{
    setPanelsTouchable(true);
    keepOrder(true);
    playPanel->hide();
    settingsPanel->toPVPArea();
    expAndEnergy->toPVPArea();
    moneyPanel->hide();
    bottomPanel->toPVPArea();
    leftPanel->toPVPArea();
    buffs->show();
    rightPanel->toPVPArea();
}

void HudContainer::onLoaderOut()
{
    rightPanel->onLoaderOut();
}

void HudContainer::keepOrder(bool isPlayerAboveColumn)
{
    if ((getChildIndex(expAndEnergy.get()) > getChildIndex(leftPanel.get())) != isPlayerAboveColumn)
        swapChildren(*expAndEnergy, *leftPanel);
}

void HudContainer::updateCommunity()
{
    bottomPanel->updateCommunity();
}

void HudContainer::onBuffChange()
{
    expAndEnergy->updateBackLength();
}

void HudContainer::onStageResize()
{
    const SafeArea inset = Mobile::getUtils()->getSafeArea();
    for (DisplayObject* panel : std::initializer_list<DisplayObject*>{
             expAndEnergy.get(), bottomPanel.get(), leftPanel.get(), buffs.get(), settingsPanel.get()})
        panel->setX(inset.left);
    for (DisplayObject* panel : std::initializer_list<DisplayObject*>{moneyPanel.get(), rightPanel.get()})
        panel->setX(-inset.right);
    for (DisplayObject* panel : std::initializer_list<DisplayObject*>{
             expAndEnergy.get(), buffs.get(), moneyPanel.get(), leftPanel.get(), rightPanel.get()})
        panel->setY(inset.top);
    for (DisplayObject* panel : std::initializer_list<DisplayObject*>{bottomPanel.get(), settingsPanel.get()})
        panel->setY(-inset.bottom);
}

void HudContainer::moveEnergyToTop()
{
    dropLift();
    lifted = Game::getStage()->addChild(make<Sprite>());
    lifted->moveTo({5, 3});
    for (DisplayObject* panel : std::initializer_list<DisplayObject*>{expAndEnergy.get(), buffs.get()}) {
        panel->setVisible(true);
        lifted->addChild(SpriteUtils::getImageFromDisplayObject(panel));
        panel->setVisible(false);
    }
    after(1, Callback(lifted.get(), [layer = lifted.get()] { SpriteUtils::shake(layer, 5); }));
    lifting = after(2, Callback(this, &HudContainer::endLift));
}

void HudContainer::endLift()
{
    expAndEnergy->setVisible(true);
    buffs->setVisible(true);
    startIn(lifting, tween(lifted, 1).alpha(0).onComplete(Callback(this, &HudContainer::dropLift)));
}

void HudContainer::dropLift()
{
    lifting.stop();
    if (Ref<Sprite> layer = std::exchange(lifted, nullptr))
        layer->removeFromParent(true);
}

void HudContainer::dispose()
{
    dropLift();
    Clip::dispose();
}

}

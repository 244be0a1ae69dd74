/*
 * Shows a one-time explanation of energy recovery, with a dragon, a text and the picture of a
 * recovery item. of() builds and shows it, onMade fills the layout, and onShow records that it was
 * seen. EnergyAddWindow reads that record to decide whether to open it.
 */
#include "gui/windows/energy/EnergyTutorWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"

namespace quenbrook {

Ref<EnergyTutorWindow> EnergyTutorWindow::of()
{
    auto window = make<EnergyTutorWindow>();
    window->show();
    return window;
}

EnergyTutorWindow::EnergyTutorWindow()
    : CommonWindow($clip("energy_tutor_content"), {.params = {.contentScale = BUILD_PHONE ? 0.75 : 0.6}})
{
}

void EnergyTutorWindow::onMade()
{
    part<ClipText>("title")->setShrinkingText($("energy_recovery_rate"));
    part<ClipText>("desc")->setShrinkingText($("energy_tutor_desc"));
    CommonButton::ok(Callback(this, [this] { hide(); }))->replaceClip(getContent(), "btn");
    // The window also works without the dragon, in case the animation is not to be had.
    if (Ref<ClipAnim> dragon = $anim("dragon1", {}, "idle_2")) {
        dragon->setScale(1.5);
        part<Clip>("anim")->addChild(dragon);
    }
    const std::vector<Ref<Item>> items =
        Game::getStaticData()->getItems()->getByType(ItemType::ENERGY_REGENERATION_TIME);
    // The first item stands for all of its type; without one the icon's place stays empty.
    if (!items.empty())
        part<Clip>("icon")->addChild(items.front()->getIcon(1.5));
    CommonWindow::onMade();
}

void EnergyTutorWindow::onShow()
{
    // Recorded on showing and not on closing, so it counts as seen however the window is left.
    Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::ENERGY_REFILL);
}

}

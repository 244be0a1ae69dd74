/*
 * Explains how to change a mode: onMade fills a ready-made clip with title, text, OK button,
 * dragon animation and item icon, then lets CommonWindow finish.
 */
#include "gui/windows/changeMode/ChangeModeTutorWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<ChangeModeTutorWindow> ChangeModeTutorWindow::of()
{
    auto window = make<ChangeModeTutorWindow>();
    window->show();
    return window;
}

ChangeModeTutorWindow::ChangeModeTutorWindow()
    : CommonWindow($clip("change_mode_tutor_content"), {.params = {.contentScale = BUILD_PHONE ? 0.75 : 0.6}})
{
}

void ChangeModeTutorWindow::onMade()
{
    Clip& content = getContent();
    content.need<ClipText>("title").setShrinkingText($("change_mode"));
    content.need<ClipText>("desc").setShrinkingText($("tutor_change_mode"));
    CommonButton::ok(Callback(this, [this] { hide(); }))->replaceClip(content, "btn");
    // Without the animation the window still opens, just with an empty place for it.
    if (Ref<ClipAnim> dragon = $anim("dragon1", {}, "idle_2")) {
        dragon->setScale(1.5);
        content.need<Clip>("anim").addChild(dragon);
    }
    // The first entry is the price item that ChangeModeWindow2 uses for bookmark 0; an id without
    // an item leaves the icon's place empty.
    if (const Item* card = Game::getStaticData()->getItems()->getById(Settings::CHANGE_MODE_ITEMS->front()))
        content.need<Clip>("icon").addChild(card->getIcon(1.3));
    CommonWindow::onMade();
}

}

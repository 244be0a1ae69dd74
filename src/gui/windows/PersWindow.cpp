#include "gui/windows/PersWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "platform/display/Quad.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<PersWindow> PersWindow::ofBigWindow(int personId, const std::string& title, const std::string& text,
                                        Callback<> onClose)
{
    Ref<Clip> content = $clip("pers_common_big");
    content->need<ClipText>("title").setShrinkingText(title);
    content->need<ClipText>("text").setShrinkingText(text);
    auto& pers = content->need<Clip>("pers");
    pers.addChild(Settings::getPersonMovie(personId, 2, true));
    pers.setMask(make<Quad>(490, 714));

    auto window =
        make<PersWindow>(content, CommonWindowOptions{.params = {.contentScale = BUILD_PHONE ? 0.75 : 0.6}});
    window->setOnCloseCallback(std::move(onClose));
    Ref<CommonButton> ok = CommonButton::text(
        $("ok"), CommonButtonType::GREEN, Callback(window.get(), [self = window.get()] { self->hide(); }));
    ok->setWidth(300);
    ok->moveTo({410, 808});
    content->addChild(ok);
    window->show();
    return window;
}

}

#include "gui/windows/mobile/MobileCodeDeviceWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int LONGEST_CODE = 15;

}

Ref<MobileCodeDeviceWindow> MobileCodeDeviceWindow::of(OnConnect onConnectClick, Callback<> onClose)
{
    Ref<Clip> content = $clip("mobile_connect_content");
    const double scale = BUILD_MOBILE ? scaleToFit(*content, 100) : 0.5;
    auto window = make<MobileCodeDeviceWindow>(
        content, CommonWindowOptions{.params = {.contentScale = scale}, .onCloseBtn = std::move(onClose)},
        std::move(onConnectClick));
    window->show();
    return window;
}

MobileCodeDeviceWindow::MobileCodeDeviceWindow(Ref<Clip> content, CommonWindowOptions options,
                                               OnConnect onConnectClick)
    : CommonWindow(std::move(content), std::move(options)), onConnectClick(std::move(onConnectClick))
{
}

void MobileCodeDeviceWindow::onMade()
{
    CommonWindow::onMade();
    const std::pair<const char*, const char*> texts[] = {{"title", "code_window_mobile_title"},
                                                         {"desc", "code_window_mobile_desc2"},
                                                         {"step_0", "code_window_mobile_text_0"},
                                                         {"step_1", "code_window_mobile_text_1"}};
    for (auto [name, key] : texts)
        part<ClipText>(name)->setShrinkingText($(key));
    CommonButton::text($("confirm"), CommonButtonType::GREEN,
                       Callback(this, &MobileCodeDeviceWindow::confirm))
        ->replaceClip(getContent(), "btn");
    getContent().need("btn").setScale(1.45);

    input = make<CustomTextInput>(getContent().need<ClipText>("code"), false,
                                  Callback(this, &MobileCodeDeviceWindow::onFocusIn));
    input->setMaxChars(LONGEST_CODE);
    input->setText($("code_window_mobile_default_text"));
    input->addEventListener(TextInput::DEACTIVATE, Callback(this, [this] { input->clearFocus(); }));
}

void MobileCodeDeviceWindow::onFocusIn()
{
    if (!std::exchange(userClicked, true))
        input->setText("");
}

void MobileCodeDeviceWindow::confirm()
{
    const std::string code = input->text();
    if (!userClicked || code.empty())
        return;
    onConnectClick(code);
    hide();
}

void MobileCodeDeviceWindow::onHide()
{
    input->clearFocus();
}

}

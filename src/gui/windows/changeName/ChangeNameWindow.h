#pragma once

#include "customDisplayObjects/CustomTextInput.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The player's name, saved when its field is left, and picture.
class ChangeNameWindow : public CommonWindow {
public:
    // None where a network knows who plays.
    static Ref<ChangeNameWindow> of();

    using CommonWindow::CommonWindow;

    std::string getClassName() const override { return "ChangeNameWindow"; }

protected:
    void onMade() override;
    void onHide() override;

private:
    void drawTexts();
    void drawAvatar();
    void onFocusIn();
    void onFocusOut();
    void onAvatarChosen(const std::string& address);

    Ref<CustomTextInput> inputName;
    bool userClicked = false;
};

}

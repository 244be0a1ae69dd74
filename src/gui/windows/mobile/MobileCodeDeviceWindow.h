#pragma once

#include "customDisplayObjects/CustomTextInput.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Takes the code that another device shows.
class MobileCodeDeviceWindow : public CommonWindow {
public:
    using OnConnect = Callback<const std::string&>;

    static Ref<MobileCodeDeviceWindow> of(OnConnect onConnectClick, Callback<> onClose = {});

    MobileCodeDeviceWindow(Ref<Clip> content, CommonWindowOptions options, OnConnect onConnectClick);

    std::string getClassName() const override { return "MobileCodeDeviceWindow"; }

protected:
    void onMade() override;
    void onHide() override;

private:
    void onFocusIn();
    void confirm();

    OnConnect onConnectClick;
    Ref<CustomTextInput> input;
    // Until then the field holds a hint.
    bool userClicked = false;
};

}

#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Shows the code with which the account moves to a phone, for as long as it is valid.
class MobileCodeWindow : public CommonWindow {
public:
    // Gets the step to take once a fresh code has come.
    using OnUpdateCode = Callback<Callback<>>;

    // The first callback leads to the store.
    static Ref<MobileCodeWindow> of(Callback<> onGet, OnUpdateCode onUpdateCode, Callback<> onExit = {});

    MobileCodeWindow(Callback<> onGet, OnUpdateCode onUpdateCode, Callback<> onExit);

    std::string getClassName() const override { return "MobileCodeWindow"; }

protected:
    void onMade() override;
    void onHide() override;

private:
    void drawTexts();
    void listen(bool value);
    void onTick();
    void onFreshCode();

    Callback<> onGet;
    OnUpdateCode onUpdateCode;
    Ref<ClipText> code = part<ClipText>("code.text");
    Ref<ClipText> timeLeft = part<ClipText>("code.time_left");
};

}

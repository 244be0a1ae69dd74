#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "platform/base/Run.h"

namespace quenbrook {

class ClipAnim;
class CommonButton;
class CustomTextInput;

// How does the player like the game? Whoever gives few stars is asked what could be better.
class RateUsWindow : public CommonWindow {
public:
    // Few stars come with an address and a message.
    using OnSend = Callback<int>;
    using OnBadRateSend = Callback<int, const std::string&, const std::string&>;

    // Once in a run is enough.
    inline static const PerRun<bool> WAS_SHOWED;
    // As many stars as there are.
    static constexpr int NORM_RATE = 5;

    // None without a network.
    static Ref<RateUsWindow> of(OnSend onSend, OnBadRateSend onBadRateSend, Callback<> onExit = {});

    RateUsWindow(OnSend onSend, OnBadRateSend onBadRateSend, Callback<> onExit);
    ~RateUsWindow() override;

    void showThanks();

    std::string getClassName() const override { return "RateUsWindow"; }

protected:
    void onMade() override;
    void onHide() override;

private:
    void drawStars();
    void drawForm();
    void choose(int stars);
    void rate();
    void showForm();
    void sendForm();

    OnSend onSend;
    OnBadRateSend onBadRateSend;
    int count = 0;

    Ref<ClipText> title = part<ClipText>("title");
    Ref<Clip> stars = part<Clip>("stars");
    Ref<Clip> form = part<Clip>("low_rate");
    Ref<ClipAnim> dragon;
    Ref<CommonButton> button;
    Ref<CustomTextInput> inputEmail;
    Ref<CustomTextInput> inputMessage;
};

}

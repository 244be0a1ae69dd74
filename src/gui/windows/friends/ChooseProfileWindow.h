#pragma once

#include "gui/components/CommonWindow.h"
#include "platform/base/Value.h"

namespace quenbrook {

// A network's account already has a game of its own. Which of the two goes on?
class ChooseProfileWindow : public CommonWindow {
public:
    // Beginners take the account's game without being asked; then there is no window. One of the callbacks
    // runs. The record is the account's: level, exp, un, avatar, rt.
    static Ref<ChooseProfileWindow> of(const std::string& network, const Value& account,
                                       Callback<> onChooseNetwork, Callback<> onClose);

    ChooseProfileWindow(Ref<Clip> content, CommonWindowOptions options, std::string network, Value account,
                        Callback<> onChooseNetwork);

    std::string getClassName() const override { return "ChooseProfileWindow"; }

protected:
    void onMade() override;

private:
    struct Progress {
        int level;
        int exp;
        std::string name;
        std::string description;
        Ref<Clip> avatar;
    };
    void drawColumn(int number, const Progress& progress, OnTouch onChoose);
    void explain();
    void askForNetwork();
    void takeNetwork();

    std::string network;
    Value account;
    Callback<> onChooseNetwork;
};

}

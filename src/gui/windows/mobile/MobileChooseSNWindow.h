#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The accounts outside the game: a network, the phone's games service, another device. One network is
// offered where its language is spoken, the other everywhere else, and whichever is linked.
class MobileChooseSNWindow : public CommonWindow {
public:
    static Ref<MobileChooseSNWindow> of(Callback<> onClose = {});

    using CommonWindow::CommonWindow;

    std::string getClassName() const override { return "MobileChooseSNWindow"; }

protected:
    void onMade() override;

private:
    using Names = std::initializer_list<const char*>;

    void drawTexts();
    void drawButtons();
    void addButton(const char* name, const char* text, const char* icon, OnTouch onClick);
    void listenToButtons();
    void connect(const std::string& network);
    void disconnect();

    void refresh();
    void setSeen(Names names, bool isSeen);
};

}

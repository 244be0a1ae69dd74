#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

#include <string>

namespace quenbrook {

class CustomTextInput;
class Player;

// One's own friend code, to be copied, and a friend who is found by his.
class FindByCodeView : public OrderWindowLayout {
public:
    explicit FindByCodeView(Ref<Clip> container);
    ~FindByCodeView() override;

    void show() override;

protected:
    void onMade() override;

private:
    void drawInput();
    void drawCode();
    void copyCode();
    void reset();
    void find();
    void drawPlayer();
    void invite();

    Ref<CustomTextInput> input;
    // Whether the field was touched since it was emptied.
    bool wasFocused = false;
    std::string searchedCode;
    Ref<Player> player;
};

}

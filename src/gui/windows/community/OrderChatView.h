#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class ButtonClipOver;
class CustomTextInput;
class List;
class PacedRedraw;
class UserMessage;

// The page of the guild's chat: the last lines, and a field for one more.
class OrderChatView : public OrderWindowLayout {
public:
    explicit OrderChatView(Ref<Clip> container);
    ~OrderChatView() override;

    void onSelect() override;
    void onNewMessage();
    // Once a second.
    void onTimer();

protected:
    void onMade() override;

private:
    static constexpr double HEIGHT = 565;

    void drawInput();
    void drawList();
    void fillList();
    void updateArrows();
    void goUp();
    void goDown();
    void send();

    Ref<CustomTextInput> input;
    bool wasFocused = false;
    Ref<List> list;
    Ref<ButtonClipOver> up;
    Ref<ButtonClipOver> down;
    Ref<PacedRedraw> filling;
    // The last line that is shown.
    Ref<UserMessage> newest;
};

}

#pragma once

#include "platform/controls/ItemRenderer.h"

namespace quenbrook {

class TextField;

// A line of the chat on its page, as high as its texts.
class OrderChatItem : public ItemRenderer {
public:
    static constexpr double WIDTH = 1120;
    static constexpr double FONT_SIZE = 36;

    OrderChatItem();

    // Its age grows.
    void onTimer();

protected:
    ~OrderChatItem() override;

    void initialize() override;
    void draw() override;

private:
    Ref<TextField> sender;
    Ref<TextField> role;
    Ref<TextField> text;
    Ref<TextField> age;
};

}

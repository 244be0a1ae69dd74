#pragma once

#include "platform/controls/ItemRenderer.h"

namespace quenbrook {

class TextField;

// A line of the chat in the bottom bar: who, and beside it what.
class PVPBottomChatItem : public ItemRenderer {
public:
    PVPBottomChatItem();

protected:
    ~PVPBottomChatItem() override;

    void initialize() override;
    void draw() override;

private:
    void placeMessage();
    void shortenName();

    Ref<TextField> name;
    Ref<TextField> message;
};

}

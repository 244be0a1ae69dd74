#pragma once

#include "customDisplayObjects/Clip.h"

#include <vector>

namespace quenbrook {

class List;
class PacedRedraw;

// The last lines of the guild's chat, in the bottom bar. Players without a guild read there what they miss.
class PVPBottomChat : public Clip {
public:
    static constexpr double HEIGHT = 160;

    PVPBottomChat();

    // From its place to the play button.
    void setRoom(double width);
    void onUserUpdate();

protected:
    ~PVPBottomChat() override;

    void onMade() override;

private:
    void redrawList();
    void onChatClick() const;

    Ref<Clip> content;
    Ref<List> list;
    Ref<PacedRedraw> redraw;
};

}

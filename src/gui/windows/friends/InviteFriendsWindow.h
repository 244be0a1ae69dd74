#pragma once

#include "gui/components/CommonWindow.h"
#include "userData/friends/Friend.h"

namespace quenbrook {

class List;
class PageArrows;
class TextInput;

// The friends who don't play yet. A tap invites one.
class InviteFriendsWindow : public CommonWindow {
public:
    // None while there is one, nor, unless told otherwise, over other windows.
    static Ref<InviteFriendsWindow> of(bool checkWindows = true, bool inQueue = false);

    InviteFriendsWindow(Ref<Clip> content, CommonWindowOptions options);
    ~InviteFriendsWindow() override;

    std::string getClassName() const override { return "InviteFriendsWindow"; }

protected:
    void onMade() override;
    void onHide() override;

private:
    void drawSearch();
    void drawList();
    void clearSearch();
    void filter();
    void invite(const Friend& chosen);

    Ref<TextInput> search;
    // Until then the field holds a hint.
    bool wasTouched = false;
    Ref<List> list;
    Ref<PageArrows> arrows;
};

}

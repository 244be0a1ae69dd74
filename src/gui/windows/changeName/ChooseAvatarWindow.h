#pragma once

#include "gui/components/CommonWindow.h"
#include "gui/components/SymbolRow.h"

namespace quenbrook {

class List;
class PageArrows;

// The player's picture: one of the game's or that of his network.
class ChooseAvatarWindow : public CommonWindow {
public:
    // The callback gets the address of the picture that is saved.
    using OnSave = Callback<const std::string&>;
    static Ref<ChooseAvatarWindow> of(OnSave onSave);

    struct Picture : Counted {
        explicit Picture(std::string address) : address(std::move(address)) {}
        const std::string address;
    };

    ChooseAvatarWindow(Ref<Clip> content, CommonWindowOptions options, OnSave onSave);
    ~ChooseAvatarWindow() override;

    std::string getClassName() const override { return "ChooseAvatarWindow"; }

protected:
    void onMade() override;

private:
    void drawList();
    void onAvatarClick(const std::string& address);
    void save();

    OnSave onSave;
    std::string selected;
    Ref<List> list;
    Ref<PageArrows> arrows;
};

}

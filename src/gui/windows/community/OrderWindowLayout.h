#pragma once

#include "customDisplayObjects/Clip.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"

namespace quenbrook {

// A page of a window with bookmarks: one part of the window's layout, which the window keeps. The page ends
// with its window, and so does everything that was made with the page as owner.
class OrderWindowLayout : public EventDispatcher {
public:
    explicit OrderWindowLayout(Ref<Clip> container) : container(std::move(container)) {}

    virtual void show() { container->setVisible(true); }
    virtual void hide() { container->setVisible(false); }
    bool isVisible() const { return container->visible(); }
    // Each time the page's bookmark is chosen. It is shown already.
    virtual void onSelect() {}

protected:
    Clip& getContainer() const { return *container; }

    template <typename T = DisplayObject>
    Ref<T> part(std::string_view path) const
    {
        return container->part<T>(path);
    }

    // A button in the place of the layout's, with the text of a key.
    template <typename Function>
    CommonButton& putButton(const std::string& name, std::string_view key, const char* type, Function onClick)
    {
        Ref<CommonButton> button = CommonButton::text($(key), type, Callback(this, std::move(onClick)));
        button->replaceClip(*container, name);
        return *button;
    }

private:
    Ref<Clip> container;
};

}

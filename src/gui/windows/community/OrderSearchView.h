/*
 * Declares the page that looks for communities by text and keeps its results in a scrolling list.
 */
#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class CustomTextInput;
class List;
class OrderWindow;
class PageArrows;

// The page that finds communities by their names.
class OrderSearchView : public OrderWindowLayout {
public:
    OrderSearchView(Ref<Clip> container, OrderWindow& window);
    ~OrderSearchView() override;

    void onSelect() override { search(); }
    // What was found may have changed.
    void onCommunityUpdate() { search(); }

protected:
    void onMade() override;

private:
    void drawInput();
    void drawList();
    void onFind();
    void search();
    void fillList();

    // A plain pointer, since the window holds its pages by Ref and a Ref back would close a cycle.
    OrderWindow* window;
    Ref<CustomTextInput> input;
    bool wasFocused = false;
    // Changed in onFind alone; search does not touch it.
    std::string lastText;
    Ref<List> list;
    Ref<PageArrows> arrows;
};

}

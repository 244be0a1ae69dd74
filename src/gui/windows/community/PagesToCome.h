/*
 * Gives pages of the community window enough form to be made, shown and hidden. Their constructors
 * accept what the window passes but keep the container alone.
 */
#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "userData/community/CommunityParticipants.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

class Community;
class OrderWindow;

// Pages of the community's window without their content. Each moves to a file of its own.

class OrderCreateView : public OrderWindowLayout {
public:
    OrderCreateView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}
};

class OrderSearchView : public OrderWindowLayout {
public:
    // Inherits the empty onSelect, so choosing its bookmark just shows the layout.
    OrderSearchView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}

    // Reports its own name instead of searching.
    void onCommunityUpdate() { notBuiltYet("OrderSearchView.onCommunityUpdate"); }
};

class OrderEmblemView : public OrderWindowLayout {
public:
    // Both callbacks are dropped, so nothing is saved from here and the way out is a bookmark.
    OrderEmblemView(Ref<Clip> container, const CommunitiesEmblem&, Callback<const CommunitiesEmblem&>,
                    Callback<>)
        : OrderWindowLayout(std::move(container))
    {
    }
};

class OrderLanguageView : public OrderWindowLayout {
public:
    OrderLanguageView(Ref<Clip> container, const std::string&, Callback<const std::string&>, Callback<>)
        : OrderWindowLayout(std::move(container))
    {
    }
};

}

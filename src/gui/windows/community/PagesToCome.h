#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "userData/community/CommunityParticipants.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

class Community;
class OrderWindow;

// Pages of the community's window without their content. Each moves to a file of its own.

class OrderInfoView : public OrderWindowLayout {
public:
    OrderInfoView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}

    void onCommunityUpdate() { notBuiltYet("OrderInfoView.onCommunityUpdate"); }
    void updateByOrder(Community*) { notBuiltYet("OrderInfoView.updateByOrder"); }
};

class OrderParticipantInfoView : public OrderWindowLayout {
public:
    OrderParticipantInfoView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}

    void updateByParticipant(CommunityParticipant*)
    {
        notBuiltYet("OrderParticipantInfoView.updateByParticipant");
    }
};

class OrderFindParticipantsView : public OrderWindowLayout {
public:
    OrderFindParticipantsView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}
};

class OrderChatView : public OrderWindowLayout {
public:
    explicit OrderChatView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

    void onTimer() { notBuiltYet("OrderChatView.onTimer"); }
    void onNewMessage() { notBuiltYet("OrderChatView.onNewMessage"); }
};

class OrderInvitesView : public OrderWindowLayout {
public:
    OrderInvitesView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}

    void onTimer() { notBuiltYet("OrderInvitesView.onTimer"); }
    void onNewInviteRequest() { notBuiltYet("OrderInvitesView.onNewInviteRequest"); }
};

class OrderCreateView : public OrderWindowLayout {
public:
    OrderCreateView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}
};

class OrderSearchView : public OrderWindowLayout {
public:
    OrderSearchView(Ref<Clip> container, OrderWindow&) : OrderWindowLayout(std::move(container)) {}

    void onCommunityUpdate() { notBuiltYet("OrderSearchView.onCommunityUpdate"); }
};

class OrderEmblemView : public OrderWindowLayout {
public:
    OrderEmblemView(Ref<Clip> container, const CommunitiesEmblem&, Callback<const CommunitiesEmblem&>, Callback<>)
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

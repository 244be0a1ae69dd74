#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class CommunityParticipant;
class OrderWindow;

// The page of one member: the four roles, of which he has one, and the way out.
class OrderParticipantInfoView : public OrderWindowLayout {
public:
    OrderParticipantInfoView(Ref<Clip> container, OrderWindow& window);
    ~OrderParticipantInfoView() override;

    void updateByParticipant(CommunityParticipant* member);

protected:
    void onMade() override;

private:
    static constexpr int ROLES_COUNT = 4;

    // Roles are counted from 1.
    Clip& box(int role) const;
    int getMarkedRole() const;
    void mark(int role);
    void onSave();
    void onKick();

    OrderWindow* window;
    Ref<CommunityParticipant> participant;
};

}

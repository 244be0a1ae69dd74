#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

class FindByCodeView;
class FindRandomView;
class OrderWindow;

// The page on which a guild finds new members: among players whom the server suggests, or by a friend's code.
class OrderFindParticipantsView : public OrderWindowLayout {
public:
    OrderFindParticipantsView(Ref<Clip> container, OrderWindow& window);
    ~OrderFindParticipantsView() override;

    void onSelect() override;

protected:
    void onMade() override;

private:
    enum View { BY_MONEY, BY_CODE };

    void choose(View view, double slideTime);

    OrderWindow* window;
    Ref<FindRandomView> byMoney;
    Ref<FindByCodeView> byCode;
    TweenHandle selectorTween;
};

}

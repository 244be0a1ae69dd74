/*
 * Switches between two ways to find members, each a view in its own part of the page, and slides a
 * selector to the button of the chosen one. Both views are made at once and stay alive; choose
 * hides them and shows one.
 */
#include "gui/windows/community/OrderFindParticipantsView.h"

#include "core/Game.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/FindByCodeView.h"
#include "gui/windows/community/FindRandomView.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr double SLIDE_TIME = 0.3;
// From the left edge of the selector to that of its button.
constexpr double SELECTOR_MARGIN = 40;

}

OrderFindParticipantsView::OrderFindParticipantsView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

OrderFindParticipantsView::~OrderFindParticipantsView() = default;

void OrderFindParticipantsView::onMade()
{
    OrderWindowLayout::onMade();
    putButton("btn_bymoney", "search", CommonButtonType::ORANGE, [this] { choose(BY_MONEY, SLIDE_TIME); });
    putButton("btn_bycode", "search_by_code", CommonButtonType::BLUE_3,
              [this] { choose(BY_CODE, SLIDE_TIME); });
    byMoney = make<FindRandomView>(part<Clip>("byMoney"), *window);
    byCode = make<FindByCodeView>(part<Clip>("byCode"));
    // A time of 0 puts the selector in place without a slide.
    choose(BY_MONEY, 0);
}

// Who has no guild can still tell others his code.
void OrderFindParticipantsView::onSelect()
{
    // With a guild the view that was open last stays, and the free search runs if it has not
    // succeeded yet.
    if (Game::getUser()->getUserCommunity()->getCommunity())
        byMoney->fetchFirst();
    else
        choose(BY_CODE, 0);
}

void OrderFindParticipantsView::choose(View view, double slideTime)
{
    const char* button = view == BY_MONEY ? "btn_bymoney" : "btn_bycode";
    // The margin is taken off the button's x: for a button at 300 the selector goes to 260.
    startIn(selectorTween, tween(*part("selector"), slideTime).x(part(button)->x() - SELECTOR_MARGIN));
    byMoney->hide();
    byCode->hide();
    if (view == BY_MONEY)
        byMoney->show();
    else
        byCode->show();
}

}

/*
 * Gathers the player's notices, invitations and requests into one list sorted by time and keeps it
 * scrolled to the newest. The list is built in onMade and refilled through a PacedRedraw, which is
 * asked when a letter arrives and forced when the page is selected or an answer was given. Answers
 * come up from the rows, go on to the window and are followed by a refill. The time at which the
 * page was last seen is saved in the settings along the way.
 */
#include "gui/windows/community/OrderInvitesView.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/components/PacedRedraw.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/OrderInviteItem.h"
#include "gui/windows/community/OrderWindow.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "platform/display/TextField.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double HEIGHT = 705;
constexpr double GAP = 20;

// The newest last; of those that came at once, the notices first.
std::vector<Ref<UserMessage>> findLetters()
{
    const UserChat& chat = *Game::getUser()->getChat();
    std::vector<Ref<UserMessage>> letters(chat.getAllNotice().begin(), chat.getAllNotice().end());
    for (const Ref<CommunityInvite>& invite : chat.getAllInvites()) {
        // Which guild it is stands in the notice.
        const CommunityNotice* notice = chat.getNoticeByCid(invite->getCommunityId());
        // An invitation without its notice is left out, since there would be no guild to show or
        // to answer.
        if (!notice)
            continue;
        invite->setCommunity(Ref(notice->getCommunity()));
        letters.push_back(invite);
    }
    // Requests are of use to a player who may invite; for others they stay out of the list.
    if (UserCommunity::canInvite())
        letters.insert(letters.end(), chat.getAllRequests().begin(), chat.getAllRequests().end());
    // Stable, so letters of the same time keep the order in which they were gathered: notices,
    // invitations, requests. With a notice and an invitation at 100 and a request at 90, the
    // result is request, notice, invitation.
    std::ranges::stable_sort(letters, {}, &UserMessage::getTime);
    return letters;
}

}

OrderInvitesView::OrderInvitesView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

OrderInvitesView::~OrderInvitesView() = default;

void OrderInvitesView::onMade()
{
    OrderWindowLayout::onMade();
    Layout layout = Layout::column(GAP);
    layout.isVirtual = false;
    // The list holds no other kind of row, which onTimer relies on for its cast.
    list = make<List>(layout, [this]() -> Ref<ItemRenderer> { return make<OrderInviteItem>(*this); });
    list->setSize(OrderInviteItem::WIDTH, HEIGHT);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    part<Clip>("scroll_container")->addChild(list);
    emptyText = part<Clip>("scroll_container")
                    ->addChild(newPageText({.width = OrderInviteItem::WIDTH, .color = PageColor::QUIET}));
    emptyText->editFormat([](TextFormat& format) { format.horizontalAlign = HorizontalAlign::Center; });
    emptyText->setText($("community_no_letters"));
    // Centred by its height, which is known only after the text has been set.
    emptyText->setY((HEIGHT - emptyText->height()) / 2);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_up"), *part<ButtonClipOver>("btn_down"),
                              Locked::HIDDEN);
    filling = make<PacedRedraw>(Callback(this, &OrderInvitesView::fillList));
    filling->force();
}

// What the player may answer depends on the guild he is in by now.
void OrderInvitesView::onSelect()
{
    Game::getUser()->getSettings()->saveInvitesViewTime(GameTimer::get());
    filling->force();
}

void OrderInvitesView::onNewInviteRequest()
{
    // A letter that arrives while the page is open counts as seen; on a hidden page the saved time
    // stays as it was.
    if (isVisible())
        Game::getUser()->getSettings()->saveInvitesViewTime(GameTimer::get());
    filling->ask();
}

void OrderInvitesView::fillList()
{
    const std::vector<Ref<UserMessage>> letters = findLetters();
    emptyText->setVisible(letters.empty());
    // The order is fixed: the end of the scrolling depends on the new rows, and the arrows depend
    // on the position. The newest letter is last, hence the jump to the bottom.
    list->updateData(letters);
    list->setVerticalScrollPosition(list->maxVerticalScrollPosition());
    arrows->update();
}

void OrderInvitesView::onTimer()
{
    for (ItemRenderer* row : list->getRenderers())
        static_cast<OrderInviteItem*>(row)->onTimer();
}

void OrderInvitesView::onRequestAnswer(int answer, const std::string& uid)
{
    // The window goes first, so that the refill reads the letters as they stand after the answer.
    window->onRequestAnswer(answer, uid);
    filling->force();
}

void OrderInvitesView::onInviteAnswer(int answer, const CommunityBySearch& community)
{
    window->onInviteAnswer(answer, community);
    filling->force();
}

}

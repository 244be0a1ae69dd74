/*
 * Builds the community window and moves between its pages. Pages, bookmarks and listeners are made
 * in that order before the first page opens, as each step uses the ones before. Clicks on
 * bookmarks, ways between pages and choices all pass through open, which leaves one page visible.
 * News refresh the pages, and a change of membership swaps the page behind the first bookmark. A
 * counted lock keeps news from repeating the search while a request that holds it is pending.
 */
#include "gui/windows/community/OrderWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/OrderChatView.h"
#include "gui/windows/community/OrderCreateView.h"
#include "gui/windows/community/OrderEmblemView.h"
#include "gui/windows/community/OrderFindParticipantsView.h"
#include "gui/windows/community/OrderInfoView.h"
#include "gui/windows/community/OrderInvitesView.h"
#include "gui/windows/community/OrderLanguageView.h"
#include "gui/windows/community/OrderParticipantInfoView.h"
#include "gui/windows/community/OrderSearchView.h"
#include "otherutils/EventController.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

// In the content's units. The current bookmark sticks out.
constexpr double BOOKMARK_X = 85;
constexpr double CURRENT_BOOKMARK_X = 45;
constexpr Point EMBLEM_PLACE = {-30, 5};
constexpr double EMBLEM_SCALE = 0.6;

}

Ref<OrderWindow> OrderWindow::of(int bookmark)
{
    Ref<OrderWindow> window = make<OrderWindow>(bookmark);
    window->show();
    return window;
}

OrderWindow::OrderWindow(int bookmark)
    : CommonWindow($clip("order_content"), {.params = {.contentScale = 0.5}}), currentBookmark(bookmark)
{
}

OrderWindow::~OrderWindow() = default;

void OrderWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("order_title"));
    drawPages();
    drawBookmarks();
    listen();

    // The wish is taken out and -1 put in its place, because a click can be refused. With 3 and no
    // community, onBookmarkClick shows its message and returns, the value is still -1, and the
    // next check opens what chooseBookmark picks.
    const int wanted = std::exchange(currentBookmark, -1);
    if (wanted >= 0)
        onBookmarkClick(wanted);
    if (currentBookmark < 0)
        onBookmarkClick(chooseBookmark());
    if (Game::getUser()->getChat()->haveNewInvitesRequests())
        setBlinkBookmark();
}

void OrderWindow::onHide()
{
    // A field that is being typed in would still send what it holds.
    for (const Ref<OrderWindowLayout>& page : pages)
        page->dispose();
}

// Pages

template <typename Page, typename... Arguments>
Ref<Page> OrderWindow::addPage(const char* name, Arguments&&... arguments)
{
    Ref<Page> page = make<Page>(part<Clip>(name), std::forward<Arguments>(arguments)...);
    // Being in this list is what makes open hide a page and onHide dispose it.
    pages.push_back(page);
    return page;
}

void OrderWindow::drawPages()
{
    infoPage = addPage<OrderInfoView>("info_order", *this);
    createPage = addPage<OrderCreateView>("create_order", *this);
    searchPage = addPage<OrderSearchView>("find_order", *this);
    chatPage = addPage<OrderChatView>("chat_order");
    invitesPage = addPage<OrderInvitesView>("invites_order", *this);
    participantsPage = addPage<OrderFindParticipantsView>("find_participants", *this);
    participantPage = addPage<OrderParticipantInfoView>("participant_info_order", *this);
    // Has to be set before the first bookmark opens, as chooseBookmark and pageOf read it. Later
    // it is the old state that onCommunityUpdate compares with.
    isMember = !Game::getUser()->getCommunityId().empty();
}

OrderWindowLayout& OrderWindow::pageOf(int bookmark) const
{
    switch (bookmark) {
    case BOOKMARK_FIND_PARTICIPANTS:
        return *participantsPage;
    case BOOKMARK_FIND:
        return *searchPage;
    case BOOKMARK_CHAT:
        return *chatPage;
    case BOOKMARK_INVITES_REQUESTS:
        return *invitesPage;
    default:
        // The cast gives both branches one type, which the conditional needs.
        return isMember ? static_cast<OrderWindowLayout&>(*infoPage) : *createPage;
    }
}

void OrderWindow::open(OrderWindowLayout& page)
{
    // A choice page is not among the pages, so the loop below would miss it. The member is emptied
    // before dispose runs, and the returned Ref keeps the page alive until that is done, even when
    // the call came from the page itself.
    if (choicePage)
        std::exchange(choicePage, nullptr)->dispose();
    for (const Ref<OrderWindowLayout>& other : pages)
        other->hide();
    page.show();
}

void OrderWindow::onOrderClick(const CommunityBySearch& order)
{
    // The lock is taken before the request goes out and lives as long as this callback, so news
    // that arrive meanwhile don't search again. The page is filled before it is shown.
    auto show = [this, lock = lockSearchUpdate()](Community* community) {
        infoPage->updateByOrder(community);
        open(*infoPage);
    };
    UserCommunity::info(order.getId(), Callback(this, show));
}

void OrderWindow::onOrderInfoBackClick()
{
    open(*searchPage);
}

void OrderWindow::onParticipantClick(CommunityParticipant& participant)
{
    participantPage->updateByParticipant(&participant);
    open(*participantPage);
}

void OrderWindow::onOrderParticipantInfoBackClick()
{
    open(*infoPage);
}

void OrderWindow::onEditClick()
{
    // Called by hand, since open does not do it and no bookmark was clicked.
    createPage->onSelect();
    open(*createPage);
}

// Choices

Callback<> OrderWindow::wayBack()
{
    // Finds the page that is visible now, so it must be asked before openChoice hides that page.
    // The callback holds its own Ref to it. With no page of the list visible, the callback is
    // empty.
    for (const Ref<OrderWindowLayout>& page : pages)
        if (page->isVisible())
            return Callback(this, [this, page] { open(*page); });
    return {};
}

void OrderWindow::openChoice(Ref<OrderWindowLayout> page)
{
    // The order matters: with choicePage set first, open would dispose the new page at once.
    open(*page);
    choicePage = std::move(page);
}

void OrderWindow::showEmblemView(const CommunitiesEmblem& shown, Callback<const CommunitiesEmblem&> onSave)
{
    openChoice(make<OrderEmblemView>(*part<Clip>("emblem_container"), shown, std::move(onSave), wayBack()));
}

void OrderWindow::showLanguageView(const std::string& selectedLang, Callback<const std::string&> onSave)
{
    openChoice(make<OrderLanguageView>(*part<Clip>("language_container"), selectedLang, std::move(onSave),
                                       wayBack()));
}

// Bookmarks

void OrderWindow::drawBookmarks()
{
    for (int id = 0; id < BOOKMARKS_COUNT; ++id) {
        // The layout's names run from btn_bookmark_0 to btn_bookmark_4, in the order of the enum.
        Ref<ButtonClipOver> button = part<ButtonClipOver>("btn_bookmark_" + std::to_string(id));
        button->setOnClickCallback(Callback(this, [this, id] { onBookmarkClick(id); }));
        // A tap may have found it pulsing.
        button->setOnClickAnimCallback(Callback([](ButtonClipOver& tapped) { tapped.setScale(1); }));
        bookmarks[size_t(id)].button = button;
    }
    // Reads the first bookmark's button, so it has to wait for the loop.
    updateEmblem();
}

int OrderWindow::chooseBookmark() const
{
    // New letters come before all else, for members too.
    if (Game::getUser()->getChat()->haveNewInvitesRequests())
        return BOOKMARK_INVITES_REQUESTS;
    return isMember ? BOOKMARK_ORDER : BOOKMARK_FIND;
}

void OrderWindow::onBookmarkClick(int id)
{
    // Refused before anything is changed, so the current page and bookmark stay as they are.
    if (id == BOOKMARK_CHAT && !Game::getUser()->getUserCommunity()->getCommunity()) {
        InfoWindow::ofOk($("attention"), $("chat_room_first_message"), $("got_it"));
        return;
    }
    // Set before the slide, which reads it to know which bookmark sticks out.
    currentBookmark = id;
    OrderWindowLayout& page = pageOf(id);
    open(page);
    page.onSelect();
    if (id == BOOKMARK_INVITES_REQUESTS)
        newNotifyTween.stop();
    slideBookmarks();
}

void OrderWindow::slideBookmarks()
{
    for (int id = 0; id < BOOKMARKS_COUNT; ++id) {
        auto& [button, slide] = bookmarks[size_t(id)];
        // Every bookmark gets a target, so the one that was left goes back from 45 to 85 while the
        // new one comes out.
        const double x = id == currentBookmark ? CURRENT_BOOKMARK_X : BOOKMARK_X;
        startIn(slide, tween(button, 0.3).x(x).ease(backOut()));
    }
}

void OrderWindow::setBlinkBookmark()
{
    const Ref<ButtonClipOver>& letters = bookmarks[BOOKMARK_INVITES_REQUESTS].button;
    startIn(newNotifyTween, tween(letters, 0.5).scale(1, 1.1).endless().backAndForth());
}

void OrderWindow::updateEmblem()
{
    const Community* mine = Game::getUser()->getUserCommunity()->getCommunity();
    Clip& bookmark = *bookmarks[BOOKMARK_ORDER].button;
    bookmark.need("order_icon_add").setVisible(!mine);
    // The emblem is made once, when there is first a community to show. After that it is only
    // hidden, shown again or updated.
    if (mine && !emblem) {
        emblem = bookmark.addChild(make<CommunityEmblemClip>(mine->getEmblem(), EMBLEM_SCALE));
        emblem->moveTo(EMBLEM_PLACE);
    }
    if (!emblem)
        return;
    emblem->setVisible(mine != nullptr);
    if (mine)
        emblem->update(mine->getEmblem());
}

// News

void OrderWindow::listen()
{
    auto on = [](const char* type, Listener listener) {
        EventController::addEventListener(Game::getInstance(), type, std::move(listener));
    };
    on(UserDataEvent::UPDATE_COMMUNITY, Callback(this, &OrderWindow::onCommunityUpdate));
    on(UserDataEvent::NEW_MESSAGE, Callback(this, &OrderWindow::onNewMessage));
    for (const char* letter : {UserDataEvent::NEW_COMMUNITY_INVITE, UserDataEvent::NEW_COMMUNITY_REQUEST,
                               UserDataEvent::NEW_COMMUNITY_NOTICE})
        on(letter, Callback(this, &OrderWindow::onNewInviteRequest));
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &OrderWindow::onTimer));
}

void OrderWindow::onCommunityUpdate()
{
    infoPage->onCommunityUpdate();
    // Names, and lines that were said while the connection was down.
    chatPage->onNewMessage();
    updateEmblem();
    // Equal means changed, because one side says member and the other says none. A member whose id
    // is now empty gives true == true, and a newcomer with an id gives false == false.
    if (isMember == Game::getUser()->getCommunityId().empty())
        return onMembershipChange();
    // A hidden search page is left alone, and searches again when its bookmark is chosen.
    if (searchPage->isVisible() && !searchLock.get())
        searchPage->onCommunityUpdate();
}

void OrderWindow::onMembershipChange()
{
    // Flipping is right only because the caller found the flag and the id at odds. It comes first,
    // as pageOf reads the flag to choose between the info page and the one for creating.
    isMember = !isMember;
    if (isMember)
        return onBookmarkClick(BOOKMARK_ORDER);
    // Whoever looks for another community or reads letters goes on with that.
    if (currentBookmark != BOOKMARK_FIND && currentBookmark != BOOKMARK_INVITES_REQUESTS)
        onBookmarkClick(BOOKMARK_FIND);
}

Ref<OrderWindow::SearchLock> OrderWindow::lockSearchUpdate()
{
    // All holders share one lock. The window keeps it only weakly, so of two pending requests the
    // last to drop it sets the search free.
    Ref<SearchLock> lock = searchLock.get() ? Ref(searchLock.get()) : make<SearchLock>();
    searchLock = lock;
    return lock;
}

void OrderWindow::onNewMessage()
{
    chatPage->onNewMessage();
}

void OrderWindow::onNewInviteRequest()
{
    invitesPage->onNewInviteRequest();
    // On that bookmark itself nothing would stop the pulsing until the next click on it, as the
    // stop is in onBookmarkClick.
    if (currentBookmark != BOOKMARK_INVITES_REQUESTS)
        setBlinkBookmark();
}

void OrderWindow::onTimer()
{
    // Both pages get each tick, whether they are visible or not.
    chatPage->onTimer();
    invitesPage->onTimer();
}

}

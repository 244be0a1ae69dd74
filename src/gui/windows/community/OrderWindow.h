#pragma once

#include "gui/components/CommonWindow.h"

#include <array>

namespace quenbrook {

class ButtonClipOver;
class CommunitiesEmblem;
class Community;
class CommunityBySearch;
class CommunityEmblemClip;
class CommunityParticipant;
class OrderChatView;
class OrderCreateView;
class OrderInfoView;
class OrderInvitesView;
class OrderParticipantInfoView;
class OrderSearchView;
class OrderWindowLayout;

// The window of communities: five bookmarks, each with its page. Its pages ask it for whatever changes who
// belongs where, and it follows what the server tells.
class OrderWindow : public CommonWindow {
public:
    enum Bookmark {
        // The player's own community, or the page that founds one.
        BOOKMARK_ORDER,
        BOOKMARK_FIND_PARTICIPANTS,
        BOOKMARK_FIND,
        BOOKMARK_CHAT,
        BOOKMARK_INVITES_REQUESTS,
        BOOKMARKS_COUNT
    };

    // -1 lets the window choose.
    static Ref<OrderWindow> of(int bookmark = -1);

    explicit OrderWindow(int bookmark);
    ~OrderWindow() override;

    // For its pages. Ways from one to another, which leave the bookmarks as they are
    void onOrderClick(const CommunityBySearch& order);
    void onOrderInfoBackClick();
    void onParticipantClick(CommunityParticipant& participant);
    void onOrderParticipantInfoBackClick();
    void onEditClick();

    // Pages on which something is chosen, in place of the one that asks. That one comes back in the end; the
    // callback runs only when something was chosen.
    void showEmblemView(const CommunitiesEmblem& emblem, Callback<const CommunitiesEmblem&> onSave);
    void showLanguageView(const std::string& selectedLang, Callback<const std::string&> onSave);

    // What players do with communities
    void createCommunity(const Community& community);
    void updateCommunity(const Community& edited);
    // The way in or out, or a word why there is none.
    void onOrderEnterClick(const Community& community);
    void onOrderParticipantInfoKickClick(CommunityParticipant& participant);
    void onOrderParticipantInfoChangeRoleClick(CommunityParticipant& participant, int role);
    // Answers are `UserCommunity::ACCEPT` and `REFUSE`.
    void onRequestAnswer(int answer, const std::string& uid);
    void onInviteAnswer(int answer, const CommunityBySearch& community);

protected:
    void onMade() override;
    void onHide() override;

private:
    struct BookmarkButton {
        Ref<ButtonClipOver> button;
        TweenHandle slide;
    };

    // Pages and bookmarks
    template <typename Page, typename... Arguments>
    Ref<Page> addPage(const char* name, Arguments&&... arguments);
    void drawPages();
    void drawBookmarks();
    void listen();
    int chooseBookmark() const;
    void onBookmarkClick(int id);
    OrderWindowLayout& pageOf(int bookmark) const;
    void open(OrderWindowLayout& page);
    void openChoice(Ref<OrderWindowLayout> page);
    Callback<> wayBack();
    void slideBookmarks();
    void updateEmblem();
    void setBlinkBookmark();

    // News
    void onCommunityUpdate();
    void onMembershipChange();
    void onNewMessage();
    void onNewInviteRequest();
    void onTimer();

    // Coming and going
    void askToLeave(const std::string& id);
    void enter(const Community& community);
    void askToJoin(const std::string& id);
    void acceptInvite(const std::string& id);
    void answerInvite(int answer, const std::string& id);
    void forgetInvite(const std::string& id);
    void setPartyRole(const CommunityParticipant& participant, int role, Callback<> onDone);

    // While anybody holds one, news don't make the search page search again.
    struct SearchLock : Counted {};
    Ref<SearchLock> lockSearchUpdate();

    int currentBookmark;
    bool isMember = false;
    std::array<BookmarkButton, BOOKMARKS_COUNT> bookmarks;
    TweenHandle newNotifyTween;
    Ref<CommunityEmblemClip> emblem;
    Weak<SearchLock> searchLock;

    std::vector<Ref<OrderWindowLayout>> pages;
    Ref<OrderInfoView> infoPage;
    Ref<OrderCreateView> createPage;
    Ref<OrderWindowLayout> participantsPage;
    Ref<OrderSearchView> searchPage;
    Ref<OrderChatView> chatPage;
    Ref<OrderInvitesView> invitesPage;
    Ref<OrderParticipantInfoView> participantPage;
    // The one on which something is chosen, or none.
    Ref<OrderWindowLayout> choicePage;
};

}

#pragma once

#include "userData/community/UserMessage.h"

#include <map>

namespace quenbrook {

// Lines, join requests, invitations and notices of the player's community. Dispatches "new message",
// "new community request", "new community invite" and "new community notice" on `Game`.
class UserChat : public Disposable {
public:
    // From the server
    void update(const Value& global);
    void updateNotices(const Value& notices);
    void addNewMessageInAll(const Value& entry);
    void addNewNoticeInAll(const Value& entry);
    // Someone who asked before has a new time.
    void setNewRequest(const std::string& uid, uint32_t time);
    void removeRequest(const std::string& uid);
    void setNewInvite(const std::string& communityId, uint32_t time, uint32_t lockUntil);
    void removeInvite(const std::string& communityId);
    // The lines only.
    void reset() { messages.clear(); }

    // It shows when the server tells it to everybody.
    void sendMessage(const std::string& text) const;

    // The last 20 lines.
    std::vector<Ref<UserMessage>> getAllMessages() const;
    const std::vector<Ref<CommunityRequest>>& getAllRequests() const { return requests; }
    const std::vector<Ref<CommunityInvite>>& getAllInvites() const { return invites; }
    const std::vector<Ref<CommunityNotice>>& getAllNotice() const { return notices; }
    CommunityInvite* getInviteByCid(const std::string& communityId) const;
    CommunityNotice* getNoticeByCid(const std::string& communityId) const;
    bool isInviteExist() const { return !invites.empty(); }

    // What came since the player last looked
    int getNewMessgesCount() const;
    int getNewInvitesCount() const;
    int getNewRequestsCount() const;
    int getNewNoticeCount() const;
    bool haveNewInvitesRequests() const;

    // What a player without a community sees in place of its last line.
    UserMessage* getFakeMessage(int number);

private:
    bool isHeld(const UserMessage& line) const;

    std::string communityId;
    std::vector<Ref<UserMessage>> messages;
    std::vector<Ref<CommunityRequest>> requests;
    std::vector<Ref<CommunityInvite>> invites;
    std::vector<Ref<CommunityNotice>> notices;
    std::map<int, Ref<UserMessage>> fakeMessages;
};

}

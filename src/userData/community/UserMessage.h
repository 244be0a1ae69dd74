#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

class CommunityBySearch;

// A line of the chat: what somebody wrote, or what happened.
class UserMessage : public Counted {
public:
    enum Type { CAME_IN = 1, WENT_OUT, ROLE_CHANGED, CAME_INVITED, WAS_ACCEPTED, PAID };

    explicit UserMessage(const Value& record, std::string inviteId = {});

    // Entries may come packed, as bytes that hold the record. None when those are broken.
    static Value unpack(const Value& entry);

    // What was written, or the key of what happened, whose arguments are the names of `getParams`.
    std::string getText() const;
    bool isSystem() const { return text.empty(); }
    // "" for what happened.
    virtual std::string getSenderId() const { return senderId; }
    const std::string& getInviteId() const { return inviteId; }
    // Server seconds
    uint32_t getTime() const { return time; }
    void setTime(uint32_t value) { time = value; }
    int getType() const { return type; }
    const std::string& getUid1() const { return uid; }
    const std::string& getUid2() const { return uid2; }
    std::vector<std::string> getParams() const;
    // The same line, come by another way.
    bool isSame(const UserMessage& other) const;

private:
    uint32_t time = 0;
    std::string senderId;
    std::string text;
    int type = 0;
    std::string uid;
    std::string uid2;
    int role = 0;
    int role2 = 0;
    std::string inviteId;
};

// Another community wants the player.
class CommunityInvite : public UserMessage {
public:
    CommunityInvite(std::string communityId, uint32_t time, uint32_t lockUntil);
    ~CommunityInvite() override;

    const std::string& getCommunityId() const { return communityId; }
    uint32_t getLockUntil() const { return lockUntil; }
    // None until the page of invitations has found it.
    CommunityBySearch* getCommunity() const { return community.get(); }
    void setCommunity(Ref<CommunityBySearch> value);

private:
    std::string communityId;
    uint32_t lockUntil;
    Ref<CommunityBySearch> community;
};

// Somebody wants to join the player's community.
class CommunityRequest : public UserMessage {
public:
    CommunityRequest(std::string uid, uint32_t time);

    const std::string& getUid() const { return uid; }

private:
    std::string uid;
};

// News from a community to the player alone. What it says is its `getType`.
class CommunityNotice : public UserMessage {
public:
    enum Kind { EXCLUDED = 1, DENIED, INVITED };

    explicit CommunityNotice(const Value& record);
    ~CommunityNotice() override;

    CommunityBySearch* getCommunity() const { return community.get(); }
    const std::string& getSenderName() const { return senderName; }
    std::string getSenderId() const override { return senderId; }

private:
    Ref<CommunityBySearch> community;
    std::string senderName;
    std::string senderId;
};

}

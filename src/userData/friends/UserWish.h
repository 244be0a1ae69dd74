#pragma once

#include "userData/friends/Friend.h"

namespace quenbrook {

class Clip;
class Item;

struct UserWishType {
    static constexpr int LIFE = 1;
    static constexpr int FRIEND_FOR_EPISODE = 2;
    static constexpr int ITEM = 3;
    static constexpr int WAKEUP = 4;
    static constexpr int FAIR = 5;
    static constexpr int INVITE = 6;
    static constexpr int MONEY_TO_FRIEND = 7;
};

struct UserWishStatus {
    // Made up by the game.
    static constexpr int IN_FAKE = 0;
    static constexpr int OUT = 1;
    static constexpr int IN = 2;
    // The friend has answered it.
    static constexpr int HELPED = 3;
};

// What one friend asks of another.
class UserWish : public Counted {
public:
    struct Content {
        int type = 0;
        // Who gets a wish that is sent, and who sends any other.
        std::string friendUid = {};
        int status = UserWishStatus::IN_FAKE;
        // The item, the episode or the offer.
        int subject = 0;
        // It goes to everybody and ends at this time, in server seconds.
        bool isGlobal = false;
        uint32_t time = 0;
    };
    explicit UserWish(Content content) : content(std::move(content)) {}

    // From a key "uid:type" and what it holds.
    static Ref<UserWish> ofServerString(std::string_view key, const Value& data, int status);
    // From "type:subject:time". None when it is over, or of a type that nobody asks everybody for.
    static Ref<UserWish> ofServerGlobalString(std::string_view text, const std::string& friendUid,
                                              int status);

    int getType() const { return content.type; }
    const std::string& getFriendUid() const { return content.friendUid; }
    // None for somebody who doesn't play.
    Friend* getFriend() const;
    Item* getItem() const;
    int getEpisode() const { return subjectOf(UserWishType::FRIEND_FOR_EPISODE); }
    int getOfferId() const { return subjectOf(UserWishType::FAIR); }
    int getStatus() const { return content.status; }
    void setStatus(int value) { content.status = value; }
    bool isGlobal() const { return content.isGlobal; }
    bool isActive() const;
    // Of the same type and friend, whatever its subject.
    bool equal(const UserWish& other) const;

    // As the server knows it: the subject, and "uid:type:subject"
    std::string getServerString() const;
    std::string getFKey(bool needFriendUid = true) const;
    std::string getInviteFKey(int wishStatus) const;

    // Whom the player may still ask
    bool canSendToFriend(const Friend& other) const;
    std::vector<Ref<Friend>> getAvailableInAppFriendsToSend() const;
    std::vector<Ref<Friend>> getAvailableFriendsToSend() const;

    // What it shows. "" where there is nothing to say.
    std::string getDesc() const;
    std::string getRequestMessage() const;
    std::string getNotification() const;
    std::string getRequestDesc() const;
    Ref<Clip> getIcon() const;

private:
    bool isKnown() const;
    int subjectOf(int type) const { return content.type == type ? content.subject : 0; }
    std::string getItemName() const;

    Content content;
};

}

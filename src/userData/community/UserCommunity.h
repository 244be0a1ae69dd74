#pragma once

#include "userData/community/Community.h"

namespace quenbrook {

class TextureCache;

// The player's community and all that the player does with communities. What a request changes has reached
// the models when its callback runs. When the server refuses, the player is told and no callback runs.
// "community update" on `Game` tells everybody.
class UserCommunity : public Disposable {
public:
    using OnReply = Callback<const Value&>;
    // Whether the server refused. It tells the player so: others may have changed the guild since he looked.
    static bool isRefused(const Value& reply);

    // Pictures of emblems, shared by all who show them.
    static TextureCache& EMBLEM_CACHE();

    // A reply's `user` or `global` record.
    void updateUserCommunity(const Value& record, bool needDispatch = true);

    // None while the player has no community, and until its record has come.
    Community* getCommunity() const { return community.get(); }
    void setCommunity(Ref<Community> value);
    const std::string& getChannelName() const { return channelName; }
    const std::string& getChannelDB() const { return channelDB; }
    // When the player came in, in server seconds.
    uint32_t getEnterTime() const { return enterTime; }
    // The lowest that a community may ask for.
    static int getMinLevel();

    static bool canInvite();
    // Opens the window that invites somebody, or does nothing where the player may not.
    static void tryInvitePlayer(const Player& player);

    // Communities
    static void init(const Community& community, const Callback<>& onDone);
    // Sends a changed copy of the player's community.
    static void updating(const Community& edited, OnReply onReply);
    static void info(const std::string& id, const Callback<Community*>& onReply);
    // A name, or "#" and an id. What it finds stands in `CommunitiesBySearch`.
    static void search(const std::string& text, const Callback<>& onDone);

    // Coming and going
    enum Answer { ACCEPT = 1, REFUSE = 2 };
    static void request(const std::string& id, const Callback<>& onDone);
    static void requestAnswer(int answer, const std::string& uid, OnReply onReply);
    static void invite(const std::string& uid, OnReply onReply);
    static void inviteAnswer(const std::string& communityId, int answer, const Callback<>& onDone);
    void enter(const std::string& id, const Callback<Community*>& onReply);
    static void exit(const std::string& id, const Callback<>& onDone);
    // `ROLE_KICK` excludes them. The change itself is pushed to everybody.
    static void setPartyRole(const std::string& uid, int role, const Callback<>& onDone);

private:
    void updateMembership(const std::string& id);
    void updateInvites(const Value& record) const;
    void leave();

    Ref<Community> community;
    std::string channelName;
    std::string channelDB;
    uint32_t enterTime = 0;
};

}

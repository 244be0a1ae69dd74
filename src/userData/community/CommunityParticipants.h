#pragma once

#include "userData/Player.h"

#include <map>
#include <vector>

namespace quenbrook {

// Somebody whom a community knows: a member, or a player who has asked to join.
class CommunityParticipant : public Counted {
public:
    // A smaller number ranks higher.
    enum Role { ROLE_KICK = -1, ROLE_NONE = 0, ROLE_LEADER, ROLE_SOLEADER, ROLE_MODERATOR, ROLE_COMMMON };

    explicit CommunityParticipant(Ref<Player> user, int role = ROLE_NONE);
    // The player at this device.
    static Ref<CommunityParticipant> ofMe(int role);

    Player* getUser() const { return user.get(); }
    const std::string& getUid() const { return user->getUid(); }
    int getRole() const { return role; }
    void setRole(int value) { role = value; }
    // "" without a role.
    std::string getRoleString() const;
    // The player's own community knows them.
    bool inMyOrder() const;

private:
    Ref<Player> user;
    int role;
};

class CommunityParticipants : public Counted {
public:
    using List = std::vector<Ref<CommunityParticipant>>;

    explicit CommunityParticipants(const Value& users);

    // A community's record: `data` with keys such as "p:7", and the players whom it names in `users`.
    void update(const Value& record);

    // Members only.
    const List& getValidAll() const { return validAll; }
    CommunityParticipant* getPartyValidById(const std::string& uid) const;
    // With everybody else whom a record has named.
    const List& getAll() const { return all; }
    CommunityParticipant* getPartyById(const std::string& uid) const;
    // Until when they can't ask to join again, 0 when they can.
    uint32_t getTtlForUid(const std::string& uid) const;

    void setPartyInValidAll(const Ref<CommunityParticipant>& member);
    void setPartyInAll(const Ref<CommunityParticipant>& member);
    // They are no members any more.
    void removeById(const std::string& uid);

private:
    void updateRole(const std::string& uid, int role, const Value& player);
    void updateRequest(const std::string& uid, uint32_t time, const Value& player, bool isMyCommunity);

    List validAll;
    List all;
    std::map<std::string, uint32_t> allTtl;
};

}

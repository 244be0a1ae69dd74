#pragma once

#include "userData/community/CommunitiesEmblem.h"
#include "userData/community/CommunityParticipants.h"

namespace quenbrook {

class RacingLeague;

// How often somebody came first, second and third.
struct Places {
    int gold = 0;
    int silver = 0;
    int bronze = 0;
};

// What a community has won in the races of one league.
class LeagueTrophies : public Counted {
public:
    explicit LeagueTrophies(Ref<RacingLeague> league);
    ~LeagueTrophies() override;

    // A community's data, with keys such as "lsts:3:1" for first places in league 3.
    void update(const Value& data);

    RacingLeague* getleague() const { return league.get(); }
    const Places& getStatistic() const { return places; }

private:
    Ref<RacingLeague> league;
    Places places;
};

// A group of players, as the server tells it. The setters are for the blank one and copies, which a page is
// about to send.
class Community : public Counted {
public:
    static constexpr int MAX_COUNT = 30;
    // Who may come in.
    enum Type { TYPE_EVERYONE = 1, TYPE_REQUEST, TYPE_INVITE };
    // "community_type_request" and its kin; "" for an unknown number.
    static std::string typeKey(int type);

    explicit Community(const Value& record);
    ~Community() override;
    // What the page for a new one starts with.
    static Ref<Community> getTempCommunity();
    // What the page for a change starts with: the same without its players.
    Ref<Community> copy() const;

    void update(const Value& record);

    const std::string& getId() const { return id; }
    const std::string& getName() const { return name; }
    void setName(std::string value) { name = std::move(value); }
    const std::string& getDescription() const { return description; }
    void setDescription(std::string value) { description = std::move(value); }
    const CommunitiesEmblem& getEmblem() const { return emblem; }
    void setEmblem(const CommunitiesEmblem& value) { emblem = value; }
    const std::string& getLanguage() const { return language; }
    void setLanguage(std::string value) { language = std::move(value); }
    int getTypeId() const { return type; }
    void setTypeId(int value) { type = value; }
    std::string getTypeString() const;
    int getMinLevel() const { return minLevel; }
    void setMinLevel(int value) { minLevel = value; }
    bool getProtocol() const { return protocol; }

    // Races
    int getLeagueId() const { return leagueId; }
    const std::string& getRacingId() const { return racingId; }
    const std::vector<Ref<LeagueTrophies>>& getTrophies() const { return trophies; }
    // Of all leagues together.
    Places getGSBCount() const;

    // Players. As the server counts them; the list of members may not have come yet.
    int getCurrentCount() const { return currentCount; }
    CommunityParticipants* getPartisipants() const { return partisipants.get(); }
    CommunityParticipant* getMe() const;

    // What the player at this device may do here
    bool canEdit() const;
    bool canInvite() const;
    bool canChangeRole(const CommunityParticipant& member,
                       int toRole = CommunityParticipant::ROLE_MODERATOR) const;
    bool canKick(const CommunityParticipant& member) const;

private:
    // Their role as a member; 0 for everybody else.
    int myRole() const;

    std::string id;
    std::string name;
    std::string description;
    CommunitiesEmblem emblem;
    std::string language;
    int type = 0;
    int minLevel = 0;
    int currentCount = 0;
    bool protocol = true;
    int leagueId = 1;
    std::string racingId;
    Ref<CommunityParticipants> partisipants;
    std::vector<Ref<LeagueTrophies>> trophies;
};

}

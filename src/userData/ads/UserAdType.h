#pragma once

#include <string>
#include <vector>

namespace quenbrook {

// A place in the game where an advert can be watched. There is one object of each.
class UserAdType {
public:
    enum class Kind { REWARD, INTERSTITIAL };

    // Watched for a reward
    static const UserAdType AD_MAP_START;
    static const UserAdType AD_ADD_MOVES;
    static const UserAdType AD_CHEST;
    static const UserAdType AD_OFFER;
    static const UserAdType AD_HELP;
    static const UserAdType AD_ENERGY;
    static const UserAdType AD_PVP_ADD_MOVES;
    static const UserAdType AD_ADD_PVP_COINS;
    static const UserAdType AD_PVP_ADD_BOOST;
    static const UserAdType AD_MONSTER_START;
    static const UserAdType AD_MONSTER_ADD_MOVES;
    static const UserAdType AD_DOUBLE_REWARD;
    static const UserAdType AD_DAILY;
    static const UserAdType AD_CARDS_SILVER;
    static const UserAdType AD_CARDS_GOLD;
    static const UserAdType AD_DOUBLE_REWARD_QUEST;
    static const UserAdType AD_OFFER2;
    static const UserAdType AD_DOUBLE_REWARD_MONSTER;
    static const UserAdType AD_BANK_MONEY2;
    static const UserAdType AD_FORTUNE_TICKET;

    // Shown between two screens
    static const UserAdType ENTER_GAME;
    static const UserAdType LOSE_LEVEL;
    static const UserAdType WIN_LEVEL;
    static const UserAdType FINISH_LEVEL;
    static const UserAdType CHANGE_AREA;
    static const UserAdType LOSE_LEVEL_PVP;
    static const UserAdType WIN_LEVEL_PVP;
    static const UserAdType FINISH_LEVEL_PVP;

    static const UserAdType* getById(int id);

    int getId() const { return id; }
    // For logs.
    std::string toEvent() const { return type; }
    bool isInterstitial() const { return kind == Kind::INTERSTITIAL; }
    // Its report and its reward window are the same everywhere. Screens report the others themselves.
    bool isAutoReported() const { return autoProcess; }
    // The partners that are asked for an advert, in this order.
    std::vector<std::string> getPartnerTypePriority() const { return {"admob"}; }

private:
    UserAdType(int id, const char* type, Kind kind, bool autoProcess = false)
        : id(id), type(type), kind(kind), autoProcess(autoProcess)
    {
    }

    int id;
    const char* type;
    Kind kind;
    bool autoProcess;
};

}

#pragma once

#include "platform/base/Disposable.h"
#include "userData/UserSettings.h"
#include "userData/ads/UserAds.h"
#include "userData/bank/UserBank.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuests.h"

#include <string>

namespace quenbrook {

class Value;

// The player's state, patched by every reply.
class UserData : public Disposable {
public:
    void init(const Value& reply);
    void free();
    void onLoad();
    void resetSSK();
    std::string getSSK() const;
    void changeUserDataFromServer(const Value& reply);
    void updateGlobal(const Value& global);
    bool isTester() const;
    int getLevel() const;
    int getEnergy() const;
    int getEnergyMax() const;
    // The price group.
    int getGroup() const;
    int getMoney1() const;
    int getMoney2() const;
    UserItems* getItems() const { return items.get(); }
    UserSettings* getSettings() const { return settings.get(); }
    UserAds* getAds() const { return ads.get(); }
    UserBank* getBank() const { return bank.get(); }
    UserMaps* getMaps() const { return maps.get(); }
    UserQuests* getQuests() const { return quests.get(); }

private:
    Ref<UserItems> items = make<UserItems>();
    Ref<UserSettings> settings = make<UserSettings>();
    Ref<UserAds> ads = make<UserAds>();
    Ref<UserBank> bank = make<UserBank>();
    Ref<UserMaps> maps = make<UserMaps>();
    Ref<UserQuests> quests = make<UserQuests>();
};

}

#pragma once

#include "platform/base/Disposable.h"
#include "userData/UserSettings.h"
#include "userData/items/UserItems.h"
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
    int getMoney1() const;
    int getMoney2() const;
    UserItems* getItems() const { return items.get(); }
    UserSettings* getSettings() const { return settings.get(); }

private:
    Ref<UserItems> items = make<UserItems>();
    Ref<UserSettings> settings = make<UserSettings>();
};

}

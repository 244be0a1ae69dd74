#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// What friends ask each other for.
class UserWishes : public Disposable {
public:
    void update(const Value& user);
    // What a friend asks everybody for.
    void updateGlobal(const Value& record);
    bool canSendMoneyToFriend(const std::string& uid) const;
    bool canGetMoneyForFriend(const std::string& uid) const;
};

}

#pragma once

#include "platform/base/Callback.h"

#include <string>

namespace quenbrook {

class Profile;
class UserAdType;

struct MobileAdvertPartnerType {
    static constexpr auto ADMOB = "admob";
    static constexpr auto MY_TARGET = "myTarget";
};

// A network that brings adverts.
class AbstractMobileAdvertParnter : public Disposable {
public:
    virtual std::string name() const { return "abstract_partner"; }
    virtual void init(bool enabled);
    bool getEnabled() const { return isEnabled; }

    // Whether one is loaded, and showing it.
    virtual bool hasInterstitial(const UserAdType&) const { return false; }
    virtual void showInterstitial(const UserAdType&) {}
    virtual bool hasReward(const UserAdType&) const { return false; }
    virtual void showReward(const UserAdType&, Callback<>) {}

    // What it may know of the player.
    virtual void setTargetParams(const Profile& profile);

protected:
    // Begins its log lines.
    std::string TAG() const { return "[" + name() + "] "; }

private:
    bool isEnabled = false;
};

}

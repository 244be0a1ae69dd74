/*
 * Answers from two flags whether an advert can be shown, while the extension behind `ane` does the
 * loading and showing and reports back through onStatus().
 */
#pragma once

#include "global/mobile/advertising/partners/AbstractMobileAdvertParnter.h"

namespace quenbrook {

class ExtensionContext;
struct StatusEvent;

// Keeps one advert of each kind loaded.
class AdmobPartner : public AbstractMobileAdvertParnter {
public:
    AdmobPartner();

    std::string name() const override { return "Admob"; }
    void init(bool enabled) override;

    bool hasInterstitial(const UserAdType&) const override { return isReady(isLoadedInterstitial); }
    void showInterstitial(const UserAdType& type) override;
    bool hasReward(const UserAdType&) const override { return isReady(isLoadedReward); }
    void showReward(const UserAdType& type, Callback<> callback) override;

protected:
    ~AdmobPartner() override;

private:
    // All three must hold: the extension was found by init(), the partner is enabled, and an
    // advert of that kind is loaded.
    bool isReady(bool isLoaded) const { return ane && getEnabled() && isLoaded; }
    void prepare(int position, const char* unitParam, double delay);
    void load(int position, double delay);

    void onStatus(const StatusEvent& event);

    Ref<ExtensionContext> ane;
    bool isLoadedInterstitial = false;
    bool isLoadedReward = false;
    // Set by showReward(), run once by a REWARDED status, dropped by showInterstitial().
    Callback<> rewardCallback;
};

}

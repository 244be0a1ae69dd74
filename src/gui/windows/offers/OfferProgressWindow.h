#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

// One whose progress is a bar. What the player hasn't seen of it yet is added while he looks.
class OfferProgressWindow : public OfferPrizeWindow {
protected:
    struct Progress {
        int count;
        // Of these, what the player hasn't seen.
        int gain;
        int need;
        // Of the full bar, in its own units.
        double width = 473;
    };

    OfferProgressWindow(const std::string& symbol, UserOffer& offer, OnGetReward onGetReward,
                        Progress progress);

    void onMade() override;
    void onShow() override;

    virtual void drawCount(const std::string& text);
    // The bar stands.
    virtual void onProgressShown() {}

    const Progress progress;

private:
    void drawProgress(double count);

    Ref<DisplayObject> bar = part("progress.bar");
    const double leastWidth = bar->width();
};

}

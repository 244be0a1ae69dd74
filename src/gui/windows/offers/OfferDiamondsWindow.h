/*
 * Extends the progress window from one goal to several steps, each drawn as a mark on the bar with
 * its own rewards. The step that can be claimed is fixed at construction, and the drawing and
 * claiming hooks work from it.
 */
#pragma once

#include "gui/windows/offers/OfferProgressWindow.h"

#include <map>

namespace quenbrook {

class UserOfferDiamonds;

// Diamonds climb over steps, each with a reward of its own.
class OfferDiamondsWindow : public OfferProgressWindow {
public:
    static void of(UserOfferDiamonds& offer, OnGetReward onGetReward, bool inQueue = false);

    OfferDiamondsWindow(UserOfferDiamonds& offer, OnGetReward onGetReward);
    ~OfferDiamondsWindow() override;

protected:
    void onMade() override;
    void onProgressShown() override;
    void drawCount(const std::string& text) override;
    // Depends on a step to open, not on a full bar.
    bool canClaim() const override { return stepToOpen > 0; }
    Promise<> animatePrize() override;

private:
    int findStepToOpen() const;
    void addDelimiter(int step);
    bool isReached(int step) const;
    void addRewards(int step);
    void select(int step);
    Promise<> markPaid(int step, double delay);

    // Stays declared before stepToOpen, whose initialiser reads it.
    Ref<UserOfferDiamonds> diamonds;
    // Whose reward the button takes, or 0.
    int stepToOpen;
    Ref<Clip> counter;
    // By step.
    std::map<int, Ref<Clip>> delimiters;
    std::map<int, Ref<Clip>> rewards;
};

}

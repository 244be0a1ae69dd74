#pragma once

#include "userData/offers/OfferProgress.h"
#include "userData/offers/UserOfferWindowAnim.h"

#include <map>

namespace quenbrook {

// Some pieces of the board are diamonds. Their number climbs over steps, each with a reward of its own.
class UserOfferDiamonds : public UserOfferWindowAnim {
public:
    using UserOfferWindowAnim::UserOfferWindowAnim;

    // Whether a new piece wears the skin of the player's diamond offer. It draws from the general chance: an
    // offer must not change the board.
    static bool isDiamond();
    static std::string getGameObjectName(int color) { return "gameobject_dm_" + std::to_string(color); }

    void update(const Value& offers) override;

    int getDiamondsHave() const { return have.getCount(); }
    // What the player hasn't seen yet.
    int getDelta() const { return have.getDelta(); }
    void resetDelta() { have.resetDelta(); }

    // Steps count from 1. One without a reward was paid already.
    int getTotalSteps() const { return totalSteps; }
    const ItemCounts* getReward(int step) const;
    int getDiamondsNeedForStep(int step) const;
    // For the last step.
    int getDiamondsNeed() const { return getDiamondsNeedForStep(totalSteps); }
    // Which one so many diamonds work towards: the last one in the end, 0 where there are none.
    int getStepByDiamonds(int diamonds) const;
    int getCurrentStep() const { return getStepByDiamonds(getDiamondsHave()); }
    // A step that was reached and not paid, the highest one, or 0.
    int checkOldRewards() const;

    // Of the last step.
    bool canGetReward() const override;
    bool needAlarm() const override { return checkOldRewards() > 0; }
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    Ref<Clip> getIcon() const override;
    // How many there are, of how many.
    Ref<Clip> getCounter() const;
    // The mark of a step on the bar.
    Ref<Clip> getDelimiter(int step) const;

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getLoseItemsDesc() const override { return getRollbackDescription(); }
    std::string getEnterItemsDesc() const override;

private:
    struct Step {
        ItemCounts reward;
        int need = 0;
        // That a new piece is a diamond.
        double chance = 0;
    };

    bool checkIfDiamond() const;
    // The number of its picture, 0 for none.
    int pictureOf(int step) const;

    OfferProgress have;
    int totalSteps = 0;
    std::map<int, Step> steps;
};

}

#pragma once

#include "userData/offers/UserOfferWindowAnim.h"

namespace quenbrook {

class MapMode;
class OfferLevels;

// A series of levels on one place, with a chest at its end.
class UserOfferLevels : public UserOfferWindowAnim {
public:
    explicit UserOfferLevels(int id);
    ~UserOfferLevels() override;
    static bool isKnown(int id);

    void update(const Value& offers) override;

    const OfferLevels& getOfferLevels() const { return *offerLevels; }
    int getLevelsCount() const { return levelsCount; }
    // From 1; above the last one when the chest waits.
    int getCurrentLevel() const { return currentLevel; }
    // Where the series stood before, until the window has shown it; else 0.
    int getWasLevel() const { return wasLevel; }
    void resetWasLevel() { wasLevel = 0; }
    // None before the server named a place that there is.
    UserMap* getUserMap() const { return userMap.get(); }
    // Which the offer sets on its place, or none.
    MapMode* getMapMode() const { return mapMode.get(); }

    bool isComplete() const override { return userMap != nullptr; }
    bool canGetReward() const override { return currentLevel > levelsCount; }
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    Ref<Clip> getIcon() const override;

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getEnterItemsDesc() const override;

private:
    Ref<OfferLevels> offerLevels;
    int levelsCount = 0;
    int currentLevel = 0;
    int wasLevel = 0;
    Ref<UserMap> userMap;
    Ref<MapMode> mapMode;
};

}

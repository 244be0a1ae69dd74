#pragma once

#include "gui/components/ShadeWindow.h"
#include "platform/base/Value.h"
#include "platform/tween/TweenHandle.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class ClipAnim;
class CommonButton;
class FindItemsContainer;
class GameStats;
class NoAdButton;
class UserMap;
class WinChest;

// A level was won: the place's prize, and a chest whose rewards fly into a row of their own.
class GameWinWindow2 : public ShadeWindow {
public:
    // The reply is that to the report of the level; without one the chest is empty. The callback comes when
    // the window closes, whichever way.
    static Ref<GameWinWindow2> of(UserMap& userMap, GameStats& stats, const Value& dataFromServer,
                                  Callback<> playCallback);

    GameWinWindow2(UserMap& userMap, GameStats& stats, const Value& dataFromServer, Callback<> playCallback);
    ~GameWinWindow2() override;

    std::string getClassName() const override { return "GameWinWindow"; }

    // Where the tutorial points: none once the chest was opened.
    DisplayObject* getNextFreeChest() const;
    DisplayObject* getNextButton() const;

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;

private:
    // What it shows
    void showDifficulty(int difficulty);
    void showPrize(int times);
    void addDoubleReward();
    int slotsInView() const;

    // The chest
    void showChest();
    void openChest();
    void openStrip();
    void releaseRewards();
    Point placeInStrip(int slot) const;
    void onReady();

    // The advert that doubles the prize
    void showAd();
    void onDoubled(const Value& reply);

    Ref<UserMap> userMap;
    Ref<GameStats> stats;
    Callback<> playCallback;
    // Parts of the album last.
    ItemCounts rewards;

    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> topBack = part("top_back");
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> okButton = part<Clip>("btn_ok");
    Ref<Clip> adHolder = part<Clip>("btn_ad");
    Ref<Clip> shine = part<Clip>("shine");
    Ref<Clip> prize = part<Clip>("prize");
    Ref<Clip> stripHolder = part<Clip>("find_items_container");

    Ref<ClipAnim> circle;
    Ref<WinChest> chest;
    Ref<FindItemsContainer> strip;
    // None where no advert can double the prize.
    Ref<CommonButton> adButton;
    Ref<NoAdButton> noAdButton;
    TweenHandle autoOpening;
    bool opened = false;
};

}

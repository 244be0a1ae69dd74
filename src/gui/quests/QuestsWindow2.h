#pragma once

#include "gui/components/ShadeWindow.h"
#include "gui/quests/QuestTaskItemClip.h"
#include "platform/controls/List.h"
#include "staticData/items/ItemCount.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

class ClipAnim;
class ClipLoader;
class CommonButton;
class QuestTaskRows;

// A quest: who asks, what is still to do, and the prize once it is done. A new quest introduces its tasks,
// and those that were finished since the last look go away before the player's eyes.
class QuestsWindow2 : public ShadeWindow {
public:
    // With the reply that brings the prize, which the player's state takes over when the window closes, or
    // before a newer one. None while there is no map.
    static Ref<QuestsWindow2> of(UserQuest& userQuest, const Value& data = {}, Callback<> onClose = {});

    QuestsWindow2(UserQuest& userQuest, const Value& data);
    ~QuestsWindow2() override;

    UserQuest& getQuest() const { return *currentQuest; }

    std::string getClassName() const override { return "QuestsWindow"; }
    std::string getWindowNameForReward() const override;

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;

private:
    // What it shows
    void drawTexts();
    void drawTasks();
    double rowWidth() const;
    void onOtherWindow(Event& event);

    // The way in
    void dropTop();
    Promise<> showTasks();
    Promise<> showFinishedTasks();
    Promise<> finishAnim();
    void onOpened();

    // The prize. Its money is gems where there are any, else coins.
    Ref<ItemCount> getMoneyPrize() const;
    int getExpPrize() const;
    void drawFinishContainer();
    void showPrize();
    void checkAd();
    void showAd();
    void onDoubled(const Value& reply);
    void showDoubled(Clip& item, int amount);
    // Into the player's state, once.
    void takePrize();

    // The rows' buttons
    void onPlayClick(UserQuestTask& task);
    void onBuy(UserQuestTask& task);

    Ref<UserQuest> currentQuest;
    Value data;
    const bool needFirstAnim;
    const bool needTaskAnim;
    const bool needFinish;
    bool isPrizeTaken = false;
    bool adShowed = false;

    Ref<DisplayObject> topBack = part("top_back");
    Ref<Clip> title = part<Clip>("title");
    Ref<Clip> winTitle = part<Clip>("win_title");
    Ref<ClipText> description = part<ClipText>("txt_desc");
    Ref<Clip> person = part<Clip>("pers_icon");
    Ref<ClipLoader> picture;
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> okButton = part<Clip>("btn_ok");

    Ref<Clip> listHolder = part<Clip>("list");
    Ref<List> list;
    // Shown in its place during the way in.
    Ref<Clip> oldListHolder = part<Clip>("old_list");
    Ref<QuestTaskRows> oldList;

    Ref<Clip> finishContainer = part<Clip>("finish_container");
    Ref<Clip> moneyItem = part<Clip>("finish_container.money_item");
    Ref<Clip> expItem = part<Clip>("finish_container.exp_item");
    Ref<Clip> adHolder = part<Clip>("finish_container.btn_ad");
    Ref<ClipAnim> circle;
    Ref<CommonButton> adButton;
};

}

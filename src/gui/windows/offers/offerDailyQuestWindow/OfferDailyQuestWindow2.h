#pragma once

#include "gui/components/ShadeWindow.h"
#include "staticData/items/ItemCount.h"

#include <vector>

namespace quenbrook {

class ClipAnim;
class ClipLoader;
class DailyQuestTaskItemClip;
class OfferCountdown;
class UserOfferDailyQuest;

// Five days with three tasks each. Whatever was earned since the last visit is paid when the window opens,
// and then shown, step by step. After a day's prize it closes by itself.
class OfferDailyQuestWindow2 : public ShadeWindow {
public:
    static void of(UserOfferDailyQuest& offer, bool inQueue = false);

    explicit OfferDailyQuestWindow2(UserOfferDailyQuest& offer);
    ~OfferDailyQuestWindow2() override;

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;

private:
    void drawDays();
    void drawRewards();
    void drawTasks();
    void placeTasks();
    // In one line: a text, and the prize's name and icon. It stays right of `left`.
    void placeReward(Clip& line, bool isIconLast, double left);

    // What is due. A refusal leaves the window open.
    void claimTasks();
    void onTaskPaid(const Value& reply);
    void dropPrizes();
    bool isWeekPrizeDue() const;
    Promise<> claimDays(const char* prize, const std::string& windowName);
    void onRefused();

    // How it is shown, step by step
    Promise<> showTasks();
    Promise<> completeTasks();
    Promise<> throwPrizes();
    Promise<> completeDay();
    Promise<> showDayDone();
    Promise<> completeWeek();
    Promise<> hideTasks();
    Promise<> showWeekPrize();
    void celebrate();

    void lock();
    void unlock();

    Ref<UserOfferDailyQuest> offer;
    Ref<DisplayObject> topBack = part("top_back");
    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> weekReward = part<Clip>("all_desc");
    Ref<Clip> dayReward = part<Clip>("today_desc");
    Ref<Clip> days = part<Clip>("days");
    Ref<Clip> person = part<Clip>("pers_icon");
    Ref<Clip> list = part<Clip>("list");
    Ref<Clip> sparksHolder = part<Clip>("sparks_anim");
    Ref<Clip> finishContainer = part<Clip>("finish_container");
    Ref<ClipLoader> picture;
    Ref<ClipAnim> sparks;
    Ref<OfferCountdown> countdown;

    std::vector<Ref<DailyQuestTaskItemClip>> rows;
    std::vector<Promise<>> claims;
    // Replies whose prizes have not been thrown.
    std::vector<Value> paid;
    // The day was paid, and the window closes.
    bool isDayOver = false;
};

}

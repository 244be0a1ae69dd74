#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "userData/buffs/UserBuffs.h"

#include <array>

namespace quenbrook {

class Item;
class List;

// The charms by kind, with the one at work.
class BuffsWindow : public CommonWindow {
public:
    static constexpr std::array BOOKMARKS = {"energy_recovery_rate", "level_start_boost", "money2_bonus",
                                             "item_talisman_turns"};

    // Opens on the bookmark of that type, or on the first one.
    static Ref<BuffsWindow> of(const std::string& type);

    explicit BuffsWindow(std::string type);

    // For the cards
    void onPick(Item& item, Clip& card);

protected:
    ~BuffsWindow() override;

    void onMade() override;

private:
    void drawBookmarks();
    void selectBookmark(int index);
    void drawList();
    void updateArrows();
    void turnPage(int by);
    void updateCurrentBuff();
    void drawBuff(const Item& item);
    void describe(const std::string& text, int color, int outline);
    void onTick();
    void updateMoney();

    std::string type;
    int currentBookmark = -1;
    // None while no charm of the kind is at work.
    Ref<UserBuff> currentBuff;
    Ref<List> list;

    std::vector<Ref<Clip>> bookmarks;
    Ref<ClipText> buffName = part<ClipText>("buff_name");
    Ref<ClipText> description = part<ClipText>("desc");
    Ref<ClipText> time = part<ClipText>("time");
    Ref<Clip> icon = part<Clip>("icon");
    Ref<Clip> money = part<Clip>("money");
    Ref<Clip> leftArrow = part<Clip>("btn_left");
    Ref<Clip> rightArrow = part<Clip>("btn_right");
};

}

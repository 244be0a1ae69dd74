#pragma once

#include "gui/components/ShadeWindow.h"
#include "platform/base/Value.h"

namespace quenbrook {

class ClipAnim;
class GameLevel;

// A new level of the player, with what it brings.
class LevelUpWindow2 : public ShadeWindow {
public:
    // Waits in the queue of windows. The drop is what the level brought, by item id.
    static void of(int level, const Value& drop, Callback<> onClose = {});

    LevelUpWindow2(const GameLevel& gameLevel, Value drop, Callback<> onClose);
    ~LevelUpWindow2() override;

    const GameLevel& getLevel() const { return gameLevel; }

    std::string getClassName() const override { return "LevelUpWindow"; }
    std::string getWindowNameForReward() const override;
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void realHide(bool sound) override;

private:
    // The first three of coins, gems, energy and a boost.
    void addPrizes();
    void addPrize(Ref<Clip> icon, int count);
    void showParts();
    void showPrizes();

    const GameLevel& gameLevel;
    Value drop;
    Callback<> onClose;

    Ref<Clip> level = part<Clip>("level");
    Ref<DisplayObject> description = part("txt_desc_new");
    Ref<Clip> items = part<Clip>("items");
    Ref<Clip> btnOk = part<Clip>("btn_ok");
    Ref<Clip> share = part<Clip>("share_container");
    Ref<ClipAnim> anim;
    Ref<ClipAnim> sparks;
    std::vector<Ref<Clip>> prizes;
};

}

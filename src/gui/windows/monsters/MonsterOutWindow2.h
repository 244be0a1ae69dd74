#pragma once

#include "gui/components/ShadeWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class CommonButton;
class FindItemsContainer;
class Monster;
class NoAdButton;

// The prize for a dipling who was beaten. What the reply to the fight changes counts when it closes.
class MonsterOutWindow2 : public ShadeWindow {
public:
    static void of(Monster& monster, const ItemCounts& foundItems, const Value& data);

    MonsterOutWindow2(Monster& monster, const ItemCounts& foundItems, Value data);

    std::string getClassName() const override { return "MonsterOutWindow"; }
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~MonsterOutWindow2() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;

private:
    void showPrize(int times);
    void drawShare();
    void addAdButton();
    void loadPicture();
    int findsInView() const;

    void popCenter();
    void showFinds();
    void showButtons();

    void onAd();
    void onDoubled(const Value& reply);
    // The reply to the fight, once. It holds absolute counts: a later reply must not be undone by it.
    void applyFight();

    Ref<Monster> monster;
    ItemCounts foundItems;
    Value data;
    bool isApplied = false;

    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> topBack = part("top_back");
    Ref<DisplayObject> closeButton = part("btn_close");
    Ref<Clip> center = part<Clip>("center");
    Ref<Clip> findsHolder = part<Clip>("find_items_container");
    Ref<Clip> share = part<Clip>("share_container");
    Ref<ButtonClipOver> okButton = part<ButtonClipOver>("btn_ok");
    Ref<NoAdButton> noAdButton;
    Ref<FindItemsContainer> finds;
    Ref<CommonButton> adButton;
};

}

#pragma once

#include "gui/components/ShadeWindow.h"
#include "platform/base/Value.h"

namespace quenbrook {

class BankChestItemClip;
class Carousel;
class Item;
class UserBankItem;
class UserOfferTreasury;

// The bank: gems for real money, the treasury's daily chests, and the charms that help in bank and levels.
class BankWindow : public ShadeWindow {
public:
    static constexpr int TAB_BANK = 0;
    static constexpr int TAB_TREASURY = 1;
    static constexpr int TAB_BOOSTERS = 2;

    using OnBuy = Callback<UserBankItem&>;

    static Ref<BankWindow> of(int tab, bool inQueue, OnBuy onBuy, bool staysOpen = false);

    // Without a treasury its tab is locked.
    BankWindow(int tab, Ref<UserOfferTreasury> treasury, OnBuy onBuy, bool staysOpen = false);
    ~BankWindow() override;

    // A chest that is due is opened first: then the tab stays.
    void selectBookmark(int tab);
    void setOnBuy(OnBuy value) { onBuy = std::move(value); }
    // After a purchase, for whoever wants to know whether it was enough.
    void setStaysOpen(bool value) { staysOpen = value; }

    // For the cards
    void onSelect(UserBankItem& pack);
    void onSelect(Item& booster);
    bool haveAd() const { return wasAdAvailable; }
    UserOfferTreasury* getTreasury() const { return treasury.get(); }
    // The promise is that of the chest's animation.
    void onChestOpen(Promise<> animation);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    void onHide() override;
    void onBtnClose() override;
    void onNaviLeft() override;
    void onNaviRight() override;

private:
    // What it shows
    void showTab(int tab);
    void placeTabs(double width);
    void drawList();
    void placeSides(double edge, double cardWidth);
    void updateArrows();
    void fillWithPacks(bool isFirst);
    void renewPacks();
    // Where the VIP tile lies among them.
    int drawPacks();
    void fillWithChests();
    void fillWithBoosters();

    // Adverts and charms
    void checkAd();
    void showAd();
    void onTimer();

    // The treasury
    bool isChestDue() const;
    void openDueChest();
    void openAskedChest();
    void onChestReply(const Value& reply);
    void goOnWithChests();
    std::vector<BankChestItemClip*> getChests();

    const int firstTab;
    Ref<UserOfferTreasury> treasury;
    OnBuy onBuy;
    bool staysOpen;

    int curTab = -1;
    Ref<Clip> holder = part<Clip>("list");
    Ref<Carousel> list;
    // What the cards say of the packs.
    std::string told;
    bool wasAdAvailable = false;

    // A chest is being opened: the others stand still, and nobody touches anything.
    bool isTreasuryTimerStopped = false;
    TouchLock opening;
    // It opens as soon as it stands in the middle.
    bool isChestAsked = false;
    // The server refused it: tabs and close button work again.
    bool hasChestFailed = false;
};

}

#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"

#include <vector>

namespace quenbrook {

class Item;
class UserAdType;

// What the player takes along into a level: three boosts that he owns or buys, and one for an advert. His
// choice is remembered from window to window.
class EnterBoosts : public Disposable {
public:
    EnterBoosts(Clip& content, bool isForMonster, bool isForOffer);

    // In the order in which they were chosen.
    std::vector<Item*> getSelected() const;
    // Won by an advert, or none.
    Item* getAdBoost() const { return adBoost.get(); }

    // One after the other.
    Promise<> show();
    Clip& getContent() const { return *content; }

protected:
    ~EnterBoosts() override;

    void onMade() override;

private:
    void takeRemembered();
    void draw();
    void drawSlot(Clip& slot, Item& boost);
    void drawAdSlot();
    void onBoostClick(Item& boost);
    void onAdClick();

    Ref<Clip> content;
    const UserAdType& adType;
    bool isForOffer;
    std::vector<Ref<Item>> boosts;
    std::vector<Ref<Item>> selected;
    Ref<Item> adBoost;
};

}

#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class Player;

// Gifts that somebody's purchase brought their whole community. The player has them already.
class CommunityPayWindow : public CommonWindow {
public:
    static Ref<CommunityPayWindow> of(const ItemCounts& items, const Value& payer);

    CommunityPayWindow(ItemCounts items, const Value& payer);
    ~CommunityPayWindow() override;

protected:
    void onMade() override;

private:
    const ItemCounts items;
    const Ref<Player> payer;
};

}

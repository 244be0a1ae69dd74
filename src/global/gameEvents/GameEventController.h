#pragma once

#include "platform/base/Ref.h"

#include <any>

namespace quenbrook {

class Item;
class Level;

// Data of `GameEventTypes::ON_BOOST_USED`, borrowed for the length of the dispatch.
struct BoostUse {
    Item* item = nullptr;
    Level* level = nullptr;
};

// Tells everybody who listens on `Game` where the player has gone and what he did.
class GameEventController : public Counted {
public:
    void toArea();
    void toPVPArea();
    void toGame(Level* level);
    void onBoostUsed(Item* item, Level* level);
    void updateRequests();
    void updateOffersPanel();
    void onInviteRequest();

private:
    void dispatch(const char* type, std::any data = {});
};

}

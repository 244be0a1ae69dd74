#pragma once

#include "userData/offers/UserOffer.h"

#include <vector>

namespace quenbrook {

class UserOfferOneChest;

// Three chests. Some cost something, some take a time, which adverts shorten.
class UserOfferChests : public UserOffer {
public:
    static constexpr int CHESTS = 3;

    explicit UserOfferChests(int id);
    ~UserOfferChests() override;

    void update(const Value& offers) override;
    bool needToShowInPanel() const override { return false; }

    const std::vector<Ref<UserOfferOneChest>>& getChests() const { return chests; }
    // From 1; or none.
    UserOfferOneChest* getChestById(int id) const;
    // Until the first one opens.
    int getFreeTimeLeft() const;

private:
    std::vector<Ref<UserOfferOneChest>> chests;
};

class UserOfferOneChest : public Counted {
public:
    explicit UserOfferOneChest(int id) : id(id) {}

    void update(const OfferFields& fields);

    int getId() const { return id; }
    int getTimeLeft() const;
    // An advert count of 0 ends the wait, whatever the time.
    bool isWaiting() const { return getTimeLeft() > 0 && adverts != 0; }
    // What it costs, or none.
    ItemCount* getOpenItemCount() const { return openItemCount.get(); }
    // -1 before the server told it.
    int getAdvertsCount() const { return adverts; }
    // One could shorten the wait now.
    bool isAdvartAvailable() const;

private:
    int id;
    uint32_t openTime = 0;
    Ref<ItemCount> openItemCount;
    int adverts = -1;
};

}

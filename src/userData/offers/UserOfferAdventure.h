#pragma once

#include "userData/offers/UserOffer.h"

namespace quenbrook {

class UserAdventure;

// An adventure that ends some day shows among the offers. The client makes this one itself.
class UserOfferAdventure : public UserOffer {
public:
    explicit UserOfferAdventure(UserAdventure& userAdventure);
    ~UserOfferAdventure() override;

    UserAdventure& getUserAdventure() const { return *userAdventure; }

    void update(const Value&) override {}
    std::string getName() const override;
    std::string getDescription() const override;
    int getTimeLeft() const override;
    Ref<Clip> getIcon() const override;
    // The server isn't told.
    void onTimeEnd();

private:
    Ref<UserAdventure> userAdventure;
};

}

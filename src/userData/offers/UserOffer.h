#pragma once

#include "platform/base/Callback.h"
#include "userData/offers/IOfferIconTimerData.h"
#include "userData/offers/OfferFields.h"
#include "userData/offers/UserOfferType.h"

#include <string>

namespace quenbrook {

// One time-limited offer of the player.
class UserOffer : public Disposable, public IOfferIconTimerData {
public:
    explicit UserOffer(int id) : id(id) {}
    ~UserOffer() override;

    int getId() const { return id; }
    // An offer that the server sends takes the place of one that the client held free for it.
    void setId(int value) { id = value; }
    // Those that the client makes itself, below the level from which they come, have ids below 0.
    bool isPlaceholder() const { return id < 0; }
    // None before the server told it.
    UserOfferType* getType() const { return type.get(); }
    bool isOfType(std::string_view code) const { return type && type->getType() == code; }
    uint32_t getTimeEnd() const { return timeEnd; }

    // Takes over what the reply tells of it.
    virtual void update(const Value& offers);

    // Where its kind's pictures lie.
    std::string folder() const;

    // Texts
    virtual std::string getName() const;
    virtual std::string getDescription() const;
    std::string getRollbackDescription() const;
    std::string getCollectDescription() const;

    // Its place in the column
    Ref<Clip> getIcon() const override;
    int getPanelType() const override { return 2; }
    virtual bool needToShowInPanel() const { return true; }
    // Something waits there for the player.
    virtual bool canGetReward() const { return false; }
    virtual bool needAlarm() const { return canGetReward(); }

    // Whether there is anything to show: an offer may wait for what it sells.
    virtual bool isComplete() const { return true; }
    int getTimeLeft() const override;
    bool isAvailable() const { return getTimeLeft() > 0 && !removed; }
    bool isAvailableByLevel() const;
    bool isRemoved() const { return removed; }
    void setRemoved() { removed = true; }

protected:
    void setType(UserOfferType* value) { type = Ref(value); }
    void setTimeEnd(uint32_t value) { timeEnd = value; }
    // While a reward waits, time stops.
    int endlessIf(bool value) const;

private:
    std::string textFor(const std::string& key, int number) const;

    int id;
    Ref<UserOfferType> type;
    uint32_t timeEnd = 0x7FFFFFFF;
    bool removed = false;
};

}

#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Clip;

// What an icon of the offer column shows.
class IOfferIconTimerData {
public:
    // Seconds, or `TextFormating::ENDLESS`.
    virtual int getTimeLeft() const = 0;
    virtual int getPanelType() const = 0;
    // Or none.
    virtual Ref<Clip> getIcon() const = 0;

protected:
    ~IOfferIconTimerData() = default;
};

}

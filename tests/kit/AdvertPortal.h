#pragma once

#include "social/actions/SocialActions.h"
#include "social/adapters/AbstractAdapter.h"

namespace quenbrook {

// Has a video ready, and shows it or fails.
class AdvertPortal : public AbstractAdapter {
public:
    AdvertPortal() : AbstractAdapter("test", Value::record()) {}

    bool canShow = true;

protected:
    void onMade() override
    {
        AbstractAdapter::onMade();
        addActionsHandlers({SocialActionHandler::of<Advertising>(Callback(this, &AdvertPortal::onAdvert))});
    }

private:
    void onAdvert(const SocialActionWrapper& request) const
    {
        if (request.actionAs<Advertising>().state == Advertising::PREPARE || canShow)
            request.onComplete({.value = true});
        else
            request.onError({SocialError::UNKNOWN_ERROR});
    }
};

}

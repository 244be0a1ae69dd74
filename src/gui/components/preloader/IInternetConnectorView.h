#pragma once

#include "platform/base/Callback.h"

#include <string>

namespace quenbrook {

// What a player sees while the server can't be reached.
class IInternetConnectorView {
public:
    virtual void showReloadBtn(const std::string& reason, Callback<> onConnect) = 0;
    virtual void showLoader() = 0;
    virtual void hideLoader() = 0;
    // Connected again. Calls back when the view is gone.
    virtual void out(Callback<> onComplete = {}) = 0;

protected:
    ~IInternetConnectorView() = default;
};

}

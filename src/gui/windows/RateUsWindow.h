#pragma once

#include "gui/components/CommonWindow.h"
#include "platform/base/Run.h"

namespace quenbrook {

class RateUsWindow : public CommonWindow {
public:
    // Once in a run is enough.
    inline static const PerRun<bool> WAS_SHOWED;

    // None without a network. Few stars come with an address and a message.
    static Ref<RateUsWindow> of(Callback<int> onSend,
                                Callback<int, const std::string&, const std::string&> onBadRateSend);
    void showThanks();
};

}

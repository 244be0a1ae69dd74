#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Tells once what makes energy come back faster.
class EnergyTutorWindow : public CommonWindow {
public:
    static Ref<EnergyTutorWindow> of();

    EnergyTutorWindow();

protected:
    void onMade() override;
    void onShow() override;
};

}

#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The column of offers.
class OffersPanelScroll : public Clip {
public:
    void show();
    void hide();
    void redrawList();
    void onStageResize();
};

}

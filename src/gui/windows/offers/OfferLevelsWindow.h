#pragma once

#include "gui/windows/offers/OfferWindow.h"

namespace quenbrook {

class UserOfferLevels;

// How far a series of levels has come, and the way to its next one.
class OfferLevelsWindow : public OfferWindow {
public:
    static void of(UserOfferLevels& offer, bool inQueue = false);

    explicit OfferLevelsWindow(UserOfferLevels& offer);
    ~OfferLevelsWindow() override;

protected:
    void onMade() override;
    void onShow() override;

private:
    void drawPictures();
    // The levels as they look when this one is next.
    Ref<Clip> addStrip(int current);

    Ref<UserOfferLevels> series;
    // Where the series stood before, until that fades out. Or none.
    Ref<Clip> formerStrip;
};

}

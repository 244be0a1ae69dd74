#pragma once

#include "gui/components/CommonWindow.h"
#include "gui/windows/offers/OfferCountdown.h"

namespace quenbrook {

class ClipLoader;
class UserOffer;

// Base of the windows that show one offer for as long as it lasts.
class OfferWindow : public CommonWindow {
public:
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    OfferWindow(const std::string& symbol, UserOffer& offer, double contentScale = 0.5);
    OfferWindow(Ref<Clip> content, UserOffer& offer, double contentScale, Callback<> onCloseBtn = {});
    ~OfferWindow() override;

    void onMade() override;

    // "2d 3h 5m" instead of "51:05:00".
    virtual bool isTimeInWords() const { return false; }

    void setText(const std::string& field, const std::string& text);
    Ref<ClipLoader> addPicture(const std::string& holder, const std::string& path, double scale);
    // Bars are drawn at the least width that looks well.
    static void setBar(DisplayObject& bar, double leastWidth, double width);
    void drawPercent(int percent);

    Ref<UserOffer> offer;
    Ref<OfferCountdown> countdown;
};

}

/*
 * Fills what the offer windows have in common: the title, the description, the time labels and the
 * countdown. Derived windows call onMade first and then draw their own parts with the helpers for
 * text, pictures and bars. Content differs from window to window, so optional members are looked
 * up before they are written.
 */
#include "gui/windows/offers/OfferWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOffer.h"

#include <algorithm>

namespace quenbrook {

OfferWindow::OfferWindow(const std::string& symbol, UserOffer& offer, double contentScale)
    : OfferWindow($clip(symbol), offer, contentScale)
{
}

OfferWindow::OfferWindow(Ref<Clip> content, UserOffer& offer, double contentScale, Callback<> onCloseBtn)
    : CommonWindow(std::move(content),
                   {.params = {.contentScale = contentScale}, .onCloseBtn = std::move(onCloseBtn)}),
      offer(&offer)
{
}

OfferWindow::~OfferWindow() = default;

Ref<ServerLogsParams> OfferWindow::getLogParams() const
{
    Ref<ServerLogsParams> params = CommonWindow::getLogParams();
    // The base class may give no parameters, and then null is passed on.
    if (params)
        params->add("offer", offer->getId());
    return params;
}

void OfferWindow::onMade()
{
    CommonWindow::onMade();
    setText("title", offer->getName());
    // A derived window may write "desc" again after this call.
    if (getContent().hasMember("desc"))
        setText("desc", offer->getDescription());
    for (const char* label : {"time_left", "time_to_end", "time_left_label"})
        if (getContent().hasMember(label))
            setText(label, $("time_left_label"));
    // Sales write the time itself into "time_left".
    const char* time = getContent().hasMember("time") ? "time" : "time_left";
    // Without either field the countdown gets a null text.
    Ref<ClipText> text = getContent().hasMember(time) ? part<ClipText>(time) : nullptr;
    // isTimeInWords is virtual, so it is asked here and not in the constructor, where an override
    // would not be reached yet.
    countdown = make<OfferCountdown>(*this, *offer, text, isTimeInWords());
}

void OfferWindow::setText(const std::string& field, const std::string& text)
{
    getContent().need<ClipText>(field).setShrinkingText(text);
}

Ref<ClipLoader> OfferWindow::addPicture(const std::string& holder, const std::string& path, double scale)
{
    return part<Clip>(holder)->addChild(ClipLoader::of(path, scale));
}

void OfferWindow::setBar(DisplayObject& bar, double leastWidth, double width)
{
    // Zero or less hides the bar and leaves its width alone. With a least width of 40, a width of
    // 10 is drawn as 40 and one of 300 as 300.
    bar.setVisible(width > 0);
    if (bar.visible())
        bar.setWidth(std::max(leastWidth, width));
}

void OfferWindow::drawPercent(int percent)
{
    constexpr double fullWidth = 1077;
    Ref<DisplayObject> bar = part("progress");
    // The bar's width at the time of the call serves as its least width, so a later call cannot
    // make it narrower than it already is. At 50 percent the width asked for is 538.5.
    setBar(*bar, bar->width(), fullWidth * percent / 100);
    setText("progress_text", std::to_string(percent) + "%");
}

}

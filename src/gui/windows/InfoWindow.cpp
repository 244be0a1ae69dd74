/*
 * Builds message windows from a frame, an optional picture, a text and a row of buttons. The
 * layout is done on the bare frame, and the window is then made around it. ofOk and ask both go
 * through of and differ in their buttons: the first closes through the window container, the
 * second wires its buttons once the window exists.
 */
#include "gui/windows/InfoWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "platform/base/Numbers.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int BUTTONS_BOTTOM_PADDING = 15;
constexpr int BUTTONS_SPACE = 20;
constexpr int BUTTONS_SHIFT = -5;
constexpr int WIDEST_SMALL_FRAME = 600;
constexpr double PICTURE_WIDTH = 0.8;
constexpr double PICTURE_HEIGHT = 0.45;

// Lines the buttons up from the left: widths of 200 and 150 start at 0 and 220. The second pass
// needs the tallest height, to centre the lower ones: a button of 60 beside one of 80 goes to y
// 10. No buttons give an empty row.
Ref<Clip> rowOf(const std::vector<Ref<CommonButton>>& buttons)
{
    Ref<Clip> row = make<Clip>();
    double x = 0;
    double height = 0;
    for (const Ref<CommonButton>& button : buttons) {
        button->setX(x);
        row->addChild(button);
        x += button->width() + BUTTONS_SPACE;
        height = std::max(height, button->height());
    }
    for (const Ref<CommonButton>& button : buttons)
        button->setY(nearest((height - button->height()) / 2));
    return row;
}

// Inside a clip whose origin is the picture's corner.
Ref<Clip> fitPicture(const Ref<Clip>& picture, int maxWidth, int maxHeight)
{
    Ref<Clip> wrapper = make<Clip>();
    Rectangle bounds = picture->getBounds(picture.get());
    // Bounds are in the picture's own units, hence the scale: a left edge at -50 with a scale of 2
    // moves it by 100.
    picture->moveTo({-bounds.x * picture->scaleX(), -bounds.y * picture->scaleY()});
    wrapper->addChild(picture);
    // Shrinks but never enlarges. With a greatest width of 500 the picture may take 400, so one of
    // 800 is halved if its height allows it. The lower bound of 1 keeps an empty picture from
    // dividing by zero.
    double scale = std::min({1.0, PICTURE_WIDTH * maxWidth / std::max(wrapper->width(), 1.0),
                             PICTURE_HEIGHT * maxHeight / std::max(wrapper->height(), 1.0)});
    wrapper->setScale(scale);
    return wrapper;
}

// The picture above the text, in the place of the frame's text. Gives the width that they need.
double layOutBody(Clip& frame, const std::string& text, const InfoWindowOptions& options)
{
    auto& field = frame.need<ClipText>("text");
    field.setTouchable(false);
    double width = field.width();
    if (options.content) {
        Ref<Clip> picture = fitPicture(options.content, options.maxWidth, options.maxHeight);
        width = std::max(width, picture->width());
        picture->moveTo({field.x() + nearest((field.width() - picture->width()) / 2), field.y()});
        frame.addChild(picture);
        field.setY(field.y() + picture->height());
        // The text gives up the picture's height but keeps at least 50: a field of 200 under a
        // picture of 170 gets 50, not 30.
        field.setHeight(std::max(50.0, field.height() - picture->height()));
    }
    // Set last, so that the text shrinks to the field's final height.
    field.setShrinkingText(text);
    return width;
}

}

Ref<InfoWindow> InfoWindow::of(const std::string& header, const std::string& text, InfoWindowOptions options)
{
    Ref<Clip> frame = $clip(options.maxWidth > WIDEST_SMALL_FRAME ? "common_window_big" : "common_window");
    // Taken before anything is added, as a wide picture or row could stretch the frame.
    double width = frame->width();
    double height = frame->height();
    double needed = layOutBody(*frame, text, options);

    Ref<Clip> row = rowOf(options.buttons);
    row->setX(nearest((width - row->width()) / 2) + BUTTONS_SHIFT);
    row->setY(height - row->height() - BUTTONS_BOTTOM_PADDING);
    frame->addChild(row);

    auto& title = frame->need<ClipText>("title");
    title.setShrinkingText(header);
    title.setX(nearest((width - title.width()) / 2));
    auto& close = frame->need("btn_close");
    // Moves out by whatever sticks out furthest: for a frame of 500, a picture of 560 and a row of
    // 540, by 60.
    close.setX(close.x() + std::max({0.0, needed - width, row->width() - width}));
    if (!options.closeBtn)
        close.removeFromParent(true);

    // Replaces any content scale that the caller put into the params.
    options.params.contentScale = BUILD_PHONE ? 0.7 : 0.6;
    auto window = make<InfoWindow>(
        frame, CommonWindowOptions{.params = options.params, .onCloseBtn = std::move(options.onClose)});
    if (options.autoShow)
        window->show(options.inQueue);
    return window;
}

Ref<InfoWindow> InfoWindow::ofOk(const std::string& header, const std::string& text,
                                 const std::string& button)
{
    // The button is made before its window, so it can't hold the window and asks the container
    // instead.
    auto close = [] { Game::getMainContainer()->getWindowContainer()->close(); };
    const std::string label = button.empty() ? $("ok") : button;
    return of(header, text,
              {.buttons = {CommonButton::text(label, CommonButtonType::GREEN, Callback(close))},
               .maxWidth = 500});
}

Ref<InfoWindow> InfoWindow::ask(const std::string& header, const std::string& text, Callback<> onYes,
                                Callback<> onNo)
{
    Ref<CommonButton> yes = CommonButton::yes({}), no = CommonButton::no({});
    Ref<InfoWindow> window = of(header, text, {.buttons = {yes, no}, .maxWidth = 500});
    // Closing means no by default. Yes swaps in its own callback before it hides the window, so
    // only one of the two answers is given.
    window->setOnCloseCallback(std::move(onNo));
    no->setOnClickCallback(Callback(window.get(), [self = window.get()] { self->hide(); }));
    yes->setOnClickCallback(Callback(window.get(), [self = window.get(), onYes] {
        self->setOnCloseCallback(onYes);
        self->hide();
    }));
    return window;
}

Ref<ServerLogsParams> InfoWindow::getLogParams() const
{
    return nullptr;
}

}

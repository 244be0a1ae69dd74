#include "gui/components/hint/Hint.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "platform/base/IdentityMap.h"
#include "platform/base/Numbers.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

namespace {

PerRun<IdentityMap<DisplayObject, Ref<Hint>>> hints;

// Seconds
constexpr double DELAY = 0.3;
constexpr double FADING_TIME = 0.3;

constexpr double DESKTOP_SCALE = 0.75;
// From the pointer and from the finger, in stage units.
constexpr double MARGIN = 25;
constexpr double MARGIN_MOBILE = 50;
// Of the panel, in its own units.
constexpr double CONTENT_HORIZONTAL_MARGIN = 40;
constexpr double CONTENT_VERTICAL_MARGIN = 30;
constexpr double CONTENT_PADDING = -2;
constexpr double MIN_HINT_WIDTH = 100;
constexpr double MIN_HINT_HEIGHT = 34;

void fill(ClipText& field, const std::string& text, HintOptions options)
{
    field.editFormat([&](TextFormat& format) { format.horizontalAlign = options.align; });
    field.setAutoSize(AutoSize::Both);
    field.setText(" " + text);
    if (field.width() > options.maxTextHintWidth) {
        field.setAutoSize(AutoSize::Vertical);
        field.setWidth(options.maxTextHintWidth);
    }
}

}

Hint* Hint::textHint(DisplayObject* owner, const std::string& text, HintOptions options)
{
    Ref<Clip> content = $clip("text_hint_content");
    return bind(owner, content, Callback([content = content.get(), text, options] {
                    fill(content->need<ClipText>("text"), text, options);
                }));
}

Hint* Hint::headerTextHint(DisplayObject* owner, const std::string& header, const std::string& text,
                           HintOptions options)
{
    Ref<Clip> content = $clip("header_text_hint_content");
    return bind(owner, content, Callback([content = content.get(), header, text, options] {
                    auto& title = content->need<ClipText>("title");
                    title.setAutoSize(AutoSize::Horizontal);
                    title.setText(" " + header);
                    fill(content->need<ClipText>("text"), text, options);
                    title.setX((content->width() - title.width()) / 2);
                }));
}

Hint* Hint::mapHint(DisplayObject* owner, const UserMap& userMap)
{
    Ref<Clip> content = make<Clip>();
    // The room that the picture will take.
    content->addChild(make<Quad>(284, 190))->setVisible(false);
    content->addChild(userMap.getMap()->getMapMovie(0.5));
    Hint* hint = bind(owner, content, {});
    if (const MapMode* mode = userMap.getMode())
        content->addChild(mode->getIcon(0.75));
    return hint;
}

Hint* Hint::bind(DisplayObject* owner, Ref<Clip> content, Callback<> functionToCreate)
{
    if (!owner) {
        log("Hint owner is null!");
        return nullptr;
    }
    remove(*owner);
    Ref<Hint> hint = make<Hint>(*owner, std::move(content), std::move(functionToCreate));
    hints->set(*owner, hint);
    return hint.get();
}

void Hint::remove(const DisplayObject& owner)
{
    if (Ref<Hint>* present = hints->find(owner)) {
        const Ref<Hint> old = *present;
        hints->remove(owner);
        old->dispose();
    }
}

Hint::Hint(DisplayObject& owner, Ref<Clip> content, Callback<> functionToCreate)
    : owner(&owner), content(std::move(content)), functionToCreate(std::move(functionToCreate))
{
}

void Hint::onMade()
{
    Clip::onMade();
    setTouchable(false);
    back = addChild($clip("simple_hint"));
    if (!functionToCreate)
        fit();
    if (!BUILD_MOBILE)
        setScale(DESKTOP_SCALE);
    owner->addEventListener(TouchEvent::TOUCH, Callback(this, &Hint::onOwnerTouch));
    owner->addEventListener(REMOVED_FROM_STAGE, Callback(this, &Hint::out));
}

void Hint::fit()
{
    const int width = cut(content->width()), height = cut(content->height());
    auto& plate = back->need("back");
    plate.setWidth(std::max(MIN_HINT_WIDTH, width + CONTENT_HORIZONTAL_MARGIN));
    plate.setHeight(std::max(MIN_HINT_HEIGHT, height + CONTENT_VERTICAL_MARGIN));
    content->moveTo(
        {(back->width() - width) / 2 + CONTENT_PADDING, (back->height() - height) / 2 + CONTENT_PADDING});
    addChild(content);
}

void Hint::onOwnerTouch(TouchEvent& event)
{
    const Touch* touch = event.getTouch(*owner.get());
    if (!touch) {
        // A finger that is down holds it, wherever it goes.
        if (pointer != Down)
            out();
        return;
    }
    if (touch->phase == TouchPhase::Ended)
        return out();
    if (pointer == Up)
        over(*touch);
    if (touch->phase == TouchPhase::Began)
        pointer = Down;
    if (stage())
        place(touch->global());
}

void Hint::over(const Touch& touch)
{
    pointer = Over;
    lastPlace = touch.global();
    if (BUILD_MOBILE)
        return show();
    delay.stop();
    delay = after(DELAY, Callback(this, &Hint::show));
}

void Hint::show()
{
    if (functionToCreate) {
        fireOnce(functionToCreate);
        fit();
    }
    if (!owner->stage())
        return;
    owner->stage()->addChild(*this);
    startIn(showTween, tween(this, FADING_TIME).alpha(0, 1));
    place(lastPlace);
}

void Hint::out()
{
    pointer = Up;
    delay.stop();
    removeFromParent();
}

void Hint::place(Point touch)
{
    const int x = cut(touch.x), y = cut(touch.y);
    if (BUILD_MOBILE) {
        // Where the finger doesn't hide it.
        const Point free{x - width() - MARGIN_MOBILE, y - height()};
        return moveTo({free.x < 0 ? x + MARGIN_MOBILE : free.x, free.y < 0 ? y + MARGIN_MOBILE : free.y});
    }
    const Point free{x + MARGIN, y + MARGIN};
    moveTo({free.x + width() > stage()->stageWidth() ? x - width() : free.x,
            free.y + height() > stage()->stageHeight() ? free.y - height() : free.y});
}

}

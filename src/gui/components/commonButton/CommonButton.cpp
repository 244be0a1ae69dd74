#include "gui/components/commonButton/CommonButton.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "platform/base/Numbers.h"
#include "platform/display/Filter.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double minimalWidth = 250;
constexpr double contentPadding = 10;
// The icon starts a bit before the text ends.
constexpr double iconLeftPadding = -5;
// The outline of the letters, which their field doesn't count.
constexpr double textRim = 10;

}

Ref<CommonButton> CommonButton::text(const std::string& text, const std::string& type, OnTouch callback,
                                     const std::string& textFontName)
{
    return make<CommonButton>(text, type, std::move(callback), textFontName);
}

Ref<CommonButton> CommonButton::ofItemCount(const std::string& text, Item* item, const std::string& type,
                                            OnTouch callback, const std::string& textFontName)
{
    Ref<CommonButton> button = CommonButton::text(text, type, std::move(callback), textFontName);
    Ref<DisplayObject> icon = item->getIcon();
    icon->setScale(type == CommonButtonType::GREEN_SMALL ? 0.4 : 0.5);
    button->setIcon(icon);
    return button;
}

Ref<CommonButton> CommonButton::money1(OnTouch callback, const std::string& text, const std::string& type,
                                       const std::string& textFontName)
{
    Item* money = Game::getStaticData()->getItems()->getMoney1Item();
    return ofItemCount(text, money, type, std::move(callback), textFontName);
}

Ref<CommonButton> CommonButton::money2(OnTouch callback, const std::string& text, const std::string& type,
                                       const std::string& textFontName)
{
    Item* money = Game::getStaticData()->getItems()->getMoney2Item();
    return ofItemCount(text, money, type, std::move(callback), textFontName);
}

Ref<CommonButton> CommonButton::snMoney(OnTouch callback, const std::string& text, const std::string& type,
                                        const std::string& textFontName)
{
    Ref<CommonButton> button = CommonButton::text(text, type, std::move(callback), textFontName);
    if (Settings::needIconForSN() && !Social::network().empty())
        button->setIcon($clip("bank_money_" + Social::network()));
    return button;
}

Ref<CommonButton> CommonButton::yes(OnTouch callback, const std::string& type)
{
    return text($("yes"), type, std::move(callback));
}

Ref<CommonButton> CommonButton::no(OnTouch callback, const std::string& type)
{
    return text($("no"), type, std::move(callback));
}

Ref<CommonButton> CommonButton::ok(OnTouch callback)
{
    return text($("ok"), CommonButtonType::GREEN, std::move(callback));
}

Ref<CommonButton> CommonButton::cancel(OnTouch callback)
{
    return text($("cancel"), CommonButtonType::YELLOW_BIG, std::move(callback));
}

Ref<CommonButton> CommonButton::doubleReward(OnTouch callback)
{
    Ref<CommonButton> button = text($("double_reward_for_ad"), CommonButtonType::ORANGE, std::move(callback));
    button->setIcon($clip("camera_icon_white"));
    button->setWidth(380);
    button->setScale(2);
    return button;
}

CommonButton::CommonButton(std::string text, std::string type, OnTouch callback, std::string textFontName)
    : type(std::move(type)), shownText(std::move(text)), textFontName(std::move(textFontName))
{
    setOnClickCallback(std::move(callback));
}

void CommonButton::onMade()
{
    Clip::onMade();
    setButtonMode(true);
    button = addChild($clip(type));
    upState = Ref(&button->need<DisplayObject>("up"));
    content = addChild(make<Sprite>());
    content->setTouchable(false);
    takeTextField();
    content->moveTo({paddings.left, paddings.top});
    setWidth(std::max(minimalWidth, content->width() + paddings.left + paddings.right));
    showUpState();
    alignContentByWidth();
}

void CommonButton::takeTextField()
{
    textField = Ref(button->find<ClipText>("text"));
    if (!textField)
        return;
    if (!textFontName.empty())
        textField->editFormat([this](TextFormat& format) { format.font = textFontName; });
    paddings = {.left = textField->x(),
                .right = upState->width() - textField->width() - textField->x(),
                .top = textField->y(),
                .bottom = upState->height() - textField->height() - textField->y()};
    textField->moveTo({0, 0});
    textField->setAutoSize(AutoSize::Horizontal);
    textField->setText(shownText);
    textField->setTouchable(false);
    content->addChild(textField);
}

// Hover, press and lock show as filters, never as the skin's other faces.
void CommonButton::showUpState()
{
    for (const char* face : {"over", "down", "disabled"})
        if (auto* hidden = button->find<DisplayObject>(face))
            hidden->setVisible(false);
}

void CommonButton::replaceClip(Clip& layout, const std::string& name, bool alignContentByWidth)
{
    Ref<DisplayObject> placeholder(&layout.need<DisplayObject>(name));
    ButtonClipOver::endSquash(*placeholder);
    placeholder->parent()->addChildAt(*this, placeholder->parent()->getChildIndex(placeholder.get()));
    setWidth(placeholder->width());
    moveTo({placeholder->x(), placeholder->y()});
    placeholder->removeFromParent(true);
    layout.setMember(name, Ref(this));
    if (alignContentByWidth)
        this->alignContentByWidth();
}

void CommonButton::setWidth(double value)
{
    for (const char* face : {"up", "over", "down", "disabled"})
        if (auto* stretched = button->find<DisplayObject>(face))
            stretched->setWidth(value);
    content->setX(nearest((upState->width() - content->width()) / 2));
}

void CommonButton::alignContentByWidth()
{
    double available = upState->width() - paddings.left - paddings.right;
    // Beside an icon the text keeps its own width.
    if (textField && !icon)
        textField->setWidth(std::min(content->width(), available));
    if (content->width() > available) {
        double factor = available / cut(content->width());
        content->setWidth(available);
        content->setHeight(content->height() * factor);
    }
    // Upright the icon doesn't count.
    if (icon)
        icon->removeFromParent();
    double free = upState->height() - paddings.bottom - content->height() - paddings.top;
    content->setY(nearest(free / 2) + paddings.top);
    if (icon)
        content->addChild(icon);
    free = upState->width() - paddings.right - content->width() - paddings.left;
    content->setX(nearest(free / 2 + paddings.left));
}

void CommonButton::setIcon(Ref<DisplayObject> newIcon, std::optional<Rectangle> bounds)
{
    if (icon != newIcon && icon)
        icon->removeFromParent(true);
    icon = std::move(newIcon);
    iconBounds = bounds;
    placeIcon();
}

void CommonButton::placeIcon()
{
    if (icon) {
        icon->removeFromParent();
        if (textField) {
            textField->setAutoSize(AutoSize::Horizontal);
            double letters = textField->width();
            textField->setAutoSize(AutoSize::None);
            textField->setWidth(letters + 2 * textRim);
        }
        Rectangle text =
            content->getBounds(textField ? static_cast<DisplayObject*>(textField.get()) : content.get());
        Rectangle own = iconBounds && icon->width() != 0 ? *iconBounds : icon->getBounds(icon.get());
        icon->setX(text.right() + iconLeftPadding - own.x * icon->scale());
        icon->setY(content->height() / 2);
        icon->setTouchable(false);
        content->addChild(icon);
    }
    setWidth(content->width() + 2 * contentPadding);
}

void CommonButton::setText(const std::string& text, bool refreshIcon)
{
    if (!textField)
        return;
    shownText = text;
    textField->setAutoSize(AutoSize::Horizontal);
    textField->setText(text);
    if (icon && refreshIcon)
        placeIcon();
}

void CommonButton::changeText(const std::string& text)
{
    const double width = upState->width();
    // A longer text may have made it smaller.
    content->setScale(1);
    setText(text);
    setWidth(width);
    alignContentByWidth();
}

void CommonButton::lock(Locked look)
{
    setFilter(look == Locked::GREY ? ButtonClipOver::LOCK_FILTER() : nullptr);
    isHiddenByLock = look == Locked::HIDDEN;
    if (isHiddenByLock)
        setVisible(false);
    setTouchable(false);
}

void CommonButton::unlock()
{
    setFilter(nullptr);
    if (std::exchange(isHiddenByLock, false))
        setVisible(true);
    setTouchable(true);
}

void CommonButton::onOver(const Touch* touch)
{
    if (!buttonMode())
        return;
    Clip::onOver(touch);
    if (!BUILD_MOBILE)
        button->setFilter(ButtonClipOver::HOVER_FILTER());
}

void CommonButton::onOut(const Touch* touch)
{
    Clip::onOut(touch);
    button->setFilter(nullptr);
}

}

#include "gui/windows/gameWindows/rescue/RescuePanel.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr const char* symbols[] = {"targets_panel_normal", "targets_panel_with_boost", "targets_panel_offer"};
constexpr double stepTime = 0.16;

// What using the item gives beside moves. A pack shows its large number in the third place.
ItemCounts contentsOf(const Item& item, RescuePanel::Kind kind)
{
    const Drop* drop = kind == RescuePanel::Kind::PLAIN ? nullptr : item.getDropWhenUse();
    ItemCounts contents = drop ? drop->getItems(true, true) : ItemCounts();
    if (kind != RescuePanel::Kind::PACK || contents.empty())
        return contents;
    const auto large = std::find_if(contents.rbegin(), contents.rend(),
                                    [](const Ref<ItemCount>& entry) { return entry->getCount() > 9; });
    if (large == contents.rend())
        return contents;
    Ref<ItemCount> moved = *large;
    std::erase(contents, moved);
    contents.insert(contents.begin() + std::min<size_t>(2, contents.size()), moved);
    return contents;
}

}

RescuePanel::RescuePanel(Kind kind, Item& item, Ref<CommonButton> button, Callback<> onTap)
    : kind(kind), item(&item), button(std::move(button)), onTap(std::move(onTap))
{
}

RescuePanel::~RescuePanel() = default;

void RescuePanel::onMade()
{
    Clip::onMade();
    content = addChild($clip(symbols[static_cast<int>(kind)]));
    fullWidth = content->width();
    content->need<Clip>("icon").addChild(item->getIcon(kind == Kind::PACK ? 1.3 : 1.5, true));
    if (kind != Kind::PLAIN)
        drawContents();
    drawButton();
    setAlpha(0);
    setTouchable(false);
}

void RescuePanel::drawContents()
{
    const ItemCounts contents = contentsOf(*item, kind);
    for (int i = 0; auto* slot = content->find<Clip>("item_" + std::to_string(i)); ++i) {
        slot->setVisible(i < int(contents.size()));
        if (!slot->visible())
            continue;
        const ItemCount& entry = *contents[i];
        slot->need<Clip>("icon").addChild(entry.getItem()->getIcon(kind == Kind::PACK ? 1.1 : 1.5));
        slot->need<ClipText>("count").setShrinkingText("x" + std::to_string(entry.getCount()));
        Hint::headerTextHint(slot, entry.getItem()->getName(), entry.getItem()->getDescription());
        slots.push_back(Ref(slot));
    }
    ClipText& plus = content->need<ClipText>("plus");
    plus.setText("+");
    plus.setVisible(!contents.empty());
    if (contents.empty())
        content->need("icon").setX(content->need("back").x() + content->need("back").width() / 2);
    if (kind == Kind::WITH_BOOST && contents.size() == 1)
        centreRow();
}

// The second slot stays empty.
void RescuePanel::centreRow()
{
    const double shift = (content->need("item_1").x() - content->need("item_0").x()) / 2;
    for (const char* part : {"icon", "plus", "item_0"})
        content->need(part).setX(content->need(part).x() + shift);
}

void RescuePanel::drawButton()
{
    button->replaceClip(*content, "btn");
    // On phones the whole panel is the button.
    Clip& touched = BUILD_MOBILE ? static_cast<Clip&>(*this) : *button;
    touched.setOnClickCallback(Callback(this, [this] { onTap(); }));
}

void RescuePanel::appear(double delay)
{
    for (const Ref<Clip>& slot : slots)
        slot->setAlpha(0);
    button->setAlpha(0);
    Timeline unfolding;
    unfolding.append(tween(content, stepTime).scaleX(0.03, 1).scaleY(0.4, 1));
    unfolding.append(tween(content, stepTime).scaleY(1.3));
    unfolding.call(Callback(this, &RescuePanel::popDetails));
    unfolding.append(tween(content, stepTime).scaleY(1.37).ease(quadOut));
    unfolding.append(tween(content, stepTime).scaleY(0.88).ease(quadOut));
    unfolding.append(tween(content, stepTime).scaleY(1).ease(quadInOut));
    unfolding.onComplete(Callback(this, [this] { setTouchable(true); }));
    unfolding.delay(delay).owner(this).play();
    tween(*this, stepTime).delay(delay).alpha(0, 1).start();
}

void RescuePanel::popDetails()
{
    for (const Ref<Clip>& slot : slots)
        tween(slot, stepTime).alpha(0, 1).start();
    const double scale = button->scale();
    Timeline popping;
    popping.append(tween(button, 0.13).scale(0.6 * scale, 1.25 * scale).alpha(0, 1).ease(quadOut));
    popping.append(tween(button, 0.08).scale(0.92 * scale).ease(cubicInOut));
    popping.append(tween(button, 0.1).scale(scale).ease(cubicInOut));
    popping.delay(2 * stepTime).owner(this).play();
}

}

/*
 * Gives event windows a common frame: a dragon, a title, a text and a button that closes. Derived
 * windows pass their texts in a Notice, call this onMade first and then add their own row with
 * showRow. cellsOf turns item counts into cells for such a row.
 */
#include "gui/windows/events/EventDropWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/components/hint/Hint.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

namespace quenbrook {

EventDropWindow::EventDropWindow(const Notice& notice)
    : CommonWindow($clip(notice.className), {.params = {.contentScale = BUILD_MOBILE ? 0.7 : 0.5}}),
      notice(notice)
{
}

void EventDropWindow::onMade()
{
    CommonWindow::onMade();
    CommonButton::text(notice.button, CommonButtonType::GREEN, Callback(this, [this] { hide(); }))
        ->replaceClip(getContent(), "btn");
    Ref<ClipAnim> dragon = $anim("dragon1", {}, "idle_2");
    dragon->setScale(1.5);
    part<Clip>("anim")->addChild(dragon);
    part<ClipText>("title")->setShrinkingText(notice.title);
    part<ClipText>("desc")->setShrinkingText(notice.description);
}

void EventDropWindow::showRow(const std::vector<Ref<Clip>>& cells, double shift, double top)
{
    // Dividing by the scale gives the width in the content's own units, in which the row is
    // placed. A width of 900 at scale 0.5 is 1800, so a row of 600 starts at 600 plus the shift.
    const double width = getContent().width() / getContent().scaleX();
    Ref<Clip> row = make<Clip>();
    for (const Ref<Clip>& cell : cells) {
        cell->setScale(1.25);
        // The row's width so far is where the next cell begins: cells 125 wide after scaling land
        // at 0, 125 and 250.
        cell->setX(row->width());
        row->addChild(cell);
    }
    row->moveTo({(width - row->width()) / 2 + shift, top});
    getContent().addChild(row);
}

std::vector<Ref<Clip>> EventDropWindow::cellsOf(const ItemCounts& items)
{
    std::vector<Ref<Clip>> cells;
    for (const Ref<ItemCount>& itemCount : items) {
        const Item& item = *itemCount->getItem();
        Ref<Clip> cell = $clip("item_count_2");
        cell->need<Clip>("icon").addChild(item.getIcon());
        cell->need<ClipText>("count").setShrinkingText("x" + std::to_string(itemCount->getCount()));
        Hint::headerTextHint(cell.get(), item.getName(), item.getDescription());
        cells.push_back(cell);
    }
    return cells;
}

}

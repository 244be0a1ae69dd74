/*
 * Draws one column of rewards, its stars and its choices, and passes clicks to the page, which
 * knows what is selected. A click fills the column again, so the new selection shows. Choices
 * count from 1 for the page, but from 0 in the clip names and in column.items.
 */
#include "gui/windows/tournament/TournamentRewardScrollItem.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/tournament/TournamentRewardView.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "platform/display/Filter.h"
#include "staticData/items/Item.h"

namespace quenbrook {

TournamentRewardScrollItem::TournamentRewardScrollItem(TournamentRewardView& page)
    : SymbolRow("tournament_column_item"), page(&page)
{
}

void TournamentRewardScrollItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    for (int number = 1; number <= CHOICES; ++number)
        part<Clip>("item_" + std::to_string(number - 1))->setOnClickCallback(Callback(this, [this, number] {
            onChoice(number);
        }));
}

void TournamentRewardScrollItem::fill(RewardColumn& column)
{
    part<ClipText>("txt_stars")->setShrinkingText(std::to_string(column.stars));
    for (int number = 1; number <= CHOICES; ++number)
        fillChoice(number, column);
}

void TournamentRewardScrollItem::fillChoice(int number, const RewardColumn& column)
{
    const Ref<Clip> choice = part<Clip>("item_" + std::to_string(number - 1));
    // A column may hold fewer presents than there are places. With two items, number 2 reads
    // items[1], while a number 3 would get null and so show "vopros" and take no touch.
    const ItemCount* present =
        size_t(number) <= column.items.size() ? column.items[size_t(number - 1)].get() : nullptr;
    const bool isChosen = page->isItemSelected(number, column.column);
    // Set in both cases, as the same clip is filled again when the selection changes.
    choice->need("back").setFilter(isChosen ? nullptr : ButtonClipOver::LOCK_FILTER());
    choice->need("vopros").setVisible(!present);
    choice->setTouchable(present != nullptr);
    choice->setButtonMode(present != nullptr);
    Clip& icon = choice->need<Clip>("icon");
    // Without this each new fill would lay another icon over the last.
    SpriteUtils::removeAllChilds(&icon);
    if (present)
        icon.addChild(present->getItem()->getIcon());
    // A single present shows no count; three show "x3".
    const bool isCounted = present && present->getCount() > 1;
    choice->need<ClipText>("txt_count")
        .setShrinkingText(isCounted ? "x" + std::to_string(present->getCount()) : "");
}

void TournamentRewardScrollItem::onChoice(int number)
{
    const Ref<RewardColumn> column(data<RewardColumn>());
    // A touch that belongs to a scroll of the list does not count as a choice.
    if (!column || owner()->isScrolling())
        return;
    page->onItemClick(number, column->column);
    fill(*column);
}

}

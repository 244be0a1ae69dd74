/*
 * Fills a row of the member list with name, role and level, and leads a click on its info button
 * to the guild page.
 */
#include "gui/windows/community/OrderParticipantItem.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/OrderInfoView.h"
#include "gui/windows/community/PageParts.h"
#include "platform/controls/List.h"
#include "userData/community/Community.h"

namespace quenbrook {

OrderParticipantItem::OrderParticipantItem(OrderInfoView& page)
    : SymbolRow("order_participant_scroll_item"), page(&page)
{
}

OrderParticipantItem::~OrderParticipantItem() = default;

void OrderParticipantItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    infoButton->setOnClickCallback(Callback(this, [this] {
        // The row may hold no member, and a press during scrolling must not open one.
        if (data<CommunityParticipant>() && !owner()->isScrolling())
            page->onParticipantClick(*data<CommunityParticipant>());
    }));
}

void OrderParticipantItem::fill(CommunityParticipant& member)
{
    showName(*name, getShownName(*member.getUser()));
    role->setShrinkingText(member.getRoleString());
    level->setShrinkingText(std::to_string(member.getUser()->getLevel()));
    // The button shows where the player may change this member's role. The page must have its
    // guild set before rows are filled, as the pointer is used unchecked.
    infoButton->setVisible(page->getCommunity()->canChangeRole(member));
}

}

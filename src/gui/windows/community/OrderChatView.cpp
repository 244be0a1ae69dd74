/*
 * Shows the guild's chat as a scrolling list with two arrows, and sends what the player types. New
 * messages ask a PacedRedraw to run fillList, which takes the lines from the user's chat and
 * scrolls to the end if the last one is new. The arrows move the list to the edge of a
 * neighbouring row, and its scroll events in turn decide which arrows are visible. The input field
 * holds a hint until it is first focused.
 */
#include "gui/windows/community/OrderChatView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "customDisplayObjects/CustomTextInput.h"
#include "global/GameTimer.h"
#include "gui/components/PacedRedraw.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/OrderChatItem.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double GAP = 20;
constexpr int LONGEST_MESSAGE = 120;
// Seconds: to the next line, and by a whole view where there is none.
constexpr double LINE_TIME = 0.1;
constexpr double VIEW_TIME = 0.3;

}

OrderChatView::OrderChatView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

OrderChatView::~OrderChatView() = default;

void OrderChatView::onMade()
{
    OrderWindowLayout::onMade();
    drawInput();
    drawList();
    // Made after drawList, because fillList works on the list and the arrows.
    filling = make<PacedRedraw>(Callback(this, &OrderChatView::fillList));
    filling->force();
}

void OrderChatView::onSelect()
{
    // Opening the page stores the present time as the last view of the chat, then goes to the
    // latest line.
    Game::getUser()->getSettings()->saveChatViewTime(GameTimer::get());
    list->setVerticalScrollPosition(list->maxVerticalScrollPosition());
}

// The lines

void OrderChatView::drawList()
{
    Layout layout = Layout::column(GAP);
    // goUp and goDown look for their target among the list's renderers, so rows outside the view
    // must exist too.
    layout.isVirtual = false;
    list = make<List>(layout, [] { return make<OrderChatItem>(); });
    list->setSize(OrderChatItem::WIDTH, HEIGHT);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    part<Clip>("scroll_container")->addChild(list);
    up = part<ButtonClipOver>("btn_up");
    down = part<ButtonClipOver>("btn_down");
    up->setOnClickCallback(Callback(this, &OrderChatView::goUp));
    down->setOnClickCallback(Callback(this, &OrderChatView::goDown));
    list->addEventListener(List::SCROLL, Callback(this, &OrderChatView::updateArrows));
}

void OrderChatView::onNewMessage()
{
    // A player without a guild has no chat to fill.
    if (Game::getUser()->getUserCommunity()->getCommunity())
        filling->ask();
}

void OrderChatView::fillList()
{
    const std::vector<Ref<UserMessage>> lines = Game::getUser()->getChat()->getAllMessages();
    list->updateData(lines);
    // Whoever reads older lines goes on with that until something new is said.
    const Ref<UserMessage> last = lines.empty() ? nullptr : lines.back();
    // The exchange stores the new last line and yields the former one. If C was last and D
    // arrives, they differ and the list goes to the end; if C is still last, the position stays.
    // An empty list compares null with null and does not scroll.
    if (std::exchange(newest, last) != last)
        list->setVerticalScrollPosition(list->maxVerticalScrollPosition());
    updateArrows();
}

void OrderChatView::onTimer()
{
    for (ItemRenderer* row : list->getRenderers())
        static_cast<OrderChatItem*>(row)->onTimer();
}

// Arrows

void OrderChatView::updateArrows()
{
    // A list that fits its view has position 0 and maximum 0, so both arrows are hidden.
    const double position = list->verticalScrollPosition();
    up->setEnabled(position > 0, Locked::HIDDEN);
    down->setEnabled(position < list->maxVerticalScrollPosition(), Locked::HIDDEN);
}

void OrderChatView::goUp()
{
    const double position = list->verticalScrollPosition();
    const std::vector<ItemRenderer*> rows = list->getRenderers();
    // Searched from the end, this is the nearest row that begins above the view's top edge. With
    // rows at 0, 100 and 250, position 250 leads to 100, and so does 120, which brings a half
    // hidden row fully into view.
    auto above = std::find_if(rows.rbegin(), rows.rend(),
                              [position](const ItemRenderer* row) { return row->y() < position; });
    if (above != rows.rend())
        list->scrollToPosition(0, (*above)->y(), LINE_TIME);
    else
        list->scrollToPosition(0, position - HEIGHT, VIEW_TIME);
}

void OrderChatView::goDown()
{
    const double position = list->verticalScrollPosition();
    const std::vector<ItemRenderer*> rows = list->getRenderers();
    // The mirror of goUp: with rows at 0, 100 and 250, position 120 leads to 250. The comparison
    // is strict, so a row already at the top edge is passed over.
    auto below =
        std::ranges::find_if(rows, [position](const ItemRenderer* row) { return row->y() > position; });
    if (below != rows.end())
        list->scrollToPosition(0, (*below)->y(), LINE_TIME);
    else
        list->scrollToPosition(0, position + HEIGHT, VIEW_TIME);
}

// Writing

void OrderChatView::drawInput()
{
    ClipText& field = *part<ClipText>("txt_chat_input");
    // The hint's colour is the one the field came with. It is read before editFormat replaces it
    // with the colour for typed text, and put back below for the hint.
    const int hintColor = field.format().color;
    field.editFormat([](TextFormat& format) {
        format.verticalAlign = VerticalAlign::Top;
        format.color = PageColor::TEXT;
    });
    input = make<CustomTextInput>(field, true, Callback(this, [this, &field] {
                                      // Only the first focus clears the field; later ones must
                                      // keep what the player has typed.
                                      if (std::exchange(wasFocused, true))
                                          return;
                                      input->setText("");
                                      field.setColor(PageColor::TEXT);
                                  }));
    input->setMaxChars(LONGEST_MESSAGE);
    field.setColor(hintColor);
    field.setText($("enter_message"));
    part<ButtonClipOver>("btn_send")->setOnClickCallback(Callback(this, &OrderChatView::send));
}

void OrderChatView::send()
{
    if (input->text().empty())
        return;
    Game::getUser()->getChat()->sendMessage(input->text());
    // Emptied after the text was handed to the chat, so that the same line is not sent twice.
    input->setText("");
    filling->force();
}

}

/*
 * Runs the search page. The field and the button both end in onFind, which searches only if the
 * text differs from the last one it saw, while selecting the page or news about communities search
 * again regardless. The answer brings no data along: fillList reads the results from the user's
 * data. onMade has to run first, as it creates the input, the list and the arrows that the rest
 * uses.
 */
#include "gui/windows/community/OrderSearchView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "customDisplayObjects/CustomTextInput.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/OrderScrollItem.h"
#include "gui/windows/community/OrderWindow.h"
#include "platform/controls/List.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr int ROWS_IN_VIEW = 4;
constexpr int LONGEST_TEXT = 30;

}

OrderSearchView::OrderSearchView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

OrderSearchView::~OrderSearchView() = default;

void OrderSearchView::onMade()
{
    OrderWindowLayout::onMade();
    part<ClipText>("txt_seacrh_title")->setShrinkingText($("community_search_title"));
    part<ClipText>("txt_search_desc")->setShrinkingText($("community_search_desc"));
    putButton("btn_search", "find", CommonButtonType::GREEN, [this] { onFind(); });
    drawInput();
    drawList();
}

void OrderSearchView::drawInput()
{
    // The body runs on the first focus only: exchange returns the old false once, and true from
    // then on.
    auto onFocus = [this] {
        if (!std::exchange(wasFocused, true))
            input->setText("");
    };
    input = make<CustomTextInput>(*part<ClipText>("txt_search_input"), false, Callback(this, onFocus),
                                  Callback(this, &OrderSearchView::onFind));
    input->setMaxChars(LONGEST_TEXT);
    input->setText("");
}

void OrderSearchView::drawList()
{
    auto open = [this](const CommunityBySearch& order) { window->onOrderClick(order); };
    const OrderScrollItem::OnOrderClick onClick = Callback(this, open);
    list = make<List>(Layout::column(),
                      [onClick]() -> Ref<ItemRenderer> { return make<OrderScrollItem>(onClick); });
    // Four rows of 148 make a height of 592.
    list->setSize(OrderScrollItem::WIDTH, ROWS_IN_VIEW * OrderScrollItem::HEIGHT);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    part<Clip>("scroll_container")->addChild(list);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_up"), *part<ButtonClipOver>("btn_down"),
                              Locked::HIDDEN);
}

// Leaving the field finds, too, and the tap on the button that follows would do it again.
void OrderSearchView::onFind()
{
    const std::string text = input->text();
    // Comparing and remembering are one step: exchange stores the new text and returns the former
    // one.
    if (std::exchange(lastText, text) != text)
        search();
}

void OrderSearchView::search()
{
    // Takes what the field holds now and leaves lastText alone, so a refresh may search for text
    // that onFind has not seen yet.
    UserCommunity::search(input->text(), Callback(this, &OrderSearchView::fillList));
}

void OrderSearchView::fillList()
{
    // The rows go in first, so that the arrows are updated for the new list.
    list->setData(Game::getUser()->getCommunitiesBySearch()->getAll());
    arrows->update();
}

}

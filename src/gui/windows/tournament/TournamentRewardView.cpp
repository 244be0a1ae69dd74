/*
 * Shows the presents of a race as a row of columns, one for each threshold, and sends the player's
 * picks to the server. onMade builds the buttons and the list once; onSelect and an accepted
 * shuffle both lead to redrawList, which copies the offer into items and fits selected to the
 * number of columns. Taps on the columns change selected, and updateButtons derives the state of
 * both buttons from it and from items. The shuffle and take requests carry the same picks, written
 * as text by getChoice.
 */
#include "gui/windows/tournament/TournamentRewardView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/tournament/TournamentRewardScrollItem.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "platform/controls/List.h"
#include "staticData/racing/RacingData.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/UserCommunity.h"
#include "userData/items/UserItems.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int ITEMS_PER_PAGE = 5;
constexpr double GAP = 30;
// Holds one page: five columns of 180 and four gaps of 30 take 1020, while a sixth column would
// need 1230.
constexpr double LIST_WIDTH = 1035;

void unlockIf(CommonButton& button, bool isOpen)
{
    if (isOpen)
        button.unlock();
    else
        button.lock(Locked::GREY);
}

}

TournamentRewardView::TournamentRewardView(Ref<Clip> container, TournamentWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

TournamentRewardView::~TournamentRewardView() = default;

void TournamentRewardView::onMade()
{
    OrderWindowLayout::onMade();
    // The text is chosen once, here, and redrawList does not touch it. Unlike isOffered, this test
    // does not ask whether the presents were taken.
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    const bool isOver = racing && racing->getThresholdReward();
    part<ClipText>("txt_reward_desc")
        ->setShrinkingText($(isOver ? "racing_rating_reward_desc2" : "racing_rating_reward_desc1"));
    // The 5 stands only until redrawList writes the price of the league.
    shuffleButton = CommonButton::money2(Callback(this, [this] { onShuffleClick(); }), $("mix_it_for", 5),
                                         CommonButtonType::GREEN);
    shuffleButton->replaceClip(getContainer(), "btn_shuffle");
    takeButton = Ref(
        &putButton("btn_take", "tournament_take_reward", CommonButtonType::GREEN, [this] { onTakeClick(); }));
    drawList();
    // items is still empty at this point, so the take button reads 0/0 and both buttons start out
    // locked.
    updateButtons();
}

void TournamentRewardView::drawList()
{
    Layout layout = Layout::row(GAP);
    layout.horizontalAlign = HorizontalAlign::Center;
    list = make<List>(layout, [this] { return make<TournamentRewardScrollItem>(*this); });
    list->setSize(LIST_WIDTH, TournamentRewardScrollItem::HEIGHT);
    list->setVerticalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    part<Clip>("scroll_container")->addChild(list);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_left"), *part<ButtonClipOver>("btn_right"),
                              Locked::GREY);
}

void TournamentRewardView::onSelect()
{
    redrawList(false);
}

void TournamentRewardView::redrawList(bool byShuffle)
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    if (!racing || !racing->getLeague())
        return;
    shuffleButton->changeText($("mix_it_for", racing->getLeague()->getMixPrice().getCount()));
    // Copied only while there is an offer. Afterwards items keeps what it last held, and the
    // columns go on showing that.
    if (isOffered())
        items = *racing->getThresholdReward();

    std::vector<Ref<RewardColumn>> columns;
    const int members = int(racing->getActiveParticipants().size());
    if (const RacingThresholds* thresholds = racing->getLeague()->getThresholdsByUsersCount(members))
        for (const RacingThreshold& threshold : thresholds->getAll()) {
            // Taken before the push, so it counts from 0 and matches the index in items. With five
            // thresholds and three entries in items, columns 3 and 4 get an empty ItemCounts.
            const size_t column = columns.size();
            columns.push_back(make<RewardColumn>(int(column), threshold.getCount(),
                                                 column < items.size() ? items[column] : ItemCounts()));
        }
    // A shuffle keeps the picks, any other redraw drops them. The resize then gives new columns
    // NONE and cuts off surplus ones. It comes before the list is updated because isItemSelected
    // throws for a column that has no entry.
    if (!byShuffle)
        selected.clear();
    selected.resize(columns.size(), NONE);

    const bool hasPages = columns.size() > ITEMS_PER_PAGE;
    list->setHorizontalScrolling(hasPages ? ScrollPolicy::On : ScrollPolicy::Off);
    list->updateData(columns);
    arrows->update();
    for (const char* name : {"btn_left", "btn_right"})
        part(name)->setVisible(hasPages);
    updateButtons();
}

// The choice

void TournamentRewardView::onItemClick(int number, int column)
{
    // Tapping 2 in a column that holds 1 replaces the pick, and tapping 2 again leaves NONE. The
    // column must be below the count that redrawList last set, or at throws.
    int& chosen = selected.at(size_t(column));
    chosen = chosen == number ? NONE : number;
    updateButtons();
}

bool TournamentRewardView::isItemSelected(int number, int column) const
{
    return selected.at(size_t(column)) == number;
}

int TournamentRewardView::countChosen() const
{
    return int(std::ranges::count_if(selected, [](int number) { return number != NONE; }));
}

std::string TournamentRewardView::getChoice() const
{
    std::string choice;
    // A column without a pick still adds its bar, so the position in the text tells the column:
    // picks of 2, NONE and 1 give 2||1|.
    for (int number : selected)
        choice += (number == NONE ? "" : std::to_string(number)) + "|";
    return choice;
}

bool TournamentRewardView::isOffered()
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    return racing && racing->getThresholdReward() && !racing->isThresholdsRewardTaken();
}

void TournamentRewardView::updateButtons()
{
    const int offered = int(items.size());
    const int chosen = countChosen();
    takeButton->changeText(
        $("tournament_take_reward", std::to_string(chosen) + "/" + std::to_string(offered)));
    // Opens only when there is a pick for each offered column: 2/3 stays locked, 3/3 opens. The
    // test against 0 keeps 0/0 locked.
    unlockIf(*takeButton, offered > 0 && chosen == offered);
    // What is chosen stays, so with everything chosen there is nothing to shuffle.
    unlockIf(*shuffleButton, isOffered() && chosen < offered);
}

// The server

void TournamentRewardView::onShuffleClick()
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    if (!racing || !Game::getChecks()->money2(racing->getLeague()->getMixPrice().getCount()))
        return;
    // A refused shuffle leaves columns and picks as they are. An accepted one redraws the columns
    // around the picks that went out with the request.
    const auto onReply = [this](const Value& reply) {
        if (!UserCommunity::isRefused(reply))
            redrawList(true);
    };
    GlobalRacing::getReward(GlobalRacing::MIX_REWARD, window->getWindowNameForReward(),
                            Callback(this, onReply), getChoice());
}

void TournamentRewardView::onTakeClick()
{
    UserSettings& settings = *Game::getUser()->getSettings();
    if (!settings.wasTutor(UserSettings::Tutor::RACING_REWARDS))
        settings.setTutor(UserSettings::Tutor::RACING_REWARDS);
    // The choice is the fifth argument here, after an empty fourth, while the shuffle passes it as
    // the fourth. Both are strings, so mixing them up would still compile.
    GlobalRacing::getReward(GlobalRacing::GET_THRESHOLD_REWARD, "",
                            Callback(this, &TournamentRewardView::onTaken), "", getChoice());
}

void TournamentRewardView::onTaken(const Value& reply)
{
    // A refusal, or a reply without items, leaves the page and its picks untouched. The window
    // hears of the taking only after the presents have been dropped.
    if (UserCommunity::isRefused(reply) || UserItems::getDroppedItemsFromServer(reply).empty())
        return;
    Game::getMainContainer()->getDropContainer()->dropFromServer(reply);
    window->onThresholdRewardTake();
}

}

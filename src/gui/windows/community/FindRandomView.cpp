/*
 * Asks the server for players who fit a chosen level and language, shows them in up to five slots
 * and invites the ones the player ticks. A request goes out through fetch, either free or paid,
 * and its reply comes back to onFound, which replaces the list and redraws it. Clicks on slots
 * build up the selection, which invite sends as one list of ids. Drawing the players drops the
 * selection and sets the invite button to match, so a tick does not outlive a redraw.
 */
#include "gui/windows/community/FindRandomView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "global/Settings.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/CommunitySlider.h"
#include "gui/windows/community/OrderWindow.h"
#include "gui/windows/community/PageParts.h"
#include "gui/windows/community/PlayerSlot.h"
#include "localization/Localization.h"
#include "platform/base/Text.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

// The search starts in the language of the game's settings; a choice on the language page changes
// just this copy.
FindRandomView::FindRandomView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window), language(*Settings::LOCALE)
{
}

FindRandomView::~FindRandomView() = default;

void FindRandomView::onMade()
{
    OrderWindowLayout::onMade();
    const std::pair<const char*, const char*> texts[] = {{"txt_language", "community_language"},
                                                         {"txt_min_level", "community_min_level"},
                                                         {"txt_not_found", "not_found"}};
    for (const auto& [name, key] : texts)
        getContainer().need<ClipText>(name).setShrinkingText($(key));
    levelSlider = make<CommunitySlider>(getContainer().need<Clip>("level"), CommunitySlider::levels());
    levelSlider->setSelectedKey(Game::getUser()->getLevel());
    // The index is captured by value, so a slot's callback stays tied to its place and looks up
    // whichever player stands there when it is clicked.
    for (int index = 0; index < MAX_AVATARS; ++index)
        slot(index).setOnClickCallback(Callback(this, [this, index] { onPlayerClick(index); }));
    // Before drawPlayers, which ends in updateInviteButton and needs btn_invite to be a
    // CommonButton by then.
    drawButtons();
    drawPlayers();
}

void FindRandomView::show()
{
    OrderWindowLayout::show();
    drawPlayers();
}

// Buttons

void FindRandomView::drawButtons()
{
    drawLanguageButton();
    drawRefreshButton();
    putButton("btn_invite", "btn_invite", CommonButtonType::GREEN, [this] { invite(); });
}

void FindRandomView::drawLanguageButton()
{
    putButton("btn_change_language", "language_" + language, CommonButtonType::GREEN,
              [this] { chooseLanguage(); });
}

void FindRandomView::drawRefreshButton()
{
    // Without a price there is no paid refresh, so the placeholder is hidden and no button is
    // made.
    const ItemCount* price = Game::getStaticData()->getCommunityesData()->getRefreshPrice();
    if (!price)
        return getContainer().need("btn_refresh_for_money").setVisible(false);
    Ref<CommonButton> button =
        CommonButton::money2(Callback(this, &FindRandomView::refresh), $("refresh_for", price->getCount()),
                             CommonButtonType::GREEN);
    button->replaceClip(getContainer(), "btn_refresh_for_money");
}

void FindRandomView::chooseLanguage()
{
    // Nothing is fetched here: the new language counts from the next request on, while the players
    // already shown stay.
    window->showLanguageView(language, Callback(this, [this](const std::string& chosen) {
                                 language = chosen;
                                 drawLanguageButton();
                             }));
}

// The list

void FindRandomView::fetchFirst()
{
    // The flag is set in onFound, after a reply that was not refused, so a refused free request
    // can be made again.
    if (!wasFetched)
        fetch(false);
}

void FindRandomView::refresh()
{
    if (!Game::getUser()->getUserCommunity()->getCommunity())
        return tellPlayer("invite_order_need_message");
    // The price is used without a test for null, because the button that leads here is made only
    // where there is one.
    const ItemCount* price = Game::getStaticData()->getCommunityesData()->getRefreshPrice();
    if (Game::getChecks()->money2(price->getCount()))
        fetch(true);
}

void FindRandomView::fetch(bool isPaid)
{
    Queries::communityFindFriends(levelSlider->getSelectedKey(), language, isPaid,
                                  Callback(this, &FindRandomView::onFound));
}

void FindRandomView::onFound(const Value& reply)
{
    // A refusal leaves the list and the ticks as they were.
    if (UserCommunity::isRefused(reply))
        return;
    wasFetched = true;
    players.clear();
    for (const Value& record : reply["users"].values())
        players.push_back(make<Player>(record));
    drawPlayers();
}

Clip& FindRandomView::slot(int index) const
{
    return getContainer().need<Clip>("player_" + std::to_string(index));
}

void FindRandomView::drawPlayers()
{
    // Slots past the end of the list are drawn with no player: with three players, slots 3 and 4
    // get null. Players beyond the fifth are not drawn.
    for (int index = 0; index < MAX_AVATARS; ++index)
        PlayerSlot::draw(slot(index), index < int(players.size()) ? players[size_t(index)].get() : nullptr,
                         true);
    for (const char* part : {"txt_not_found", "icon_not_found"})
        getContainer().need(part).setVisible(players.empty());
    selected.clear();
    updateInviteButton();
}

void FindRandomView::onPlayerClick(int index)
{
    // Throws for an index past the list, so a click has to come from a filled slot.
    const Ref<Player>& player = players.at(size_t(index));
    if (player->isAlreadyInvited())
        return;
    // One click ticks, the next unticks: erase returns 0 if the player was not selected, and only
    // then is he added.
    const bool isNew = std::erase(selected, player) == 0;
    if (isNew)
        selected.push_back(player);
    PlayerSlot::setChecked(slot(index), isNew);
    updateInviteButton();
}

void FindRandomView::updateInviteButton()
{
    auto& button = getContainer().need<CommonButton>("btn_invite");
    if (selected.empty())
        button.lock(Locked::GREY);
    else
        button.unlock();
}

// Invitations

void FindRandomView::invite()
{
    if (selected.empty() || !checkInviteRight())
        return;
    std::vector<std::string> uids;
    for (const Ref<Player>& player : selected)
        uids.push_back(player->getUid());
    // The selection is copied into the callback, since the member can change or be cleared before
    // the reply arrives.
    UserCommunity::invite(join(uids, ","), Callback(this, [this, invited = selected](const Value& reply) {
                              onInvited(reply, invited);
                          }));
}

void FindRandomView::onInvited(const Value& reply, const std::vector<Ref<Player>>& invited)
{
    // Taken out before the redraw, because slots are filled by position. If players 1 and 3 of
    // five were invited, the other three move up to slots 0 to 2.
    std::erase_if(players,
                  [&](const Ref<Player>& player) { return std::ranges::count(invited, player) > 0; });
    drawPlayers();
    tellInviteError(reply);
}

}

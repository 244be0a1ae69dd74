/*
 * Shows one guild: its facts, its awards, its members and the buttons to enter, leave or edit it.
 * The guild is the player's own when the page is selected, or another one passed to updateByOrder,
 * which keeps it and redraws all that depends on it. onCommunityUpdate runs the same path for the
 * guild already shown, and then the member list keeps its place. Clicks are passed on to the
 * window, which acts on them.
 */
#include "gui/windows/community/OrderInfoView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/OrderParticipantItem.h"
#include "gui/windows/community/OrderWindow.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "platform/display/Filter.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int ROWS_IN_VIEW = 3;
constexpr double EMBLEM_SCALE = 1.4;

// Masters first, and among equals the most experienced.
CommunityParticipants::List byRank(CommunityParticipants::List members)
{
    // Sorted by pairs of role and negated level, so lower role numbers come first and higher
    // levels lead within a role. Role 1 with level 30 gives (1, -30), ahead of (1, -12) and of (2,
    // -50). Equal pairs keep their order, and since the list was passed by value the guild's own
    // is not reordered.
    std::ranges::stable_sort(members, {}, [](const Ref<CommunityParticipant>& member) {
        return std::pair(member->getRole(), -member->getUser()->getLevel());
    });
    return members;
}

int countMembers(const Community& community)
{
    // Counts the valid participants, the same ones the list shows, so the number and the rows
    // agree.
    return int(community.getPartisipants()->getValidAll().size());
}

}

OrderInfoView::OrderInfoView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

OrderInfoView::~OrderInfoView() = default;

void OrderInfoView::onMade()
{
    OrderWindowLayout::onMade();
    const std::pair<const char*, const char*> labels[] = {{"txt_count", "community_participants"},
                                                          {"txt_type", "community_type"},
                                                          {"txt_min_level", "community_min_level"},
                                                          {"txt_language", "community_language"}};
    for (const auto& [name, key] : labels)
        part<ClipText>(name)->setShrinkingText($(key));
    putButton("btn_back", "back", CommonButtonType::GREEN, [this] { window->onOrderInfoBackClick(); });
    drawPlaces();
    drawList();
}

void OrderInfoView::drawPlaces()
{
    for (int place = 1; place <= 3; ++place) {
        // They stand on their middle.
        auto stand = [](ClipLoader& picture) { picture.moveTo({-picture.width() / 2, -picture.height()}); };
        Clip& icon = *part<Clip>("place_" + std::to_string(place) + ".icon");
        // The scale falls by 0.15 a place: 1.15 for the first, 1.0 for the second, 0.85 for the
        // third. The offset is set in the callback, as it depends on the picture's size: one of 80
        // by 100 moves to (-40, -100).
        icon.addChild(Settings::getOrderPlaceImage(place, 1.15 - 0.15 * (place - 1), Callback(&icon, stand)));
    }
}

void OrderInfoView::drawList()
{
    // Rows get this page, so that a click on one comes back through onParticipantClick.
    list = make<List>(Layout::column(),
                      [this]() -> Ref<ItemRenderer> { return make<OrderParticipantItem>(*this); });
    // Exactly three rows high, to go with the snapping to pages.
    list->setSize(OrderParticipantItem::WIDTH, ROWS_IN_VIEW * OrderParticipantItem::HEIGHT);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    part<Clip>("scroll_container")->addChild(list);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_up"), *part<ButtonClipOver>("btn_down"),
                              Locked::GREY);
}

// Which guild

void OrderInfoView::onSelect()
{
    updateByOrder(Game::getUser()->getUserCommunity()->getCommunity());
}

void OrderInfoView::onCommunityUpdate()
{
    // Before a guild has been shown this passes null, and nothing is drawn.
    updateByOrder(community.get());
}

void OrderInfoView::updateByOrder(Community* shown)
{
    // A player without a guild has none to show, so the page keeps what it had.
    if (!shown)
        return;
    // Compared before community is overwritten, or the two would be equal each time and another
    // guild's list would keep the old position.
    const bool isSame = community == shown;
    community = Ref(shown);
    drawFacts();
    drawMembers(isSame);
    drawEnterButton();
    drawEditButton();
    // The clip is made for the first guild and reused for later ones, which just update it.
    if (!emblem)
        emblem = part<Clip>("emblem_icon")
                     ->addChild(make<CommunityEmblemClip>(community->getEmblem(), EMBLEM_SCALE));
    emblem->update(community->getEmblem());
}

void OrderInfoView::drawFacts()
{
    const int limit = Game::getStaticData()->getCommunityesData()->getMaxCount();
    const Places won = community->getGSBCount();
    // A type without a key yields an empty text instead of a lookup.
    const std::string type = Community::typeKey(community->getTypeId());
    const std::pair<const char*, std::string> texts[] = {
        {"txt_name", community->getName()},
        {"txt_desc", community->getDescription()},
        {"txt_count_value", std::to_string(countMembers(*community)) + "/" + std::to_string(limit)},
        {"txt_type_value", type.empty() ? "" : $(type)},
        {"txt_min_level_value", std::to_string(community->getMinLevel())},
        {"txt_language_value", $("language_" + community->getLanguage())},
        {"place_1.title", std::to_string(won.gold)},
        {"place_2.title", std::to_string(won.silver)},
        {"place_3.title", std::to_string(won.bronze)}};
    for (const auto& [name, text] : texts)
        part<ClipText>(name)->setShrinkingText(text);
}

// Another guild's list begins at its first page.
void OrderInfoView::drawMembers(bool keepsPlace)
{
    const CommunityParticipants::List members = byRank(community->getPartisipants()->getValidAll());
    if (keepsPlace)
        list->updateData(members);
    else
        list->setData(members);
    // The number of rows may have changed, so the arrows are brought in line after the list.
    arrows->update();
}

void OrderInfoView::onParticipantClick(CommunityParticipant& member)
{
    window->onParticipantClick(member);
}

// Buttons

void OrderInfoView::drawEnterButton()
{
    const bool isMine = community->getId() == Game::getUser()->getCommunityId();
    // The player's own guild comes first in the choice: even if it is of the request type, its
    // button says exit.
    const char* key = isMine                                              ? "community_exit"
                      : community->getTypeId() == Community::TYPE_REQUEST ? "community_request"
                                                                          : "community_enter";
    CommonButton& button =
        putButton("btn_enter", key, isMine ? CommonButtonType::RED : CommonButtonType::GREEN,
                  [this] { window->onOrderEnterClick(*community); });
    // It still takes taps: the window tells what is in the way.
    if (!isMine && isClosedToPlayer())
        button.setFilter(ButtonClipOver::LOCK_FILTER());
}

bool OrderInfoView::isClosedToPlayer() const
{
    const UserData& user = *Game::getUser();
    // Any one of three reasons is enough: the level is too low, the guild holds a ttl other than 0
    // for the player, or it is full. A level equal to the minimum passes, while a count equal to
    // the limit does not, so 30 of 30 is closed.
    return community->getMinLevel() > user.getLevel() ||
           community->getPartisipants()->getTtlForUid(user.getUid()) != 0 ||
           countMembers(*community) >= Game::getStaticData()->getCommunityesData()->getMaxCount();
}

void OrderInfoView::drawEditButton()
{
    const bool canEdit = community->canEdit();
    if (canEdit)
        putButton("btn_edit", "community_edit", CommonButtonType::GREEN, [this] { window->onEditClick(); });
    // Set in both cases, because the button may have been hidden or shown for the guild before. It
    // is looked up as a plain DisplayObject, since without the right to edit there may be no
    // CommonButton in its place.
    part<DisplayObject>("btn_edit")->setVisible(canEdit);
}

}

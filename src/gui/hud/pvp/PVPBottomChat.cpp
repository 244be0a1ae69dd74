#include "gui/hud/pvp/PVPBottomChat.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/PacedRedraw.h"
#include "gui/hud/pvp/PVPBottomChatItem.h"
#include "gui/windows/community/OrderWindow.h"
#include "otherutils/EventController.h"
#include "platform/controls/List.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/UserChat.h"

namespace quenbrook {

namespace {

// Room for a short name and a few words.
constexpr double LEAST_WIDTH = 300;
// The bar ends with the screen.
constexpr double MARGIN_BELOW = 8;

// What a player without a guild can look forward to.
int teaserOf(int level)
{
    if (level < *Settings::PVP_MIN_LEVEL)
        return 1;
    return level < Game::getStaticData()->getCommunityesData()->getMinLevel() ? 2 : 3;
}

}

PVPBottomChat::PVPBottomChat() = default;
PVPBottomChat::~PVPBottomChat() = default;

void PVPBottomChat::onMade()
{
    Clip::onMade();
    content = addChild($clip("pvp_bottom_chat_container"));
    content->getChildAt(0)->setVisible(false);

    Layout layout = Layout::column();
    layout.isVirtual = false;
    layout.paddingBottom = MARGIN_BELOW;
    list = content->addChild(make<List>(layout, [] { return make<PVPBottomChatItem>(); }));
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setVerticalScrolling(ScrollPolicy::On);
    list->setSnapToPixels(true);

    redraw = make<PacedRedraw>(Callback(this, &PVPBottomChat::redrawList));
    redraw->force();
    for (const char* event : {UserDataEvent::NEW_MESSAGE, UserDataEvent::UPDATE_COMMUNITY})
        EventController::addEventListener(Game::getInstance(), event,
                                          Callback(redraw.get(), &PacedRedraw::ask));
}

void PVPBottomChat::setRoom(double width)
{
    content->setVisible(width >= LEAST_WIDTH);
    if (!content->visible() || width == list->width())
        return;
    content->getChildAt(0)->setWidth(width);
    list->setSize(width, HEIGHT);
    redraw->force();
}

void PVPBottomChat::onUserUpdate()
{
    redraw->force();
}

void PVPBottomChat::redrawList()
{
    const UserData& user = *Game::getUser();
    const bool hasCommunity = !user.getCommunityId().empty();
    list->updateData(hasCommunity
                         ? user.getChat()->getAllMessages()
                         : std::vector{Ref(user.getChat()->getFakeMessage(teaserOf(user.getLevel())))});
    list->setVerticalScrollPosition(list->maxVerticalScrollPosition());
    setOnClickCallback(hasCommunity ? OnTouch(Callback(this, &PVPBottomChat::onChatClick)) : OnTouch());
    setButtonMode(hasCommunity);
}

void PVPBottomChat::onChatClick() const
{
    if (!list->isScrolling())
        OrderWindow::of(OrderWindow::BOOKMARK_CHAT);
}

}

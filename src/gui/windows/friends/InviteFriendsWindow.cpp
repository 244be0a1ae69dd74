#include "gui/windows/friends/InviteFriendsWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/Log.h"
#include "global/viral/Viral.h"
#include "gui/components/PageArrows.h"
#include "gui/components/SymbolRow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Text.h"
#include "platform/controls/List.h"
#include "platform/controls/TextInput.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "userData/friends/Friends.h"

namespace quenbrook {

namespace {

constexpr double TILE_WIDTH = 216;
constexpr double TILE_HEIGHT = 226;
constexpr double PICTURE_WIDTH = 90;

PerRun<Weak<InviteFriendsWindow>> instance;

class InviteFriendItem : public SymbolRow<Friend> {
public:
    explicit InviteFriendItem(Callback<const Friend&> onPick)
        : SymbolRow("invite_friend_item"), onPick(std::move(onPick))
    {
    }

private:
    void onMade() override
    {
        SymbolRow::onMade();
        setSize(TILE_WIDTH, TILE_HEIGHT);
        getContent().setButtonMode(true);
        getContent().setOnClickCallback(Callback(this, [this] {
            if (data<Friend>() && !owner()->isScrolling())
                onPick(*data<Friend>());
        }));
    }
    void fill(Friend& person) override
    {
        part<ClipText>("user_name")->setShrinkingText(person.getName() + "\n" + person.getLastName());
        const Ref<Clip> holder = part<Clip>("ava");
        SpriteUtils::removeAllChilds(holder.get());
        holder->addChild(person.getAvatar({.width = PICTURE_WIDTH}));
    }

    Callback<const Friend&> onPick;
};

WindowContainer& windows()
{
    return *Game::getMainContainer()->getWindowContainer();
}

}

Ref<InviteFriendsWindow> InviteFriendsWindow::of(bool checkWindows, bool inQueue)
{
    if (instance->alive() || (checkWindows && !windows().isEmpty()))
        return nullptr;
    Ref<Clip> content = $clip("invite_friends_content");
    const double scale = BUILD_MOBILE ? scaleToFit(*content, 50) : 0.6;
    auto window = make<InviteFriendsWindow>(content, CommonWindowOptions{.params = {.contentScale = scale}});
    *instance = window;
    window->show(inQueue);
    return window;
}

InviteFriendsWindow::InviteFriendsWindow(Ref<Clip> content, CommonWindowOptions options)
    : CommonWindow(std::move(content), std::move(options))
{
}

InviteFriendsWindow::~InviteFriendsWindow() = default;

void InviteFriendsWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("invite_friends_title"));
    part<ClipText>("no_friends")->setShrinkingText($("no_choose_friends2"));
    drawSearch();
    drawList();
    filter();
}

void InviteFriendsWindow::drawSearch()
{
    const Ref<ClipText> place = part<ClipText>("search");
    search = make<TextInput>();
    search->setSize(place->width(), place->height());
    search->moveTo({place->x(), place->y()});
    search->setEditor(place->format());
    search->setText($("find_friend_by_name"));
    search->addEventListener(TextInput::FOCUS_IN, Callback(this, &InviteFriendsWindow::clearSearch));
    search->addEventListener(TextInput::CHANGE, Callback(this, &InviteFriendsWindow::filter));
    place->parent()->addChild(search);
    place->removeFromParent(true);
    getContent().setMember("search", search);
}

void InviteFriendsWindow::drawList()
{
    const Callback<const Friend&> onPick = Callback(this, &InviteFriendsWindow::invite);
    list = make<List>(Layout::tiledColumns(),
                      [onPick]() -> Ref<ItemRenderer> { return make<InviteFriendItem>(onPick); });
    list->setSize(4 * TILE_WIDTH, 3 * TILE_HEIGHT);
    list->setVerticalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    part<Clip>("list")->addChild(list);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_left"), *part<ButtonClipOver>("btn_right"),
                              Locked::GREY);
}

void InviteFriendsWindow::clearSearch()
{
    if (!std::exchange(wasTouched, true))
        search->setText("");
}

// By a part of the name, whatever its case.
void InviteFriendsWindow::filter()
{
    const std::string typed = search->text() == $("find_friend_by_name") ? "" : upper(search->text());
    std::vector<Ref<Friend>> found;
    for (const Ref<Friend>& person : Game::getFriends()->getNotInApp())
        if (person && !person->isFake() && upper(person->getFullName()).find(typed) != std::string::npos)
            found.push_back(person);
    part("no_friends")->setVisible(found.empty());
    list->setData(found);
    arrows->update();
}

void InviteFriendsWindow::invite(const Friend& chosen)
{
    Viral::normalDisplayState();
    // However it went, and whatever has become of this window.
    auto closeAll = [] { windows().closeAll(); };
    Social::request(make<SocialRequest>($("inviteFriendMessage"), chosen.getUid()), Callback(closeAll),
                    Callback([closeAll] {
                        log("Error");
                        closeAll();
                    }));
}

void InviteFriendsWindow::onHide()
{
    search->clearFocus();
    *instance = nullptr;
}

}

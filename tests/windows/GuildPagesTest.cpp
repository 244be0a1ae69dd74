#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "gui/components/PacedRedraw.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/hud/pvp/PVPBottomChat.h"
#include "gui/windows/community/OrderWindow.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "platform/display/Stage.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/community/Communities.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr auto ME = "7";
constexpr auto MARKUP = "<font color=\"#ff0000\" size=\"90\">Red</font><br>&lt;b&gt; @1 %s";

class GuildPages : public WindowTest {
protected:
    explicit GuildPages(int width = 1600, int height = 900) : WindowTest(width, height)
    {
        Social::setAdapter(
            make<AbstractAdapter>("test", Value::record({{"multi_uid", ME}, {"multi_auth_key", "k"}})));
        patch({{"level", 50}});
    }

    // As a reply or a message of the server brings it.
    static void tell(const Value& user, const Value& global)
    {
        AMF::read(Value::record(
            {{"user", Value::record({{"cmmnt", user}})}, {"global", Value::record({{"cmmnt", global}})}}));
    }
    static Value person(const std::string& uid, const std::string& name, int level)
    {
        return Value::record({{"uid", uid}, {"fn", name}, {"level", level}});
    }
    static Value people()
    {
        return Value::record({{"8", person("8", "Анна-Мария Ковальчук", 50)},
                              {"9", person("9", MARKUP, 20)},
                              {"10", person("10", "Nguyễn Thị Hồng", 90)},
                              {"11", person("11", "李小龍 🍩", 70)},
                              {"12", person("12", "Bun\n\n\n\n\nthe Great", 31)},
                              {"13", person("13", std::string(300, 'W'), 8)},
                              {"20", person("20", "Νίκος", 12)}});
    }
    static Value guild(const char* id, int myRole, std::initializer_list<ValueEntry> more = {})
    {
        Value data = Value::record({{"nm", "The Early Buns"},
                                    {"dsc", "Up before the sun, kind to every dough. Bring your own spoon!"},
                                    {"img", "2:4:7:1"},
                                    {"lng", "en"},
                                    {"tp", 1},
                                    {"lvl", 10},
                                    {"lsts:1:1", 3},
                                    {"lsts:2:1", 1},
                                    {"lsts:1:3", 12},
                                    {"p:8", 4},
                                    {"p:9", 4},
                                    {"p:10", 2},
                                    {"p:11", 3},
                                    {"p:12", 3},
                                    {"p:13", 4}});
        if (myRole != 0)
            data.set(std::string("p:") + ME, myRole);
        for (const ValueEntry& entry : more)
            data.set(entry.key, entry.value);
        return Value::record({{"id", id}, {"data", data}, {"users", people()}});
    }
    static void join(int role) { tell(Value::record({{"id", "12"}, {"tm", 100}}), guild("12", role)); }

    static OrderWindow& window() { return *static_cast<OrderWindow*>(topWindow()); }
    static Clip& page(const char* name) { return window().getContent().need<Clip>(name); }
    static List& listOf(Clip& page)
    {
        return dynamic_cast<List&>(*page.need<Clip>("scroll_container").getChildAt(0));
    }
    static std::string textOf(const Clip& clip, const char* name) { return clip.need<ClipText>(name).text(); }
    static DisplayObject& rowPart(ItemRenderer& row, const char* name)
    {
        return dynamic_cast<Clip&>(*row.getChildAt(0)).need(name);
    }
    void openMember(const std::string& uid)
    {
        for (ItemRenderer* row : listOf(page("info_order")).getRenderers())
            if (row->data<CommunityParticipant>()->getUid() == uid)
                return tap(rowPart(*row, "btn_info"));
        FAIL() << uid << " isn't in view";
    }
    static Value line(const std::string& uid, const std::string& text, int age)
    {
        return Value::record({{"tm", NOW - age}, {"src", uid}, {"txt", text}});
    }
    static Value notice(int type, const Value& community, int time)
    {
        return Value::record({{"tm", time},
                              {"type", type},
                              {"cmmnt", community},
                              {"user", Value::record({{"un", "Hazel <br> @1"}, {"uid", "8"}})}});
    }
    void type(const DisplayObject& field, const std::string& text)
    {
        // The input lies over it.
        touch(Fingers::middleOf(field));
        runtime->nativeStage().enterText(text);
        step();
    }
    void open(int bookmark)
    {
        OrderWindow::of(bookmark);
        play(1);
    }
};

// Members

TEST_F(GuildPages, MembersStandByRankAndShowTheirNamesAsText)
{
    join(CommunityParticipant::ROLE_LEADER);
    open(OrderWindow::BOOKMARK_ORDER);
    picture("guild-info");
    Clip& info = page("info_order");
    EXPECT_EQ(textOf(info, "txt_count_value"), "7/30");
    EXPECT_EQ(textOf(info, "place_1.title"), "4");
    List& members = listOf(info);
    std::vector<std::string> order;
    for (int i = 0; i < members.data()->length(); ++i)
        order.push_back(dynamic_cast<CommunityParticipant*>(members.data()->at(i))->getUid());
    EXPECT_THAT(order, ElementsAre(ME, "10", "11", "12", "8", "9", "13"));

    tap(info.need("btn_down"));
    play(0.5);
    EXPECT_EQ(members.verticalPageIndex(), 1);
    picture("guild-info-2");
    tap(info.need("btn_down"));
    play(0.5);
    picture("guild-info-3");
    // News keep the place.
    tell(Value::record({}), guild("12", 1, {{"p:13", 0}}));
    play(0.1);
    EXPECT_EQ(members.verticalPageIndex(), 1);
    checkClosing([] { OrderWindow::of(OrderWindow::BOOKMARK_ORDER); });
}

TEST_F(GuildPages, AMasterGivesRolesAndSendsAway)
{
    join(CommunityParticipant::ROLE_LEADER);
    open(OrderWindow::BOOKMARK_ORDER);
    tap(*listOf(page("info_order")).getRenderers().at(1)->getChildAt(0));
    EXPECT_FALSE(page("participant_info_order").visible()) << "only the button opens a member";
    openMember("10");
    Clip& member = page("participant_info_order");
    picture("guild-member");
    EXPECT_EQ(textOf(member, "txt_name"), "Nguyễn Thị Hồng");
    tap("Save");
    EXPECT_THAT(sent("cmmntrole"), IsEmpty()) << "the role is the same";
    tap(member.need("role_2.checkbox"));
    EXPECT_TRUE(member.need("role_2.checkbox.check").visible());
    EXPECT_FALSE(member.need("role_1.checkbox.check").visible());
    tap("Save");
    ASSERT_THAT(sent("cmmntrole"), SizeIs(1));
    EXPECT_EQ(sent("cmmntrole")[0]["fid"], "10");
    EXPECT_EQ(sent("cmmntrole")[0]["role"], "3");
    tap("Remove");
    ASSERT_THAT(sent("cmmntrole"), SizeIs(2));
    EXPECT_EQ(sent("cmmntrole")[1]["role"], "-1");
    EXPECT_TRUE(page("info_order").visible());
}

TEST_F(GuildPages, ARightHandChangesOnlyWhoStandsBelow)
{
    join(CommunityParticipant::ROLE_SOLEADER);
    open(OrderWindow::BOOKMARK_ORDER);
    // Himself, another right hand, an elder.
    std::vector<bool> buttons;
    for (ItemRenderer* row : listOf(page("info_order")).getRenderers())
        buttons.push_back(isShown(rowPart(*row, "btn_info")));
    buttons.resize(3);
    EXPECT_THAT(buttons, ElementsAre(false, false, true));
    openMember("11");
    picture("guild-member-low");
    Clip& member = page("participant_info_order");
    std::vector<bool> open;
    for (const char* role : {"role_0", "role_1", "role_2", "role_3"})
        open.push_back(member.need(role).touchable());
    EXPECT_THAT(open, ElementsAre(false, false, true, true));
    EXPECT_TRUE(member.need("btn_kick").touchable());
}

TEST_F(GuildPages, AnotherGuildTellsHowToComeIn)
{
    struct Case {
        int type, level;
        const char* button;
        bool isGrey;
    };
    const Case cases[] = {
        {1, 1, "Join", false}, {2, 1, "Ask to join", false}, {3, 1, "Join", false}, {1, 200, "Join", true}};
    open(OrderWindow::BOOKMARK_FIND);
    for (const Case& other : cases) {
        tell({}, guild("30", 0, {{"tp", other.type}, {"lvl", other.level}}));
        Community& shown = *Game::getUser()->getCommunities()->getById("30");
        answer(
            "cmmntinfo",
            Value::record(
                {{"global",
                  Value::record({{"cmmnt", guild("30", 0, {{"tp", other.type}, {"lvl", other.level}})}})}}));
        window().onOrderClick(CommunityBySearch(shown.getId(), Value::record()));
        play(0.5);
        const auto& button = page("info_order").need<CommonButton>("btn_enter");
        EXPECT_EQ(button.getText(), other.button);
        EXPECT_EQ(button.filter() != nullptr, other.isGrey);
        EXPECT_TRUE(button.touchable()) << "the window tells what is in the way";
        EXPECT_FALSE(page("info_order").need("btn_edit").visible());
    }
    picture("guild-other");
}

// Chat

TEST_F(GuildPages, TheChatShowsWhatWasWrittenAsText)
{
    join(CommunityParticipant::ROLE_COMMMON);
    UserChat& chat = *Game::getUser()->getChat();
    for (int i = 0; i < 20; ++i)
        chat.addNewMessageInAll(line("8", "Line " + std::to_string(i), 5000 - i * 60));
    chat.addNewMessageInAll(
        Value::record({{"tm", NOW - 3725}, {"type", 3}, {"uid", "9"}, {"role", 3}, {"role2", 2}}));
    chat.addNewMessageInAll(line("9", MARKUP, 120));
    chat.addNewMessageInAll(line("13", std::string(120, 'M'), 59));
    chat.addNewMessageInAll(line("11", "你好 👋 Γεια σας\nsecond line", -500));
    chat.addNewMessageInAll(line("999", "Somebody who left", 0));
    open(OrderWindow::BOOKMARK_CHAT);
    picture("guild-chat");
    EXPECT_THAT(sent("flash"), testing::Not(IsEmpty()));
    Clip& page = this->page("chat_order");
    List& lines = listOf(page);
    EXPECT_EQ(lines.data()->length(), 20);
    EXPECT_EQ(lines.verticalScrollPosition(), lines.maxVerticalScrollPosition());
    EXPECT_FALSE(page.need("btn_down").visible());
    EXPECT_TRUE(findText(page, MARKUP)) << "no markup";
    tap(page.need("btn_up"));
    tap(page.need("btn_up"));
    picture("guild-chat-up");
    EXPECT_TRUE(page.need("btn_down").visible());

    // Nothing, then a line.
    tap(page.need("btn_send"));
    EXPECT_THAT(sent("cmmntchat"), IsEmpty());
    type(page.need("txt_chat_input"), "Hello all <b>!");
    picture("guild-chat-typing");
    tap(page.need("btn_send"));
    ASSERT_THAT(sent("cmmntchat"), SizeIs(1));
    EXPECT_EQ(sent("cmmntchat")[0]["text"], "Hello all <b>!");
    EXPECT_EQ(textOf(page, "txt_chat_input"), "");
}

TEST_F(GuildPages, AHundredLinesASecondAreDrawnAFewTimes)
{
    join(CommunityParticipant::ROLE_COMMMON);
    open(OrderWindow::BOOKMARK_CHAT);
    int drawn = 0;
    listOf(page("chat_order")).data()->addEventListener(ListCollection::CHANGE, Callback([&drawn] {
                                                            ++drawn;
                                                        }));
    for (int i = 0; i < 100; ++i) {
        Game::getUser()->getChat()->addNewMessageInAll(line("8", "Line " + std::to_string(i), 0));
        play(0.01);
    }
    EXPECT_LE(drawn, 10);
    play(2 * PacedRedraw::PAUSE);
    EXPECT_TRUE(findText(page("chat_order"), "Line 99"));
}

// Letters

TEST_F(GuildPages, LettersAreAnsweredByWhoMay)
{
    const Value other =
        Value::record({{"id", "30"}, {"nm", "The Night Ovens"}, {"img", "1:2:3:4"}, {"cnt", 5}, {"tp", 1}});
    join(CommunityParticipant::ROLE_MODERATOR);
    UserChat& chat = *Game::getUser()->getChat();
    chat.setNewRequest("20", NOW - 300);
    chat.setNewRequest("77", NOW - 200);
    chat.setNewInvite("31", NOW - 100, 0);
    chat.setNewInvite("30", NOW - 90, 0);
    chat.addNewNoticeInAll(notice(3, other, NOW - 90));
    open(OrderWindow::BOOKMARK_INVITES_REQUESTS);
    picture("guild-letters");
    Clip& page = this->page("invites_order");
    List& letters = listOf(page);
    EXPECT_EQ(letters.data()->length(), 4) << "an invitation without a notice isn't shown";
    EXPECT_TRUE(dynamic_cast<CommunityNotice*>(letters.data()->at(2))) << "before the invitation of its time";
    tap(page.need("btn_up"));
    play(0.5);
    picture("guild-letters-up");
    answer("cmmntrqst",
           Value::record({{"global", Value::record({{"cmmnt", guild("12", 3, {{"p:20", 4}})}})}}));
    tap(*findText(*letters.getRenderers().at(0), "Accept"));
    EXPECT_TRUE(page.visible() && topWindow() == &window());
    ASSERT_THAT(sent("cmmntrqst"), SizeIs(1));
    EXPECT_EQ(sent("cmmntrqst")[0]["ruid"], "20");
    EXPECT_EQ(sent("cmmntrqst")[0]["r"], "1");
    EXPECT_EQ(letters.data()->length(), 3);
    answer("cmmntrqst", Value::record());
    tap(page.need("btn_up"));
    play(0.5);
    tap(*findText(*letters.getRenderers().at(0), "Accept"));
    EXPECT_TRUE(findText(*topWindow(), $("invite_error_2"))) << "somebody else was faster";
    tap("OK");

    tell(Value::record({}), guild("12", 4));
    tap("btn_bookmark_4");
    EXPECT_EQ(letters.data()->length(), 2) << "requests are no business of simple members";
}

// New members

TEST_F(GuildPages, SuggestedPlayersAreInvitedTogether)
{
    Value few = Value::record({{"9", person("9", MARKUP, 20)},
                               {"10", person("10", "Nguyễn Thị Hồng", 90)},
                               {"13", person("13", std::string(300, 'W'), 8)}});
    Value invited = person("11", "李小龍 🍩", 70);
    invited.set("inv", 1);
    few.set("11", invited);
    answer("cmmntfindrnd", Value::record({{"users", few}}));
    join(CommunityParticipant::ROLE_MODERATOR);
    open(OrderWindow::BOOKMARK_FIND_PARTICIPANTS);
    picture("guild-find");
    Clip& view = page("find_participants").need<Clip>("byMoney");
    ASSERT_THAT(sent("cmmntfindrnd"), SizeIs(1));
    EXPECT_EQ(sent("cmmntfindrnd")[0]["it"], "0");
    EXPECT_FALSE(view.need("btn_invite").touchable());
    for (const char* slot : {"player_0", "player_1", "player_1", "player_2", "player_3"})
        tap(view.need(slot));
    picture("guild-find-chosen");
    answer(
        "cmmntsndinvt",
        Value::record(
            {{"users", Value::record({{"13", Value::record({{"cmmnt", Value::record({{"error", 2}})}})}})}}));
    tap("Invite");
    ASSERT_THAT(sent("cmmntsndinvt"), SizeIs(1));
    EXPECT_EQ(sent("cmmntsndinvt")[0]["fuid"], "9,13");
    picture("guild-find-refused");
    tap("OK");
    EXPECT_FALSE(view.need("player_2").visible());

    // Others cost a gem.
    patch({{"items", bag({{gems, 0}})}});
    tap(view.need("btn_refresh_for_money"));
    EXPECT_THAT(sent("cmmntfindrnd"), SizeIs(1));
    closeWindows();
    patch({{"items", bag({{gems, 6}})}});
    answer("cmmntfindrnd", Value::record());
    open(OrderWindow::BOOKMARK_FIND_PARTICIPANTS);
    tap("btn_bookmark_0");
    tap("btn_bookmark_1");
    EXPECT_THAT(sent("cmmntfindrnd"), SizeIs(2)) << "once a window";
    picture("guild-find-nobody");
    tap(page("find_participants").need("byMoney.btn_refresh_for_money"));
    EXPECT_EQ(sent("cmmntfindrnd").back()["it"], "1");
}

TEST_F(GuildPages, AFriendIsFoundByHisCode)
{
    answer("cmmntgetscode", Value::record({{"user", Value::record({{"scode", "BUN-4711"}})}}));
    answer("cmmntfinduid", Value::record({{"users", Value::record({{"ROLL-1", person("9", MARKUP, 20)}})}}));
    open(OrderWindow::BOOKMARK_FIND_PARTICIPANTS);
    Clip& view = page("find_participants").need<Clip>("byCode");
    EXPECT_TRUE(view.visible()) << "without a guild nobody is suggested";
    EXPECT_EQ(textOf(view, "txt_code"), "BUN-4711");
    picture("guild-code");
    tap(view.need("btn_find"));
    EXPECT_THAT(sent("cmmntfinduid"), IsEmpty());
    type(view.need("txt_code_input"), "ROLL-1");
    tap(view.need("btn_find"));
    tap(view.need("btn_find"));
    ASSERT_THAT(sent("cmmntfinduid"), SizeIs(1));
    picture("guild-code-found");
    tap(view.need("btn_invite"));
    EXPECT_THAT(sent("cmmntsndinvt"), IsEmpty()) << "there is nowhere to invite to";
    picture("guild-code-alone");
    tap("Got it");
    join(CommunityParticipant::ROLE_LEADER);
    play(1);
    tap("btn_bookmark_1");
    tap(page("find_participants").need("btn_bycode"));
    tap(view.need("btn_invite"));
    EXPECT_EQ(sent("cmmntsndinvt").at(0)["fuid"], "9");
    EXPECT_FALSE(view.need("player").visible());
}

// In the bottom bar

TEST_F(GuildPages, TheBottomBarShowsTheLastLines)
{
    const Ref<PVPBottomChat> chat = Game::getStage()->addChild(make<PVPBottomChat>());
    chat->moveTo({100, 300});
    chat->setRoom(740);
    play(0.3);
    picture("guild-strip-teaser");
    tap(*chat);
    play(1);
    EXPECT_FALSE(topWindow()) << "there is no guild yet";
    join(CommunityParticipant::ROLE_COMMMON);
    for (const char* uid : {"8", "9", "13", "11"})
        Game::getUser()->getChat()->addNewMessageInAll(line(
            uid, uid == std::string("9") ? MARKUP : "The new oven is hot! Who races with me tonight?", 0));
    play(0.5);
    picture("guild-strip");
    for (int width : {420, 200, 40}) {
        chat->setRoom(width);
        play(0.5);
        picture("guild-strip-" + std::to_string(width));
    }
    chat->setRoom(740);
    play(0.5);
    tap(*chat);
    play(1);
    ASSERT_TRUE(topWindow());
    EXPECT_TRUE(page("chat_order").visible());
    chat->removeFromParent(true);
}

}
}

/*
 * Tests the community window by opening it, feeding it server records and checking which page
 * shows, what was sent and what can be read on top. The static builders nest: community makes a
 * record, reply sets it beside the player's own membership, and joined and left are ready-made
 * replies. A reply either goes straight through AMF::read, as news that comes unasked, or is set
 * with answer before the tap that sends the request.
 */
#include "gui/windows/community/OrderWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/AMF.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/community/CommunityInviteWindow.h"
#include "gui/windows/community/CommunityPayWindow.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/controls/List.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"
#include "userData/items/UserItems.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// The player's uid. It also ends the keys that concern the player in a community record, such as
// p:7 for the role.
constexpr auto ME = "7";
// A name with tags, an escaped tag and two placeholders, for the places that show names somebody
// else has typed.
constexpr auto MARKUP = "<font color=\"#ff0000\" size=\"90\">Red</font><br>&lt;b&gt; @1 %s";

class OrderWindows : public WindowTest {
protected:
    explicit OrderWindows(int width = 1600, int height = 900) : WindowTest(width, height)
    {
        // The adapter makes the player uid 7, the one that the p:7 and r_ttl:7 entries speak of.
        Social::setAdapter(
            make<AbstractAdapter>("test", Value::record({{"multi_uid", ME}, {"multi_auth_key", "k"}})));
        // Level and coins are enough to found a community; tests that need a poorer player patch
        // the items again before they open the window.
        patch({{"level", 20}, {"exp", 100'000}, {"items", bag({{coins, 5000}})}});
    }

    // Entries in more are set last, so they replace a default or add to the record: tp 3 replaces
    // tp 1, while p:7 stands beside Rosie's p:8.
    static Value community(const char* id, std::initializer_list<ValueEntry> more = {})
    {
        Value data = Value::record({{"nm", "The Early Buns"},
                                    {"dsc", "Up before the sun, kind to every dough."},
                                    {"img", "1:5:4:2"},
                                    {"lng", "fr"},
                                    {"tp", 1},
                                    {"lvl", 25},
                                    {"p:8", 1}});
        for (const ValueEntry& entry : more)
            data.set(entry.key, entry.value);
        const Value rosie = Value::record({{"uid", "8"}, {"fn", "Rosie"}, {"ln", "Crumpet"}, {"level", 27}});
        return Value::record({{"id", id}, {"data", data}, {"users", Value::record({{"8", rosie}})}});
    }
    // The player's membership goes under user, the community's data under global. Tests that only
    // save changes pass an empty first part, since the membership stays as it is.
    static Value reply(const Value& mine, const Value& told)
    {
        return Value::record(
            {{"user", Value::record({{"cmmnt", mine}})}, {"global", Value::record({{"cmmnt", told}})}});
    }
    // The player comes into community 12.
    static Value joined(int role = CommunityParticipant::ROLE_LEADER)
    {
        return reply(Value::record({{"id", "12"}, {"tm", 100}}), community("12", {{"p:7", role}}));
    }
    static Value left() { return reply(Value::record({{"id", ""}}), community("12", {{"p:7", 0}})); }

    // Each entry's key is the community's id; the record made by order doesn't hold it.
    static Value found(std::initializer_list<ValueEntry> orders)
    {
        return Value::record({{"global", Value::record({{"cmmntlist", Value::record(orders)}})}});
    }
    static Value order(int index, const std::string& name, std::initializer_list<ValueEntry> more = {})
    {
        Value record =
            Value::record({{"ind", index}, {"nm", name}, {"img", "2:4:7:1"}, {"cnt", 12}, {"tp", 1}});
        for (const ValueEntry& entry : more)
            record.set(entry.key, entry.value);
        return record;
    }

    static OrderWindow& window()
    {
        // The loop only gives the pointer a scope: its body returns at once, so it never comes
        // round again. Another kind of window on top makes the cast throw std::bad_cast.
        for (CommonWindow* top = topWindow(); top;)
            return dynamic_cast<OrderWindow&>(*top);
        throw std::runtime_error("no window is open");
    }
    static Clip& page(const char* name) { return window().getContent().need<Clip>(name); }
    // Gives the first visible page in the order of the list, or an empty string if none is
    // visible. The containers for language and emblem are not in the list.
    static std::string visiblePage()
    {
        for (const char* name : {"info_order", "create_order", "find_order", "chat_order", "invites_order",
                                 "find_participants", "participant_info_order"})
            if (page(name).visible())
                return name;
        return "";
    }
    // Searches the top window only. While a message lies over the community window, the text
    // behind it is not found, and with no window open there is nothing to search in.
    static bool sees(const std::string& text) { return findText(*topWindow(), text) != nullptr; }
    void open(int bookmark = -1)
    {
        OrderWindow::of(bookmark);
        play(1);
    }
    void type(const DisplayObject& field, const std::string& text)
    {
        // The touch moves the focus, since enterText writes to whatever field has it. It also
        // takes the focus from the field before, which is what sets off a search in
        // FindsCommunities.
        touch(Fingers::middleOf(field));
        runtime->nativeStage().enterText(text);
        step();
    }
};

// Bookmarks

TEST_F(OrderWindows, OpensWhereThePlayerIsWanted)
{
    open();
    EXPECT_EQ(visiblePage(), "find_order");
    // Without a community the chat has nothing to show, so a message comes up and the search stays
    // behind it.
    tap("btn_bookmark_3");
    EXPECT_TRUE(sees($("chat_room_first_message")));
    tap($("got_it"));
    EXPECT_EQ(visiblePage(), "find_order");
    closeWindows();
    // Opened at the chat from the start, one closing must leave nothing on the screen.
    open(OrderWindow::BOOKMARK_CHAT);
    closeWindows();
    EXPECT_FALSE(topWindow());

    AMF::read(joined());
    open();
    EXPECT_EQ(visiblePage(), "info_order");
    closeWindows();
    // A waiting request outranks the community's own page when no bookmark is asked for.
    Game::getUser()->getChat()->setNewRequest("8", NOW - 300);
    open();
    EXPECT_EQ(visiblePage(), "invites_order");
    closeWindows();
    checkClosing([] { OrderWindow::of(); });
}

TEST_F(OrderWindows, FollowsWhoComesAndGoes)
{
    open(OrderWindow::BOOKMARK_ORDER);
    EXPECT_EQ(visiblePage(), "create_order");
    // Nothing is tapped here: the record alone turns the page, from founding to the community just
    // joined.
    AMF::read(joined());
    EXPECT_EQ(visiblePage(), "info_order");
    tap("btn_bookmark_4");
    AMF::read(left());
    EXPECT_EQ(visiblePage(), "invites_order") << "letters are read on";
    AMF::read(joined());
    // The chat can't stay open without a community, unlike the letters above, so leaving turns to
    // the search.
    tap("btn_bookmark_3");
    AMF::read(left());
    EXPECT_EQ(visiblePage(), "find_order");
}

// Founding and editing

TEST_F(OrderWindows, FoundsACommunity)
{
    open(OrderWindow::BOOKMARK_ORDER);
    Clip& create = page("create_order");
    // The clip named main_button is only a holder; the button that can be locked is its first
    // child.
    const auto& button = dynamic_cast<CommonButton&>(*create.need<Clip>("main_button").getChildAt(0));
    EXPECT_FALSE(button.touchable()) << "it needs a name and a few words";
    look("guild-create-empty");
    // Two blanks don't count as a name: the button stays locked even after the description is
    // filled in.
    type(create.need("txt_name_input"), "  ");
    type(create.need("txt_desc_input"),
         "Bring your own spoon, and one for a friend. There is always cake on Sundays, and tea!!");
    EXPECT_FALSE(button.touchable());
    // Typing adds to the two blanks that are there. The name sent is 30 characters long, 2 blanks
    // and 28 more with é counted as one, so the last two words are cut off. Tags are sent as they
    // were typed.
    type(create.need("txt_name_input"), "Les Brioches <b>Précoces</b> du matin");
    // One step to the right in each selector gives type 2 and level 11 in the form below.
    tap(create.need("type.btn_right"));
    tap(create.need("level.btn_right"));
    look("guild-create");
    answer("cmmntinit", joined());
    tap(button);
    ASSERT_THAT(sent("cmmntinit"), SizeIs(1));
    const server::Variables form = sent("cmmntinit")[0];
    EXPECT_EQ(form.at("name"), "  Les Brioches <b>Précoces</b>");
    EXPECT_EQ(form.at("type"), "2");
    EXPECT_EQ(form.at("level"), "11");
    EXPECT_EQ(form.at("lang"), "en");
    EXPECT_EQ(visiblePage(), "info_order");
}

TEST_F(OrderWindows, FoundsNoneWithoutThePrice)
{
    // One coin instead of the fixture's 5000, patched before the window opens.
    patch({{"items", bag({{coins, 1}})}});
    open(OrderWindow::BOOKMARK_ORDER);
    Clip& create = page("create_order");
    type(create.need("txt_name_input"), "Buns");
    type(create.need("txt_desc_input"), "Buns");
    const DisplayObject& holder = create.need("main_button");
    touch(Fingers::middleOf(holder));
    // The form is filled in as it should be, so only the price can hold the request back.
    EXPECT_THAT(sent("cmmntinit"), IsEmpty());
    picture("guild-create-poor");
}

TEST_F(OrderWindows, EditsWhatIsSavedOnly)
{
    AMF::read(joined());
    open();
    window().onEditClick();
    play(0.5);
    look("guild-edit");
    // This is the community as the player has it, not the form. It lets the test tell a language
    // that is picked from one that is saved.
    const Community& mine = *Game::getUser()->getUserCommunity()->getCommunity();

    tap(page("create_order").need("btn_change_language"));
    look("guild-language");
    tap($("language_de"));
    EXPECT_EQ(visiblePage(), "create_order");
    EXPECT_TRUE(sees($("language_de")));
    EXPECT_EQ(mine.getLanguage(), "fr") << "nothing is saved yet";
    tap(page("create_order").need("btn_change_language"));
    // Turns to the next languages and goes back without picking. The form must keep the German
    // picked before.
    tap(dynamic_cast<Clip&>(*page("language_container").getChildAt(0)).need("btn_down"));
    look("guild-language-2");
    tap($("back"));
    EXPECT_TRUE(sees($("language_de")));

    // The reply carries the new language, and its arrival is what takes the window from the form
    // back to the community's page.
    answer("cmmntupd", reply({}, community("12", {{"lng", "de"}})));
    tap($("save"));
    ASSERT_THAT(sent("cmmntupd"), SizeIs(1));
    EXPECT_EQ(sent("cmmntupd")[0].at("id"), "12");
    EXPECT_EQ(sent("cmmntupd")[0].at("lang"), "de");
    // The emblem wasn't touched, yet it is sent along with its old value.
    EXPECT_EQ(sent("cmmntupd")[0].at("img"), "1:5:4:2");
    EXPECT_EQ(visiblePage(), "info_order");
}

TEST_F(OrderWindows, PutsAnEmblemTogether)
{
    AMF::read(joined());
    open();
    window().onEditClick();
    auto openEmblem = [this] {
        tap(page("create_order").need("btn_change_emblem"));
        play(1);
    };
    // Saves the form and gives the emblem of the latest request. It works from the form only,
    // since saving on the emblem page sends nothing.
    auto savedEmblem = [this] {
        tap($("save"));
        return sent("cmmntupd").back().at("img");
    };
    openEmblem();
    look("guild-emblem");
    Clip& emblem = dynamic_cast<Clip&>(*page("emblem_container").getChildAt(0));
    // The four taps turn 1:5:4:2 into 0:3:5:0. The back goes one step left from 1 to 0, the icon
    // one step right from 4 to 5, and the two colours picked become the second and the last
    // number.
    tap(emblem.need("back.btn_left"));
    EXPECT_FALSE(emblem.need("back.btn_left").visible()) << "the first back";
    tap(emblem.need("icon.btn_right"));
    tap(emblem.need("back_colors.col_3"));
    tap(emblem.need("emblem_colors.col_0"));
    look("guild-emblem-other");
    // This save only takes the emblem over into the form; the one after the answer sends it. That
    // is why the refusal can be set in between.
    tap($("save"));
    answer("cmmntupd", Value::record({{"error", "the player's role doesn't allow it"}}));
    tap($("save"));
    picture("guild-edit-refused");
    EXPECT_TRUE(sees($("community_attention_changed")));
    // A refusal leaves the player's community as it was, but the form keeps the new emblem: the
    // next save sends 0:3:5:0 without picking again.
    EXPECT_EQ(Game::getUser()->getUserCommunity()->getCommunity()->getEmblem().getString(), "1:5:4:2");
    tap("OK");
    answer("cmmntupd", reply({}, community("12", {{"img", "0:3:5:0"}})));
    tap($("save"));
    EXPECT_EQ(sent("cmmntupd").back().at("img"), "0:3:5:0");

    // By finger, and saved before the pictures stand.
    window().onEditClick();
    openEmblem();
    Clip& again = dynamic_cast<Clip&>(*page("emblem_container").getChildAt(0));
    const Point middle = Fingers::middleOf(again.need("icon.img"));
    // The drag is split into two moves with a step after each, so that the icons are seen to
    // follow the finger over several frames before it lets go.
    fingers.press(middle);
    step();
    fingers.moveBy({-60, 0});
    step();
    fingers.moveBy({-60, 0});
    step();
    fingers.release();
    play(1);
    // Both the drag and the random emblem are dropped by going back, so the form still holds what
    // was saved last.
    tap($("community_edit_random"));
    tap($("back"));
    EXPECT_EQ(savedEmblem(), "0:3:5:0") << "the way back changes nothing";
}

// Searching

TEST_F(OrderWindows, FindsCommunities)
{
    // The rows try what a list must bear: a name of 300 wide letters, one with markup, one with
    // line breaks, other scripts, an emblem with numbers out of range and one with a part left
    // out. They are given out of order on purpose of their ind values, which run from 1 to 5.
    answer("cmmntlist",
           found({{"33", order(3, std::string(300, 'W'), {{"mLang", 1}, {"mLevel", 1}})},
                  {"31", order(1, "The Night Ovens", {{"mCountry", 1}, {"mLang", 1}, {"mLevel", 1}})},
                  {"32", order(2, MARKUP, {{"tp", 2}, {"mCountry", 1}, {"cnt", 30}, {"img", "4:6:19:3"}})},
                  {"34", order(4, "Пекарня\n\nна углу", {{"tp", 3}, {"img", "99:99:-1:"}})},
                  {"35", order(5, "暁のパン屋さん", {{"tp", 9}, {"img", "3:1:12:5"}})}}));
    open();
    // Opening the page searches once by itself; the counts below go on from there.
    EXPECT_EQ(sent("cmmntlist").size(), 1u);
    look("guild-search");
    Clip& search = page("find_order");
    // An arrow is hidden where the list ends: up at the start, down after one turn.
    EXPECT_FALSE(search.need("btn_up").visible());
    tap(search.need("btn_down"));
    look("guild-search-down");
    EXPECT_FALSE(search.need("btn_down").visible());

    type(search.need("txt_search_input"), "Buns");
    // The tap takes the focus from the field, which searches, and the button itself must not add a
    // third request for the same text.
    tap($("find"));
    ASSERT_EQ(sent("cmmntlist").size(), 2u) << "leaving the field finds already";
    EXPECT_EQ(sent("cmmntlist")[1].at("str"), "Buns");
    // The text hasn't changed since the last search, so nothing is sent.
    tap($("find"));
    EXPECT_EQ(sent("cmmntlist").size(), 2u);

    // What is told of the one that is opened is no reason to search again.
    answer("cmmntinfo", Value::record({{"global", Value::record({{"cmmnt", community("31")}})}}));
    tap("The Night Ovens");
    EXPECT_EQ(visiblePage(), "info_order");
    EXPECT_EQ(sent("cmmntlist").size(), 2u);
    tap($("back"));
    EXPECT_EQ(visiblePage(), "find_order");
    // The same record as before, but now it comes unasked while the search is showing, so the list
    // is fetched anew: three requests instead of two.
    AMF::read(Value::record({{"global", Value::record({{"cmmnt", community("31")}})}}));
    play(0.1);
    EXPECT_EQ(sent("cmmntlist").size(), 3u);
}

// Coming and going

TEST_F(OrderWindows, TellsWhatIsInTheWay)
{
    // Uids 100 to 129 add 30 members to Rosie, who is in each record, so there are 31.
    Value full = community("30");
    for (int uid = 100; uid < 130; ++uid) {
        full["data"].set("p:" + std::to_string(uid), 4);
        full["users"].set(std::to_string(uid), Value::record({{"uid", uid}, {"level", 20}}));
    }
    // Each row holds a community, the message expected and the request expected; an empty text
    // means there is none. Community 33 takes requests but asks for level 200, so the level is
    // judged first. Community 34 has 7319 seconds to wait, which is told as 7260, 2 hours and 1
    // minute, with the odd seconds dropped. For 35 that time is over, so the request goes out.
    const struct {
        Value record;
        std::string message;
        const char* action;
    } cases[] = {
        {full, $("community_attention_full"), ""},
        {community("31", {{"tp", 3}}), $("community_invite_attention"), ""},
        {community("32", {{"lvl", 200}}), $("community_level_low"), ""},
        {community("33", {{"tp", 2}, {"lvl", 200}}), $("community_level_low"), ""},
        {community("34", {{"tp", 2}, {"lvl", 1}, {"r_ttl:7", NOW + 7200 + 119}}),
         $("community_denied_request", TextFormating::getCharNumericTime(7260, false)), ""},
        {community("35", {{"tp", 2}, {"lvl", 1}, {"r_ttl:7", NOW - 60}}), $("community_request_title"),
         "cmmntsndrqst"},
        {community("36", {{"lvl", 1}}), "", "cmmntenter"},
    };
    open();
    for (const auto& [record, message, action] : cases) {
        const Ref<Community> community = make<Community>(record);
        // Names the community in a failure, as the checks are the same for each row.
        SCOPED_TRACE(community->getId());
        window().onOrderEnterClick(*community);
        play(1);
        if (*action) {
            EXPECT_THAT(sent(action), SizeIs(1));
        }
        // Entering an open community brings no message, so there is none to close.
        if (message.empty())
            continue;
        EXPECT_TRUE(sees(message));
        picture("guild-refused-" + community->getId());
        tap($("ok"));
    }
    // Counted over the whole table: only community 36 may be entered at once.
    EXPECT_THAT(sent("cmmntenter"), SizeIs(1));

    AMF::read(joined());
    // Whoever has a community can't enter another; being full no longer matters for the message.
    window().onOrderEnterClick(*make<Community>(full));
    play(1);
    EXPECT_TRUE(sees($("community_attention_enter")));
    tap($("ok"));
    const Community& mine = *Game::getUser()->getUserCommunity()->getCommunity();
    // On the player's own community the same click means leaving. It asks first, and only a yes
    // sends the request.
    window().onOrderEnterClick(mine);
    play(1);
    tap($("no"));
    EXPECT_THAT(sent("cmmntexit"), IsEmpty());
    window().onOrderEnterClick(mine);
    play(1);
    answer("cmmntexit", left());
    tap($("yes"));
    EXPECT_THAT(sent("cmmntexit"), SizeIs(1));
    EXPECT_EQ(visiblePage(), "find_order");
}

TEST_F(OrderWindows, AnswersInvitations)
{
    UserChat& chat = *Game::getUser()->getChat();
    auto invite = [&chat](const char* id) { chat.setNewInvite(id, NOW, 0); };
    for (const char* id : {"30", "31", "32", "33", "34"})
        invite(id);
    open(OrderWindow::BOOKMARK_FIND);
    // The invitation carries nothing but an id, so accepting has to look the community up before
    // it can tell whether the player may enter.
    auto accept = [this](const char* id, int answer = UserCommunity::ACCEPT) {
        window().onInviteAnswer(answer, CommunityBySearch(id, Value::record()));
        play(1);
    };
    // Refusing needs no look at the community: the answer is sent and the invitation is gone.
    accept("30", UserCommunity::REFUSE);
    ASSERT_THAT(sent("cmmntinvt"), SizeIs(1));
    EXPECT_EQ(sent("cmmntinvt")[0].at("r"), "2");
    EXPECT_FALSE(chat.getInviteByCid("30"));

    // This answer serves the next three searches. It has no community 33, which is how that one
    // comes to be no more.
    answer("cmmntlist",
           found({{"31", order(1, "Full", {{"cnt", 30}})}, {"32", order(2, "Shy", {{"tp", 2}})}}));
    accept("31");
    // A search for an id is the id with a # before it.
    EXPECT_EQ(sent("cmmntlist").back().at("str"), "#31");
    EXPECT_TRUE(sees($("community_attention_full")));
    EXPECT_TRUE(chat.getInviteByCid("31")) << "a chair may become free";
    tap($("ok"));
    accept("32");
    // Community 32 has tp 2, so accepting sends a request to be let in instead of entering.
    EXPECT_THAT(sent("cmmntsndrqst"), SizeIs(1));
    tap($("ok"));
    accept("33");
    EXPECT_FALSE(chat.getInviteByCid("33")) << "it is no more";
    // Still only the refusal of 30: none of the three accepted since was answered with cmmntinvt.
    EXPECT_THAT(sent("cmmntinvt"), SizeIs(1));
    answer("cmmntlist", found({{"34", order(1, "Open")}}));
    answer("cmmntinvt", joined());
    accept("34");
    EXPECT_THAT(sent("cmmntinvt"), SizeIs(2));
    EXPECT_EQ(visiblePage(), "info_order");

    invite("35");
    // The player is in community 12 by now, so the invitation is kept and only a message comes.
    accept("35");
    EXPECT_TRUE(sees($("community_attention_enter")));
    EXPECT_TRUE(chat.getInviteByCid("35"));
}

TEST_F(OrderWindows, HandsThePlaceOfTheMasterOverAfterAQuestion)
{
    AMF::read(joined());
    open();
    CommunityParticipant& rosie =
        *Game::getUser()->getUserCommunity()->getCommunity()->getPartisipants()->getPartyById("8");
    // Makes her a common member in the player's data, so that the handover starts from there.
    rosie.setRole(CommunityParticipant::ROLE_COMMMON);
    window().onOrderParticipantInfoChangeRoleClick(rosie, CommunityParticipant::ROLE_LEADER);
    play(1);
    tap($("no"));
    // The question comes before the request, so a no leaves nothing sent.
    EXPECT_THAT(sent("cmmntrole"), IsEmpty());
    window().onOrderParticipantInfoChangeRoleClick(rosie, CommunityParticipant::ROLE_LEADER);
    play(1);
    tap($("yes"));
    EXPECT_THAT(sent("cmmntrole"), SizeIs(1));
}

// Small windows

TEST_F(OrderWindows, InvitesSomebodyFromOutside)
{
    const Ref<Player> player =
        make<Player>(Value::record({{"uid", "9"}, {"fn", MARKUP}, {"ln", "Crumpet"}, {"level", 42}}));
    // Without a community there is nothing to invite to, so the call opens no window.
    UserCommunity::tryInvitePlayer(*player);
    EXPECT_FALSE(topWindow()) << "without a community";
    AMF::read(joined());
    UserCommunity::tryInvitePlayer(*player);
    play(1);
    look("guild-invite");
    // The error lies under the invited player's own id. Its number picks the text: 2 shows
    // invite_error_2.
    answer(
        "cmmntsndinvt",
        Value::record(
            {{"users", Value::record({{"9", Value::record({{"cmmnt", Value::record({{"error", 2}})}})}})}}));
    tap($("btn_invite"));
    ASSERT_THAT(sent("cmmntsndinvt"), SizeIs(1));
    EXPECT_EQ(sent("cmmntsndinvt")[0].at("fuid"), "9");
    EXPECT_TRUE(sees($("invite_error_2")));
    tap($("ok"));
    // Closing the message leaves no invitation window behind it either.
    EXPECT_FALSE(topWindow());
    // A reply without an error counts as success and closes the window without a message.
    answer("cmmntsndinvt", Value::record());
    UserCommunity::tryInvitePlayer(*player);
    play(1);
    tap($("btn_invite"));
    EXPECT_FALSE(topWindow());
    checkClosing([&player] { UserCommunity::tryInvitePlayer(*player); });
}

TEST_F(OrderWindows, TellsWhoTreatsEverybody)
{
    const Value hazel = Value::record({{"uid", "9"}, {"fn", "Hazel"}, {"ln", "Butterworth"}, {"level", 5}});
    const Value gift = Value::record({{"items", bag({{coins, 500}, {gems, 3}})}, {"info", hazel}});
    // Two treats at once, so it takes two taps on the button until no window is left.
    for (int time = 0; time < 2; ++time)
        CommunityPayWindow::of(UserItems::getDroppedItemsFromObject(gift["items"]), gift["info"]);
    play(1);
    EXPECT_TRUE(sees("Hazel Butterworth"));
    EXPECT_TRUE(sees("+500"));
    picture("guild-treat");
    tap($("receive"));
    tap($("receive"));
    EXPECT_FALSE(topWindow());
}

}
}

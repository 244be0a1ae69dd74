#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/pvp/PVPBottomChat.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/community/OrderWindow.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "server/store/Store.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {
namespace {

constexpr auto GREETING = "Good morning! Who races with me tonight?";

// Somebody founds a guild, looks at all its pages, and does on each what it is for.
class GuildTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    GuildTour() { startServer(); }

    static Community* mine() { return Game::getUser()->getUserCommunity()->getCommunity(); }
    static CommunityParticipant* member(const std::string& uid)
    {
        return mine()->getPartisipants()->getPartyValidById(uid);
    }
    static Clip& pages() { return topWindow()->getContent(); }
    static std::vector<ItemRenderer*> rowsOf(const std::string& page)
    {
        const auto& holder = pages().need<Clip>(page + ".scroll_container");
        return dynamic_cast<List&>(*holder.getChildAt(0)).getRenderers();
    }
    void write(const std::string& field, const std::string& text)
    {
        touch(Fingers::middleOf(pages().need(field)));
        wait(0.5);
        runtime->nativeStage().enterText(text);
        wait(0.5);
    }

    void enterAsBaker()
    {
        enter(GetParam());
        changeRecord([](const Value& user) {
            user.set("level", 20);
            user["items"].set(1, 2000);
        });
        enter(device);
        closeWindows();
    }
    void lookForGuilds();
    void found();
    void edit();

    // Two members, one who has asked to join, and two without a guild.
    void bringNeighbours()
    {
        server::Store store(settings.data);
        const Value self = store.loadPlayer(std::stoll(Game::getUser()->getUid()));
        for (const char* name : {"Hazel", "Анна-Мария", "Barnaby", "Νίκος", "Olive"}) {
            const server::Store::Guest guest = store.registerGuest();
            const int64_t neighbour = *store.findGuest(guest.id, guest.key);
            const Value record = self.deepCopy();
            record["user"].set("fn", name).set("level", 20 + neighbours.size());
            if (neighbours.size() >= 2)
                record["user"].set("cmmnt", Value::record());
            store.savePlayer(neighbour, record);
            neighbours.push_back(std::to_string(neighbour));
        }
        const int64_t id = std::stoll(mine()->getId());
        const Value record = store.communities().load(id);
        record["data"]
            .set("p:" + neighbours[0], 2)
            .set("p:" + neighbours[1], 4)
            .set("r:" + neighbours[2], self["user"]["cmmnt"]["tm"]);
        store.communities().save(id, mine()->getName(), record);
        enter(device);
        closeWindows();
    }
    void chat();
    void promote();
    void invite();
    void answer();

    std::vector<std::string> neighbours;
};

void GuildTour::lookForGuilds()
{
    Game::getMainController()->showCommunityModeChooseWindow();
    ASSERT_TRUE(waitForWindow<CommunityModeChooseWindow>());
    wait(1);
    tap($("order"));
    wait(4);
    picture("guild-search");
    ASSERT_TRUE(waitForWindow<OrderWindow>());
    write("find_order.txt_search_input", "crumb");
    tap("find_order.btn_search");
    wait(1);
    picture("guild-found");
    ASSERT_EQ(rowsOf("find_order").size(), 1);
    tap(*rowsOf("find_order")[0]->getChildAt(0));
    wait(1);
    picture("guild-other");
    tap("info_order.btn_back");
    EXPECT_TRUE(pages().need("find_order").visible());

    tap(*rowsOf("find_order")[0]->getChildAt(0));
    tap("info_order.btn_enter");
    ASSERT_TRUE(waitUntil([] { return mine() != nullptr; }, 20));
    wait(1);
    picture("guild-joined");
    tap("info_order.btn_enter");
    picture("guild-leave");
    tap($("yes"));
    ASSERT_TRUE(waitUntil([] { return mine() == nullptr; }, 20));
    wait(1);
    EXPECT_TRUE(pages().need("find_order").visible());
    tap("btn_bookmark_3");
    picture("guild-no-chat");
    tap($("got_it"));
    tap("btn_bookmark_1");
    wait(1);
    picture("guild-own-code");
    tap("btn_bookmark_4");
    picture("guild-no-letters");
}

void GuildTour::found()
{
    tap("btn_bookmark_0");
    write("create_order.txt_name_input", "The Early Buns");
    write("create_order.txt_desc_input", "Up before the sun, kind to every dough. Bring your own spoon!");
    picture("guild-create");
    tap("create_order.btn_change_emblem");
    wait(1);
    picture("guild-emblem");
    const auto& emblem = dynamic_cast<Clip&>(*pages().need<Clip>("emblem_container").getChildAt(0));
    tap(emblem.need("back_colors.col_4"));
    tap(emblem.need("emblem_colors.col_2"));
    tap(emblem.need("btn_rnd"));
    picture("guild-emblem-random");
    tap($("save"));
    tap("create_order.btn_change_language");
    picture("guild-language");
    tap($("language_de"));
    tap("create_order.type.btn_right");
    picture("guild-ready");
    tap(*pages().need<Clip>("create_order.main_button").getChildAt(0));
    ASSERT_TRUE(waitUntil([] { return mine() != nullptr; }, 20));
    EXPECT_EQ(mine()->getName(), "The Early Buns");
    EXPECT_EQ(mine()->getLanguage(), "de");
    EXPECT_EQ(mine()->getTypeId(), Community::TYPE_REQUEST);
    wait(1);
    picture("guild-founded");
}

void GuildTour::edit()
{
    tap("info_order.btn_edit");
    write("create_order.txt_name_input", " & Sons");
    picture("guild-edit");
    tap($("save"));
    EXPECT_TRUE(waitUntil([] { return mine()->getName().ends_with("& Sons"); }, 10));
    EXPECT_TRUE(pages().need("info_order").visible());
}

void GuildTour::chat()
{
    tap(*Game::getMainContainer()->getHudContainer()->getBottomPanel()->getChat());
    ASSERT_TRUE(waitForWindow<OrderWindow>());
    wait(1);
    write("chat_order.txt_chat_input", GREETING);
    tap("chat_order.btn_send");
    EXPECT_TRUE(waitFor([] { return findText(pages().need("chat_order.scroll_container"), GREETING); }));
    picture("guild-chat");
}

void GuildTour::promote()
{
    tap("btn_bookmark_0");
    wait(1);
    picture("guild-members");
    ItemRenderer& last = *rowsOf("info_order").back();
    tap(dynamic_cast<Clip&>(*last.getChildAt(0)).need("btn_info"));
    tap("participant_info_order.role_2.checkbox");
    picture("guild-member");
    tap($("save"));
    EXPECT_TRUE(waitUntil(
        [this] { return member(neighbours[1])->getRole() == CommunityParticipant::ROLE_MODERATOR; }, 10));
    tap($("kick"));
    EXPECT_TRUE(waitUntil([this] { return member(neighbours[1]) == nullptr; }, 10));
    EXPECT_TRUE(pages().need("info_order").visible());
}

void GuildTour::invite()
{
    tap("btn_bookmark_1");
    wait(1);
    picture("guild-find");
    tap("find_participants.byMoney.player_0");
    tap("find_participants.byMoney.btn_invite");
    picture("guild-invited");
    tap("find_participants.btn_bycode");
    write("find_participants.byCode.txt_code_input", Game::getUser()->getFriendCode());
    tap("find_participants.byCode.btn_find");
    picture("guild-code");
    tap("find_participants.byCode.btn_invite");
    EXPECT_TRUE(findText(*topWindow(), $("invite_error_1"))) << "nobody invites himself";
    picture("guild-code-refused");
    tap($("ok"));
}

void GuildTour::answer()
{
    tap("btn_bookmark_4");
    picture("guild-letters");
    tap($("community_request_accept"));
    EXPECT_TRUE(waitUntil([this] { return member(neighbours[2]) != nullptr; }, 10));
    picture("guild-answered");
}

}

TEST_P(GuildTour, FromTheSearchToTheLetters)
{
    enterAsBaker();
    lookForGuilds();
    ASSERT_FALSE(HasFatalFailure());
    found();
    ASSERT_FALSE(HasFatalFailure());
    edit();
    closeWindows();
    bringNeighbours();
    ASSERT_TRUE(mine());
    chat();
    ASSERT_FALSE(HasFatalFailure());
    promote();
    invite();
    answer();
    closeWindows();
    picture("guild-strip");
}

INSTANTIATE_TEST_SUITE_P(Devices, GuildTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"},
                                         Device{"upright", 720, 1280, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}

#include "customDisplayObjects/ClipText.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/pvp/PVPBottomChat.h"
#include "gui/windows/community/OrderWindow.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "server/store/Store.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {
namespace {

// Somebody who leads a guild looks at its pages, and does on each what it is for.
class GuildTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    GuildTour() { startServer(); }

    static Community* mine() { return Game::getUser()->getUserCommunity()->getCommunity(); }
    static CommunityParticipant* member(const std::string& uid)
    {
        return mine()->getPartisipants()->getPartyValidById(uid);
    }

    // With five neighbours: two members, one who has asked to join, and two without a guild.
    void foundGuild()
    {
        enter(GetParam());
        changeRecord([](const Value& user) {
            user.set("level", 20);
            user["items"].set(1, 2000);
        });
        enter(device);
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("The Early Buns");
        form->setDescription("Up before the sun, kind to every dough.");
        UserCommunity::init(*form, {});
        ASSERT_TRUE(waitUntil([] { return mine() != nullptr; }, 20));

        server::Store store(settings.data);
        const Value self = store.loadPlayer(std::stoll(Game::getUser()->getUid()));
        for (const char* name : {"Hazel", "Анна-Мария", "Barnaby", "Νίκος", "Olive"}) {
            const server::Store::Guest guest = store.registerGuest();
            const int64_t neighbour = *store.findPlayer(guest.id, guest.key);
            const Value record = self.deepCopy();
            record["user"].set("fn", name).set("level", 20 + neighbours.size()).set("cmmnt", Value::record());
            store.savePlayer(neighbour, record);
            neighbours.push_back(std::to_string(neighbour));
        }
        const int64_t id = std::stoll(mine()->getId());
        const Value record = store.communities().load(id);
        record["data"]
            .set("p:" + neighbours[0], 2)
            .set("p:" + neighbours[1], 4)
            .set("r:" + neighbours[2], self["user"]["cmmnt"]["tm"]);
        store.communities().save(id, "The Early Buns", record);
        enter(device);
        closeWindows();
    }

    std::vector<std::string> neighbours;
};

TEST_P(GuildTour, AllItsPages)
{
    foundGuild();
    ASSERT_FALSE(HasFailure());
    const HudBottom& bar = *Game::getMainContainer()->getHudContainer()->getBottomPanel();
    tap(*bar.getChat());
    ASSERT_TRUE(waitForWindow<OrderWindow>());
    const Clip& pages = topWindow()->getContent();
    touch(Fingers::middleOf(pages.need("chat_order.txt_chat_input")));
    wait(0.5);
    runtime->nativeStage().enterText("Good morning! Who races with me tonight?");
    wait(0.5);
    tap("chat_order.btn_send");
    EXPECT_TRUE(waitUntil(
        [&] {
            return findText(pages.need("chat_order.scroll_container"),
                            "Good morning! Who races with me tonight?");
        },
        10));
    picture("guild-chat");

    tap("btn_bookmark_0");
    picture("guild-members");
    tap("btn_down");
    auto& members = dynamic_cast<List&>(*pages.need<Clip>("info_order.scroll_container").getChildAt(0));
    tap(dynamic_cast<Clip&>(*members.getRenderers().back()->getChildAt(0)).need("btn_info"));
    tap("participant_info_order.role_2.checkbox");
    picture("guild-member");
    tap($("save"));
    EXPECT_TRUE(waitUntil(
        [this] { return member(neighbours[1])->getRole() == CommunityParticipant::ROLE_MODERATOR; }, 10));

    tap("btn_bookmark_1");
    wait(1);
    picture("guild-find");
    tap("find_participants.byMoney.player_0");
    tap("find_participants.byMoney.btn_invite");
    tap("find_participants.btn_bycode");
    picture("guild-code");

    tap("btn_bookmark_4");
    picture("guild-letters");
    tap($("community_request_accept"));
    EXPECT_TRUE(waitUntil([this] { return member(neighbours[2]) != nullptr; }, 10));
    closeWindows();
}

INSTANTIATE_TEST_SUITE_P(Devices, GuildTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"tablet", 1024, 768, "fr"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}

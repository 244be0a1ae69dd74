#include "global/viral/Viral.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/MobileSettings.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/viral/OpenGraph.h"
#include "localization/Localization.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "staticData/collections/Collection.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

// Phones know the community by its number on the network.
std::string communityPage()
{
    const std::string community = Social::communityURL();
    return BUILD_MOBILE ? MobileSettings::getCommunityPage(community) : community;
}

}

void Viral::levelUp(Callback<> callback)
{
    share({.title = $("viral_levelup_title"),
           .text = $("viral_levelup_desc"),
           .action = "level",
           .thing = "up",
           .icon = "viral_levelup"},
          std::move(callback), true);
}

void Viral::newMap(const Map& map, Callback<> callback)
{
    share({.title = $("viral_new_map_title"),
           .text = $("viral_new_map_desc", map.getName()),
           .action = "new",
           .thing = "map",
           .id = map.getTVid(),
           .icon = "viral_map_loc_" + std::to_string(map.getTVid())},
          std::move(callback), true);
}

void Viral::collection(const Collection& collection, Callback<> callback)
{
    share({.title = $("viral_collection_title"),
           .text = $("viral_collection_desc", collection.getName()),
           .action = "new",
           .thing = "collection",
           .icon = "viral_collection"},
          std::move(callback), true);
}

void Viral::monsterOut(const Monster& monster, Callback<> callback)
{
    share({.title = $("viral_monster_out_title"),
           .text = $("viral_monster_out_desc", monster.getName()),
           .action = "monster",
           .thing = "out",
           .id = monster.getId(),
           .icon = "viral_mnstr_out_" + std::to_string(monster.getId())},
          std::move(callback), false);
}

void Viral::jackpot(Callback<> callback)
{
    share({.title = $("viral_jackpot_title"),
           .text = $("viral_jackpot_desc"),
           .action = "get",
           .thing = "jackpot",
           .icon = "viral_jackpot"},
          std::move(callback), false);
}

void Viral::legend(Callback<> callback)
{
    share({.title = $("viral_legend_title"),
           .text = $("viral_legend_desc"),
           .action = "new",
           .thing = "legend",
           .icon = "viral_legend"},
          std::move(callback), false);
}

void Viral::weekTop(int boardId, Callback<> callback)
{
    const std::string id = std::to_string(boardId);
    share({.title = $("viral_top_title"),
           .text = $("viral_top_desc", $("top_" + id)),
           .action = "week",
           .thing = "top",
           .id = boardId,
           .icon = "viral_week_top_" + id},
          std::move(callback), false);
}

void Viral::shareAboutGame(Callback<> callback)
{
    share({.title = $("viral_about_title"),
           .text = $("viral_about_desc"),
           .action = "about",
           .thing = "game",
           .icon = "viral_share"},
          std::move(callback), false);
}

void Viral::share(const Post& post, Callback<> callback, bool callsAlways)
{
    if (!Game::getUser()->isViralAvailable()) {
        if (callsAlways)
            callback();
        return;
    }
    normalDisplayState();
    if (Social::isFacebookApi()) {
        OpenGraph::share(post).then(Callback([callback] { callback(); }));
        return;
    }
    auto onComplete = [callback, callsAlways](const SocialAnswer& answer) {
        if (callsAlways || answer.value.isSet())
            callback();
    };
    auto onError = [callback, callsAlways] {
        if (callsAlways)
            callback();
        log("error on wall post");
    };
    Social::request(make<WallPost>(WallPost::Content{.title = post.title,
                                                     .body = post.text,
                                                     .image = Settings::getIconUrl(post.icon),
                                                     .link = Social::applicationUrl(),
                                                     .action = $("playThisGame"),
                                                     .params = Value::record({{"ref", "wallpost"}})}),
                    Callback(onComplete), Callback(onError));
}

void Viral::invite(Callback<> onComplete, Callback<> onError)
{
    normalDisplayState();
    auto onAnswer = [onComplete](const SocialAnswer& answer) {
        if (answer.value.isSet())
            onComplete();
    };
    Social::request(make<Invite>($("inviteFriendMessage")), Callback(onAnswer),
                    Callback([onError] { onError(); }));
}

void Viral::community()
{
    if (!BUILD_LOCAL)
        Runtime::current().outside().openInBrowser(communityPage());
}

std::string Viral::getGameName()
{
    return $(BUILD_IOS ? "game_name_ios" : "game_name");
}

void Viral::normalDisplayState()
{
    NativeStage& stage = Runtime::current().nativeStage();
    if (BUILD_MOBILE)
        *Mobile::NEED_EXIT_TIMER = false;
    else if (stage.displayState() != "normal")
        stage.setDisplayState("normal");
}

std::string Viral::myGender()
{
    const Profile* profile = Game::getUser()->getSocialProfile();
    return profile ? getGenderByProfile(*profile) : "m";
}

std::string Viral::getGenderByProfile(const Profile& profile)
{
    return profile.gender == Profile::GENDER_FEMALE ? "f" : "m";
}

}

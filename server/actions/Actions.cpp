#include "server/actions/Actions.h"

#include <map>

namespace quenbrook::server {

namespace {

const std::map<std::string_view, Action> ACTIONS = {
    {"server", findServer},
    {"info", enterGame},

    {"uname", saveProfile},
    {"setnotif", saveNotifications},
    {"frnd", findFriends},
    {"flash", saveSettings},
    {"infokeyprofile", tellDeviceCode},

    {"mapstrt", startLevel},
    {"mapend", endLevel},
    {"mapadd", openPlace},
    {"mapmode", changeMode},
    {"phenom", sendGuestAway},

    {"itemuse", useItems},
    {"itembuy", buyItem},
    {"itembuyuse", buyAndUseItem},
    {"shopbuy", buyShopOffer},
    {"colluse", assembleCollection},

    {"questinit", offerQuests},
    {"questact", takeQuest},
    {"questend", endQuests},
    {"questprs", reportQuestTask},
    {"questpay", payForQuest},
    {"questnull", skipQuest},
    {"boxrwrd", openAdventureChest},
    {"adfinished", finishAdvert},

    {"payment", takeReceipt},
    {"payment_ios", takeIosReceipt},
    {"infobank", tellBank},

    {"cmmntinit", foundCommunity},
    {"cmmntupd", changeCommunity},
    {"cmmntinfo", showCommunity},
    {"cmmntlist", searchCommunities},
    {"cmmntchat", writeToCommunity},

    {"cmmntenter", enterCommunity},
    {"cmmntexit", leaveCommunity},
    {"cmmntsndrqst", askToJoin},
    {"cmmntrqst", answerRequest},
    {"cmmntsndinvt", inviteToCommunity},
    {"cmmntinvt", answerInvitation},
    {"cmmntrole", changeRole},
    {"cmmntfindrnd", findRandomPlayers},
    {"cmmntfinduid", findPlayerByCode},
    {"cmmntgetscode", tellFriendCode},

    {"cmmntraceinit", startRacing},
    {"cmmntraceinfo", showRacers},
    {"cmmnttskinit", takeTask},
    {"cmmnttskdel", dropTask},
    {"cmmnttskend", finishTask},
    {"cmmnttskgldel", removeTask},
    {"cmmnttskup", openSlot},
    {"cmmnttskbuy", buyTask},
    {"cmmntgenrwrd", countRace},
    {"cmmntrwrd", claimRacePlace},
    {"cmmntgenrwrd2", mixRacePresents},
    {"cmmntrwrdthr", claimRacePresents},
    {"online", stayOnline},

    {"joinpvproom", joinDuels},
    {"pvpstart", startDuel},
    {"pvpend", endDuel},
    {"pvprwrd", claimRoom},

    {"raceaniminit", buyPet},
    {"raceanimupgr", trainPet},
    {"raceanimforce", hurryPet},
    {"raceanimupgrcalcel", callPetBack},

    {"top", showBoard},
    {"topwpay", claimPlace},
    {"toplpay", claimLegend},

    {"actionrwrs", claimOffer},
    {"actiontest", switchOffer},
};

}

Action findAction(std::string_view name)
{
    const auto found = ACTIONS.find(name);
    return found == ACTIONS.end() ? nullptr : found->second;
}

std::vector<std::string_view> allActions()
{
    std::vector<std::string_view> names;
    for (const auto& [name, action] : ACTIONS)
        names.push_back(name);
    return names;
}

}

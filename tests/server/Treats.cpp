#include "tests/server/Treats.h"

#include "tests/server/ModelPlayer.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int FOR_ENERGY = 6;

}

std::vector<int> Treats::offers() const
{
    std::vector<int> ids;
    for (const auto& [key, value] : player.user["action"].entries())
        if (key.starts_with("id:") && value.toInt() > 0)
            ids.push_back(Value(key.substr(3)).toInt());
    return ids;
}

Value Treats::field(int offer, const std::string& name) const
{
    return player.user["action"][name + ":" + std::to_string(offer)];
}

bool Treats::isTimeCome(int offer, const std::string& name) const
{
    return int64_t{field(offer, name).toUint()} <= player.now;
}

int Treats::find(const std::string& type) const
{
    for (const int offer : offers())
        if (field(offer, "type").toText() == type)
            return offer;
    return 0;
}

bool Treats::hasStep(int offer) const
{
    for (int step = 1; step <= number(offer, "stg"); ++step)
        if (const std::string name = std::to_string(step);
            field(offer, "rwrd:" + name).isSet() && number(offer, "ith") >= number(offer, "itn:" + name))
            return true;
    return false;
}

bool Treats::isPlaceReady(int offer) const
{
    const int place = player.content.entry("actions", offer)["mapid"].toInt();
    return player.isOpen(place) ||
           player.count(player.content.entry("locations", place)["openitem"].toInt()) > 0;
}

bool Treats::isReached(int offer) const
{
    const std::string type = field(offer, "type").toText();
    if (type == "dg" || type == "lv")
        return number(offer, "wh") >= number(offer, "wn");
    if (type == "st")
        return number(offer, "sh") >= number(offer, "sn");
    if (type == "gm")
        return number(offer, "gmh") >= number(offer, "gmn");
    if (type == "al")
        return player.count(number(offer, "it")) >= number(offer, "itn");
    if (type == "sm")
        return number(offer, "cur_lid") > number(offer, "max_lid");
    if (type == "dm")
        return hasStep(offer);
    return type == "qa" && isPlaceReady(offer);
}

bool Treats::claimOffer()
{
    for (const int offer : offers()) {
        if (field(offer, "type").toText() == "dq" && claimDay(offer))
            return true;
        if (isReached(offer)) {
            player.act("actionrwrs", {{"id", std::to_string(offer)}});
            return true;
        }
    }
    return false;
}

// Once its three quests are paid, and after the fifth day.
bool Treats::claimDay(int offer)
{
    const Value quests = player.user["quests"];
    for (int number = 1; number <= 3; ++number) {
        const std::string line = field(offer, "grp:" + std::to_string(number)).toText();
        if (quests["tsk:" + line].toText() != "end" ||
            player.user["payquest"][quests["qst:" + line].toInt()].toInt() > 0)
            return false;
    }
    const bool isDayPaid = field(offer, "payed_day_rwrd").isSet();
    if (isDayPaid && (number(offer, "day") < 5 || field(offer, "payed_5day_rwrd").isSet()))
        return false;
    player.act("actionrwrs", {{"id", std::to_string(offer)}, {"rwrd", isDayPaid ? "5day_rwrd" : "day_rwrd"}});
    return true;
}

bool Treats::openChest()
{
    if (const int treasury = find("tr"); treasury > 0 && isTimeCome(treasury, "otm")) {
        player.act("actionrwrs", {{"id", std::to_string(treasury)}});
        return true;
    }
    const int chests = find("ch");
    for (const char* chest : {"1", "2", "3"})
        if (chests > 0 && isTimeCome(chests, std::string("otm:") + chest)) {
            player.act("actionrwrs", {{"id", std::to_string(chests)}, {"chest_id", chest}});
            return true;
        }
    return false;
}

bool Treats::spinWheel()
{
    const int wheel = find("wf");
    if (wheel == 0)
        return false;
    const Value rules = player.content.entry("actions", wheel);
    const int64_t wait = rules["free_time"].toInt();
    const int64_t left = std::max<int64_t>(int64_t{field(wheel, "free_tm").toUint()} - player.now, 0);
    const int64_t tickets = (left * rules["ticket_cnt"].toInt() + wait - 1) / wait;
    if (player.count(rules["ticket"].toInt()) < tickets)
        return false;
    player.act("actionrwrs", {{"id", std::to_string(wheel)}});
    return true;
}

bool Treats::claimPlace()
{
    for (int board = 1; board <= 6; ++board)
        if (const std::string id = std::to_string(board); player.weekPrizes["pay" + id].toInt() > 0) {
            player.act("topwpay", {{"topid", id}});
            player.weekPrizes.remove("pay" + id);
            return true;
        }
    if (player.weekPrizes["legend"].toInt() != 2)
        return false;
    player.act("toplpay");
    player.weekPrizes.set("legend", 1);
    return true;
}

bool Treats::openAdventureChest()
{
    for (const Value& adventure : player.content.entries("quest_box"))
        if (const std::string id = adventure["id"].toText();
            player.user["quests"]["rwrd_box_" + id].toInt() > 0) {
            player.act("boxrwrd", {{"id", id}});
            return true;
        }
    return false;
}

bool Treats::watch(int advert)
{
    if (player.user["adverts"][advert].toInt() <= 0)
        return false;
    return player.act("adfinished", {{"advert_id", std::to_string(advert)}})["rs"].toInt() == 1;
}

bool Treats::watchAdvert()
{
    return std::ranges::any_of(player.content.entries("adverts"), [this](const Value& advert) {
        return advert["id"].toInt() != FOR_ENERGY && watch(advert["id"].toInt());
    });
}

bool Treats::watchEnergyAdvert()
{
    return watch(FOR_ENERGY);
}

bool Treats::watchOfferAdvert()
{
    constexpr int forOffer = 4, forNewOffer = 17, newOffer = 401;
    const int offer = find("ad");
    return offer > 0 && number(offer, "rwrd_num") <= player.content.entry("actions", offer)["i"].toInt() &&
           watch(offer == newOffer ? forNewOffer : forOffer);
}

}

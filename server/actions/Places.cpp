#include "server/rules/Places.h"

#include "platform/base/Text.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Items.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Quests.h"

#include <algorithm>

namespace quenbrook::server {

void openPlace(Call& call)
{
    const int place = call.number("mapid");
    const Value record = call.content.entry("locations", place);
    const int key = record["openitem"].toInt();
    if (isOpen(call, place) || key == 0 || !isInOpenLand(call, place) ||
        record["openlevel"].toInt() > call.player.level())
        throw Refused("this place can't be opened");
    if (call.has("pid"))
        pay(call, priceForOne(call, key), 1);
    else if (call.player.count(key) == 0 || !isWantedByQuest(call, key))
        takePieces(call, key, 1);
    setMode(call, place, 1);
    if (record["showquest"].isSet())
        offerQuest(call, record["showquest"].toInt());
}

// The client offers a deck of modes without those drawn before.
void changeMode(Call& call)
{
    const int place = call.number("mapid");
    const int deck = call.number("type");
    if (!isOpen(call, place) || deck < 1 || deck > 2)
        throw Refused("there is nothing to change");

    const std::string drawnKey = "was_mode:" + std::to_string(deck) + ":" + std::to_string(place);
    const std::string drawn = call.player.get("maps", drawnKey).text().value_or("");
    const std::vector<std::string> drawnModes = split(drawn, ":");
    std::vector<int> modes = playableModes(call, place, deck == 2);
    std::erase(modes, modeOf(call, place));
    std::vector<int> left = modes;
    std::erase_if(left, [&](int mode) { return std::ranges::count(drawnModes, std::to_string(mode)) > 0; });
    // Wins change the mode too, so that only the present one may be left in the deck.
    if (left.empty())
        left = modes;
    if (left.empty())
        throw Refused("the place has all these modes behind it");
    const int wanted = questMode(call, place, false);

    const Value price = call.content.setting("ModePrice");
    const std::string number = std::to_string(deck);
    takePieces(call, price["item" + number].toInt(), price["cnt" + number].toInt());
    const int mode = std::ranges::count(left, wanted) > 0 ? wanted : call.random.pick(left);
    setMode(call, place, mode);
    countTask(call, "change_location_mode");
    // Behind the last one the deck is whole again.
    const std::string all = drawn.empty() ? std::to_string(mode) : drawn + ":" + std::to_string(mode);
    call.player.set("maps", drawnKey, left.size() > 1 ? all : "");
}

void sendGuestAway(Call& call)
{
    const int place = call.number("mapid");
    for (const Value& guest : call.content.entries("phenoms")) {
        if (guest["mode"].toInt() != modeOf(call, place))
            continue;
        const int tool = guest["itfr"].toInt();
        if (call.has("m2"))
            pay(call, priceForOne(call, tool), guest["itfrcnt"].toInt());
        else
            takePieces(call, tool, guest["itfrcnt"].toInt());
        countGuest(call, guest["mode"].toInt());
        return setMode(call, place, baseModeOf(call, place));
    }
    throw Refused("no guest holds this place");
}

}

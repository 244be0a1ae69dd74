/*
 * Opens places and changes the mode that is played there, by drawing from a deck or by sending a
 * guest away. Conditions are checked before anything is paid, and setMode then puts the new mode
 * in force.
 */
#include "server/rules/Places.h"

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
    // With `pid` the player pays the price of one key instead of handing one over. A key that the
    // player holds and a quest wants isn't taken.
    if (call.has("pid"))
        pay(call, priceForOne(call, key), 1);
    else if (call.player.count(key) == 0 || !isWantedByQuest(call, key))
        takePieces(call, key, 1);
    setMode(call, place, 1);
    if (record["showquest"].isSet())
        offerQuest(call, record["showquest"].toInt());
}

void changeMode(Call& call)
{
    const int place = call.number("mapid");
    const int deck = call.number("type");
    const int former = modeOf(call, place);
    if (!isOpen(call, place) || deck < 1 || deck > 2 || (deck == 1 && isGuestMode(former)))
        throw Refused("there is nothing to change");
    // Looked up before the price is taken, so nobody pays for an empty deck.
    const std::vector<int> left = modesInDeck(call, place, deck);
    if (left.empty())
        throw Refused("the place has no other mode");

    const Value price = call.content.setting("ModePrice");
    // Deck 2 costs `cnt2` pieces of `item2`.
    const std::string number = std::to_string(deck);
    takePieces(call, price["item" + number].toInt(), price["cnt" + number].toInt());
    // What a quest wants comes although it was there before.
    const int wanted = questMode(call, place, false);
    const bool canCome =
        wanted != former && std::ranges::count(playableModes(call, place, deck == 2), wanted);
    const int mode = canCome ? wanted : call.random.pick(left);
    // The former mode is laid away only in its own deck: a guest in deck 2, another mode in deck
    // 1. A draw from deck 2 over an ordinary mode skips this.
    if (isGuestMode(former) == (deck == 2))
        layAway(call, place, deck, former);
    layAway(call, place, deck, mode);
    setMode(call, place, mode);
    countTask(call, "change_location_mode");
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
        // The first guest whose mode matches ends the loop; getting past it means that no guest
        // was there.
        return setMode(call, place, baseModeOf(call, place));
    }
    throw Refused("no guest holds this place");
}

}

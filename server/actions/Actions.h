#pragma once

#include <string_view>
#include <vector>

namespace quenbrook::server {

struct Call;

using Action = void (*)(Call&);

// None for what isn't modelled; it is answered with an empty record.
Action findAction(std::string_view name);
std::vector<std::string_view> allActions();

// Start-up
void findServer(Call& call);
void enterGame(Call& call);

// What players tell of themselves
void saveProfile(Call& call);
void saveSettings(Call& call);
void saveNotifications(Call& call);
// Those of whom the client asks, by uid.
void findFriends(Call& call);
// By which he comes to his game on another device.
void tellDeviceCode(Call& call);

// Levels and places
void startLevel(Call& call);
void endLevel(Call& call);
void openPlace(Call& call);
void changeMode(Call& call);
void sendGuestAway(Call& call);

// Items
void useItems(Call& call);
void buyItem(Call& call);
void buyAndUseItem(Call& call);
void buyShopOffer(Call& call);
void assembleCollection(Call& call);

// Quests and adventures
void offerQuests(Call& call);
void takeQuest(Call& call);
void endQuests(Call& call);
void reportQuestTask(Call& call);
void payForQuest(Call& call);
void skipQuest(Call& call);
void openAdventureChest(Call& call);

void finishAdvert(Call& call);

// Purchases in a phone's store
void takeReceipt(Call& call);
void takeIosReceipt(Call& call);
void tellBank(Call& call);

// Communities
void foundCommunity(Call& call);
void changeCommunity(Call& call);
void showCommunity(Call& call);
void searchCommunities(Call& call);
void writeToCommunity(Call& call);

// Their members
void enterCommunity(Call& call);
void leaveCommunity(Call& call);
void askToJoin(Call& call);
void answerRequest(Call& call);
void inviteToCommunity(Call& call);
void answerInvitation(Call& call);
void changeRole(Call& call);
void findRandomPlayers(Call& call);
void findPlayerByCode(Call& call);
void tellFriendCode(Call& call);

// Duels and their rooms
void joinDuels(Call& call);
void startDuel(Call& call);
void endDuel(Call& call);
void claimRoom(Call& call);

// Races of communities
void startRacing(Call& call);
void showRacers(Call& call);
void takeTask(Call& call);
void dropTask(Call& call);
void finishTask(Call& call);
// From the board, for all
void removeTask(Call& call);
void openSlot(Call& call);
void buyTask(Call& call);
void countRace(Call& call);
void claimRacePlace(Call& call);
void mixRacePresents(Call& call);
void claimRacePresents(Call& call);
void stayOnline(Call& call);

// The pets of races
void buyPet(Call& call);
void trainPet(Call& call);
void hurryPet(Call& call);
void callPetBack(Call& call);

// The weekly boards
void showBoard(Call& call);
void claimPlace(Call& call);
void claimLegend(Call& call);

// Offers. Those that are over end by themselves.
void claimOffer(Call& call);
// Starts any, or ends it.
void switchOffer(Call& call);

}

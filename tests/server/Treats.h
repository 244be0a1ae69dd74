#pragma once

#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook::server {

class ModelPlayer;

// What the player is given beside levels and quests: by offers, chests, the wheel, adverts, weekly boards and
// adventures. Each tells whether there was something to take.
class Treats {
public:
    explicit Treats(ModelPlayer& player) : player(player) {}

    bool claimOffer();
    bool openChest();
    bool spinWheel();
    bool claimPlace();
    bool openAdventureChest();
    // One that pays by itself.
    bool watchAdvert();
    bool watchEnergyAdvert();
    bool watchOfferAdvert();

    // Ids of those that the player has now.
    std::vector<int> offers() const;

private:
    Value field(int offer, const std::string& name) const;
    int number(int offer, const std::string& name) const { return field(offer, name).toInt(); }
    bool isTimeCome(int offer, const std::string& name) const;
    int find(const std::string& type) const;
    bool isReached(int offer) const;
    bool hasStep(int offer) const;
    bool isPlaceReady(int offer) const;
    bool claimDay(int offer);
    bool watch(int advert);

    ModelPlayer& player;
};

}

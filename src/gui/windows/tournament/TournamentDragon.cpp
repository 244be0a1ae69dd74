#include "gui/windows/tournament/TournamentDragon.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "staticData/racing/AnimalAnimationTypes.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/racing/RacingParticipant.h"

namespace quenbrook {

namespace {

constexpr double SCALE = 1.5;
// Above the pet, to its right.
constexpr Point BUBBLE{78, -38};

int petOf(const RacingParticipant* member)
{
    if (!member)
        return AnimalAnimationTypes::EARTH;
    const UserData& user = *Game::getUser();
    // The player sees the pet that was chosen last, whatever the race has heard of.
    return member->getUid() == user.getUid() ? user.getSettings()->getCurrentAnimalId()
                                             : member->getAnimalId();
}

}

TournamentDragon::TournamentDragon(const RacingParticipant* member) : petId(petOf(member)) {}

void TournamentDragon::onMade()
{
    Clip::onMade();
    if (const std::string name = AnimalAnimationTypes::getAnimByPetId(petId); !name.empty())
        figure = addChild($animNoCache(name, SCALE, "idle"));
    bubble = addChild($clip("racing_bubble_1"));
    bubble->moveTo(BUBBLE);
    updateCount(0);
}

void TournamentDragon::play(const char* label)
{
    if (figure)
        figure->gotoAndPlay(label);
}

void TournamentDragon::walk()
{
    play("walk");
}

void TournamentDragon::stay()
{
    play("idle");
}

void TournamentDragon::updateCount(int stars)
{
    score = stars;
    bubble->need<ClipText>("count").setShrinkingText(std::to_string(stars));
}

}

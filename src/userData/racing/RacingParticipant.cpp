/*
 * Keeps one member's pet, player data and tasks, and works out bonus and score from them. The pet
 * must be set before tasks are made, since getTaskById hands a task its bonus when it makes it.
 */
#include "userData/racing/RacingParticipant.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/racing/AnimalsData.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

RacingParticipant::RacingParticipant(std::string uid, std::string cid)
    : uid(std::move(uid)), cid(std::move(cid))
{
}

RacingParticipant::~RacingParticipant() = default;

void RacingParticipant::setUserData(const Value& data)
{
    userData = make<Player>(data);
}

void RacingParticipant::setAnimal(int id, int level)
{
    aid = id;
    lid = level;
}

std::optional<int> RacingParticipant::getPetPercent() const
{
    // Goes from the pet to its discipline for the current race and on to its level; a gap at any
    // step gives none.
    const AnimalData* animal = Game::getStaticData()->getAnimalData()->getById(aid);
    const int typeId = Game::getUser()->getGlobalRacing()->getTypeId();
    const RacingType* discipline = animal ? animal->getPropertyById(typeId) : nullptr;
    const AnimalLevel* level = discipline ? discipline->getLevelById(lid) : nullptr;
    return level ? std::optional(level->getVal()) : std::nullopt;
}

ActiveRacingTask& RacingParticipant::getTaskById(const std::string& id)
{
    auto found = std::ranges::find(tasks, id, [](const auto& task) { return task->getId(); });
    if (found != tasks.end())
        return **found;
    // When the pet's percent can't be found, the last known bonus is used, which is 0 at first.
    bonus = getPetPercent().value_or(bonus);
    return **tasks.insert(tasks.begin(), make<ActiveRacingTask>(id, bonus));
}

ActiveRacingTask* RacingParticipant::getActiveTask() const
{
    auto found = std::ranges::find_if(
        tasks, [](const auto& task) { return task->isActive() && task->state() == RacingTask::RUNNING; });
    return found == tasks.end() ? nullptr : found->get();
}

int RacingParticipant::getScore() const
{
    int stars = 0;
    // With one task of 20 + 2 complete and one of 30 + 3 still running, the score is 22.
    for (const Ref<ActiveRacingTask>& task : tasks)
        if (task->state() == RacingTask::COMPLETE)
            stars += task->getAward() + task->getBonus();
    return stars;
}

}

#pragma once

namespace quenbrook::server {

struct Call;

// The player's pets, as clients read them: `user.ranim` has "id:<pet>" for those bought, and for each
// discipline "lvl:<pet>:<discipline>" and "tm:…", when the last training ends. The level that a pet trains
// for counts from the beginning of the training there.

bool hasPet(const Call& call, int pet);
// What it can do now.
int petLevel(const Call& call, int pet, int discipline);

void sellPet(Call& call, int pet);

// One pet trains at a time, for one level, and none that runs in a race.
void startTraining(Call& call, int pet, int discipline);
// These two leave a training alone that has ended by itself meanwhile.
//
// For gems, by the time that is left.
void endTraining(Call& call, int pet, int discipline);
// The price comes back, the time doesn't.
void breakOffTraining(Call& call, int pet, int discipline);
// At the start: after a clock that was ahead.
void bringTrainingToPresent(Call& call);

}

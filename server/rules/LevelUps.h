#pragma once

namespace quenbrook::server {

struct Call;

// Raises the player's level as far as the experience goes, with its prizes.
void applyLevelUps(Call& call);

}

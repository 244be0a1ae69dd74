#pragma once

namespace quenbrook::server {

struct Call;

// Raises the player's level as far as the experience goes, with all that new levels bring.
void applyLevelUps(Call& call);

}

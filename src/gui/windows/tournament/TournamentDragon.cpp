#include "gui/windows/tournament/TournamentDragon.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void TournamentDragon::walk()
{
    notBuiltYet("TournamentDragon.walk");
}

void TournamentDragon::stay()
{
    notBuiltYet("TournamentDragon.stay");
}

void TournamentDragon::updateCount(int)
{
    notBuiltYet("TournamentDragon.updateCount");
}

int TournamentDragon::getScore() const
{
    notBuiltYet("TournamentDragon.getScore");
    return 0;
}

}

#include "gui/windows/tournament/TournamentWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void TournamentWindow::of(bool)
{
    notBuiltYet("TournamentWindow.of");
}

int TournamentWindow::getCurrentBookmark() const
{
    notBuiltYet("TournamentWindow.getCurrentBookmark");
    return 0;
}

Clip* TournamentWindow::getAnimalCrystalClip() const
{
    notBuiltYet("TournamentWindow.getAnimalCrystalClip");
    return nullptr;
}

}

#include "gui/windows/tournament/TournamentPetsView.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Promise<int> TournamentPetsView::showChooseView()
{
    notBuiltYet("TournamentPetsView.showChooseView");
    return {};
}

Clip* TournamentPetsView::getCrystalClip() const
{
    notBuiltYet("TournamentPetsView.getCrystalClip");
    return nullptr;
}

}

#include "game/pvp/PVPAreaContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::vector<ResourceEntry> PVPAreaContainer::getResourcesToLoad()
{
    notBuiltYet("PVPAreaContainer.getResourcesToLoad");
    return {};
}

std::vector<std::string> PVPAreaContainer::getAnimNames()
{
    notBuiltYet("PVPAreaContainer.getAnimNames");
    return {};
}

void PVPAreaContainer::animate(bool, int, int)
{
    notBuiltYet("PVPAreaContainer.animate");
}

void PVPAreaContainer::unload()
{
    notBuiltYet("PVPAreaContainer.unload");
}

void PVPAreaContainer::free()
{
    notBuiltYet("PVPAreaContainer.free");
}

}

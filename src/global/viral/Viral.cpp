#include "global/viral/Viral.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void Viral::levelUp(Callback<> callback)
{
    notBuiltYet("Viral.levelUp", std::move(callback));
}

void Viral::collection(const Collection&, Callback<> callback)
{
    notBuiltYet("Viral.collection", std::move(callback));
}

void Viral::invite(Callback<> callback)
{
    notBuiltYet("Viral.invite", std::move(callback));
}

void Viral::shareAboutGame(Callback<> callback)
{
    notBuiltYet("Viral.shareAboutGame", std::move(callback));
}

void Viral::community()
{
    notBuiltYet("Viral.community");
}

void Viral::newMap(const Map&, Callback<> callback)
{
    notBuiltYet("Viral.newMap", std::move(callback));
}

void Viral::monsterOut(const Monster&)
{
    notBuiltYet("Viral.monsterOut");
}

}

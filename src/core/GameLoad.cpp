#include "core/GameLoad.h"

namespace quenbrook {

namespace {

PerRun<Ref<GameLoad>> present([] { return make<GameLoad>(); });

}

GameLoad& GameLoad::current()
{
    return **present;
}

void GameLoad::begin()
{
    (*present)->dispose();
    *present = make<GameLoad>();
}

void GameLoad::atEnd(Callback<> callback)
{
    std::erase_if(endings, [](const Callback<>& ending) { return !ending; });
    endings.push_back(std::move(callback));
}

void GameLoad::dispose()
{
    Disposable::dispose();
    while (!endings.empty()) {
        Callback<> last = std::move(endings.back());
        endings.pop_back();
        guarded([&] { last(); });
    }
}

}

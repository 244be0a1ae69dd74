#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Run.h"

#include <map>
#include <memory>
#include <vector>

namespace quenbrook {

// One load of the game, from the moment in which the one before is given up. What belongs to the player or to
// the loaded data ends with it, since the next load may bring others: objects that were given to `own`,
// class-wide state declared as `PerLoad<T>`, and what was to run later as `inThisLoad(...)`.
class GameLoad : public Disposable {
public:
    static GameLoad& current();
    // The next one, once all is over that belonged to the last one.
    static void begin();

    // At the end, the latest first.
    void atEnd(Callback<> callback);
    // Disposes of it at the end.
    template <typename T>
    void own(const Ref<T>& object)
    {
        atEnd(Callback(object.get(), [object = object.get()] { object->dispose(); }));
    }

    void dispose() override;

private:
    template <typename T>
    friend class PerLoad;

    std::vector<Callback<>> endings;
    std::map<const void*, std::shared_ptr<void>> states;
};

// A callback that nothing smaller owns, such as one that waits until all windows are closed.
template <typename Function>
auto inThisLoad(Function function)
{
    return Callback(&GameLoad::current(), std::move(function));
}

// Class-wide state that is made on first use in a load and ends with it.
template <typename T>
class PerLoad {
public:
    PerLoad() : PerLoad([] { return T(); }) {}
    explicit PerLoad(T (*initial)()) : initial(initial) {}
    PerLoad(const PerLoad&) = delete;
    PerLoad& operator=(const PerLoad&) = delete;

    T& get() const
    {
        std::shared_ptr<void>& state = GameLoad::current().states[this];
        if (!state)
            state = std::make_shared<T>(initial());
        return *static_cast<T*>(state.get());
    }
    T& operator*() const { return get(); }
    T* operator->() const { return &get(); }

private:
    T (*initial)();
};

}

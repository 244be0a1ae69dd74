#pragma once

#include "platform/base/PromiseState.h"

namespace quenbrook {

// Something that will be there later. Those who wait run on a later turn of the loop, one step of a chain a
// turn, never inside `resolve`, `reject` or `then`. A step whose owner is gone is dropped, and the chain
// behind it never settles, which is legal. A function that holds something comes as a `Callback`.
//
//     loadFile(path).then(Callback(this, &News::show)).otherwise([] { log("no news"); });
template <typename T = void>
class Promise {
public:
    // Never settles.
    Promise() : state(make<promises::State<T>>()) {}

    static Promise resolved(promises::Held<T> value = {});
    static Promise rejected(Reason reason = {});

    // What the function returns is the argument of the next step. A returned promise is waited for.
    template <typename Function>
    auto then(Function function) const;

    // Runs when a step before it failed. Nothing heals a chain: no `then` behind the failing step runs. What
    // the function returns is the new reason, also a promise; returning nothing keeps the old one.
    template <typename Function>
    Promise otherwise(Function function) const;

    // Runs either way and passes the outcome on.
    template <typename Function>
    Promise always(Function function) const;

private:
    template <typename U>
    friend class Promise;
    template <typename U>
    friend class Deferred;
    template <typename U>
    friend auto all(const std::vector<Promise<U>>& promises);

    explicit Promise(Ref<promises::State<T>> state) : state(std::move(state)) {}

    Ref<promises::State<T>> state;
};

// The side that settles. Only the first settling counts.
template <typename T = void>
class Deferred {
public:
    void resolve(promises::Held<T> value = {}) const { made.state->resolve(std::move(value)); }
    void reject(Reason reason = {}) const { made.state->reject(std::move(reason)); }
    Promise<T> promise() const { return made; }

private:
    Promise<T> made;
};

// Resolves with all values in the order of the list, or fails with the first that fails.
template <typename T>
auto all(const std::vector<Promise<T>>& promises);

template <typename T>
Promise<T> Promise<T>::resolved(promises::Held<T> value)
{
    Promise made;
    made.state->resolve(std::move(value));
    return made;
}

template <typename T>
Promise<T> Promise<T>::rejected(Reason reason)
{
    Promise made;
    made.state->reject(std::move(reason));
    return made;
}

template <typename T>
template <typename Function>
auto Promise<T>::then(Function given) const
{
    auto step = promises::stepOf(std::move(given));
    using Result = std::decay_t<decltype(promises::call(step.function, *state->value))>;
    using Next = typename promises::Outcome<Result>::Type;

    Promise<Next> next;
    state->follow(promises::follower<T>(step.owner, [function = std::move(step.function),
                                                     next = next.state](promises::State<T>& settled) mutable {
        if (settled.reason)
            return next->reject(*settled.reason);
        if constexpr (std::is_void_v<Result>) {
            promises::call(function, *settled.value);
            next->resolve({});
        } else if constexpr (std::is_same_v<Result, Next>) {
            next->resolve(promises::call(function, *settled.value));
        } else {
            Result waitedFor = promises::call(function, *settled.value);
            waitedFor.state->followAtOnce(Callback([next](promises::State<Next>& inner) {
                if (inner.reason)
                    next->reject(*inner.reason);
                else
                    next->resolve(*inner.value);
            }));
        }
    }));
    return next;
}

template <typename T>
template <typename Function>
Promise<T> Promise<T>::otherwise(Function given) const
{
    auto step = promises::stepOf(std::move(given));
    using Result = std::decay_t<decltype(promises::call(step.function, *state->reason))>;

    Promise next;
    state->follow(promises::follower<T>(step.owner, [function = std::move(step.function),
                                                     next = next.state](promises::State<T>& settled) mutable {
        if (settled.value)
            return next->resolve(*settled.value);
        if constexpr (std::is_void_v<Result>) {
            promises::call(function, *settled.reason);
            next->reject(*settled.reason);
        } else {
            next->reject(promises::call(function, *settled.reason));
        }
    }));
    return next;
}

template <typename T>
template <typename Function>
Promise<T> Promise<T>::always(Function given) const
{
    auto step = promises::stepOf(std::move(given));

    Promise next;
    state->follow(promises::follower<T>(step.owner, [function = std::move(step.function),
                                                     next = next.state](promises::State<T>& settled) mutable {
        function();
        if (settled.reason)
            next->reject(*settled.reason);
        else
            next->resolve(*settled.value);
    }));
    return next;
}

template <typename T>
auto all(const std::vector<Promise<T>>& promises)
{
    using Values = std::conditional_t<std::is_void_v<T>, void, std::vector<promises::Held<T>>>;
    struct Gathering : Counted {
        std::vector<promises::Held<T>> values;
        size_t missing;
    };

    Deferred<Values> gathered;
    Ref<Gathering> gathering = make<Gathering>();
    gathering->values.resize(promises.size());
    gathering->missing = promises.size();
    auto finish = [gathering, gathered] {
        if constexpr (std::is_void_v<T>)
            gathered.resolve();
        else
            gathered.resolve(std::move(gathering->values));
    };
    if (promises.empty())
        finish();
    for (size_t i = 0; i < promises.size(); ++i) {
        promises[i].state->followAtOnce(
            Callback([i, gathering, gathered, finish](quenbrook::promises::State<T>& settled) {
                if (settled.reason)
                    return gathered.reject(*settled.reason);
                gathering->values[i] = *settled.value;
                if (--gathering->missing == 0)
                    finish();
            }));
    }
    return gathered.promise();
}

}

/*
 * Holds the shared core of a promise chain: a state that settles once, with a value or a reason,
 * and the means to attach functions to it. A step goes through `stepOf`, which splits it from its
 * owner, then `follower`, which wraps the body for that owner; when it runs, `call` fits the value
 * or reason to its parameters. Followers wait in two lists: the `linked` ones run during the
 * settling, the others are queued for a later turn.
 */
#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Turns.h"

#include <any>
#include <optional>
#include <type_traits>
#include <vector>

namespace quenbrook {

// Why a promise was rejected: any value or none.
class Reason {
public:
    Reason() = default;
    template <typename T>
    requires(!std::same_as<std::decay_t<T>, Reason>) Reason(T&& given)
    {
        // `as` finds only the exact stored type, so text is kept as `std::string` whether it came
        // as a literal or a view. A stored int 3 asked for as double gives 0.
        if constexpr (std::convertible_to<T, std::string_view>)
            value = std::string(std::string_view(given));
        else
            value = std::forward<T>(given);
    }

    bool isPresent() const { return value.has_value(); }
    // The reason as its own type, or that type's empty value.
    template <typename T>
    T as() const
    {
        const T* held = std::any_cast<T>(&value);
        return held ? *held : T();
    }

private:
    std::any value;
};

template <typename T>
class Promise;

namespace promises {

// Takes the place of void, which `std::optional` can't hold.
struct Nothing {};
template <typename T>
using Held = std::conditional_t<std::is_void_v<T>, Nothing, T>;

// What a deferred and its promises share.
template <typename T>
class State : public Counted {
public:
    using Follower = Callback<State&>;

    void resolve(Held<T> given)
    {
        if (isSettled())
            return;
        value = std::move(given);
        settle();
    }
    void reject(Reason given)
    {
        if (isSettled())
            return;
        reason = std::move(given);
        settle();
    }

    // On a later turn, also when it is settled already.
    void follow(Follower follower)
    {
        if (isSettled())
            call(std::move(follower));
        else
            followers.push_back(std::move(follower));
    }
    // Inside the settling: only for what runs no code of the game.
    void followAtOnce(Follower follower)
    {
        if (isSettled())
            follower(*this);
        else
            linked.push_back(std::move(follower));
    }

    bool isSettled() const { return value || reason; }

    // `resolve` and `reject` fill at most one of these two, and the filled one also marks the
    // state as settled.
    std::optional<Held<T>> value;
    std::optional<Reason> reason;

private:
    void settle()
    {
        // A follower may drop the last outside reference to this state. Each list is emptied
        // before its loop, and since the state counts as settled by now, a follower added
        // meanwhile takes the settled path instead of joining a list.
        Ref<State> keep(this);
        for (Follower& follower : std::exchange(linked, {}))
            follower(*this);
        for (Follower& follower : std::exchange(followers, {}))
            call(std::move(follower));
    }
    void call(Follower follower)
    {
        // The reference keeps the state, and with it the value or reason, until that turn.
        Turns::later([state = Ref<State>(this), follower = std::move(follower)] { follower(*state); });
    }

    std::vector<Follower> followers;
    std::vector<Follower> linked;
};

// A function on its way into a chain, with the owner that it came with.
template <typename Function>
struct Step {
    Function function;
    Disposable* owner;
};

// The method's own parameter types stay in the lambda's signature, from which `call` decides what
// to pass.
template <typename Owner, typename Result, typename Class, typename... P>
auto bound(Owner* owner, Result (Class::*method)(P...))
{
    return [owner, method](P... given) -> Result { return (owner->*method)(std::forward<P>(given)...); };
}
template <typename Owner, typename Result, typename Class, typename... P>
auto bound(Owner* owner, Result (Class::*method)(P...) const)
{
    return [owner, method](P... given) -> Result { return (owner->*method)(std::forward<P>(given)...); };
}

template <typename Function>
Step<Function> stepOf(Function function)
{
    // Lets through captureless lambdas and plain function pointers, which carry no state that
    // could end before the step runs.
    static_assert(std::is_empty_v<Function> || std::is_pointer_v<Function>,
                  "what holds something takes an owner: then(Callback(this, [this] { … }))");
    return {std::move(function), nullptr};
}
template <typename Function>
Step<Function> stepOf(Callback<callbacks::Free<Function>> made)
{
    return {std::move(made.callable.function), nullptr};
}
template <typename Owner, typename Function>
auto stepOf(Callback<callbacks::Owned<Owner, Function>> made)
{
    if constexpr (std::is_member_function_pointer_v<Function>) {
        auto function = bound(made.callable.owner, made.callable.function);
        return Step<decltype(function)>{std::move(function), made.callable.owner};
    } else {
        return Step<Function>{std::move(made.callable.function), made.callable.owner};
    }
}

template <typename T, typename Body>
typename State<T>::Follower follower(Disposable* owner, Body body)
{
    if (owner)
        return Callback(owner, std::move(body));
    return Callback(std::move(body));
}

template <typename Parameter>
std::decay_t<Parameter> valueFor(callbacks::List<Parameter>, Nothing)
{
    return {};
}
template <typename Parameter>
std::decay_t<Parameter> valueFor(callbacks::List<Parameter>, const Reason& reason)
{
    return reason.as<std::decay_t<Parameter>>();
}

// A function may leave its argument out. Behind a step that gave nothing it gets the empty value, and a
// reason comes as the type that it names.
template <typename Function, typename Given>
decltype(auto) call(Function& function, const Given& given)
{
    // A step that takes an `int` behind a `Promise<void>` fails the first two tests and gets 0;
    // one that takes a `const Reason&` passes the first and gets the reason whole.
    if constexpr (std::is_invocable_v<Function&, const Given&>)
        return function(given);
    else if constexpr (std::is_invocable_v<Function&>)
        return function();
    else
        return function(valueFor(typename callbacks::Parameters<Function>::Types(), given));
}

template <typename Result>
struct Outcome {
    using Type = Result;
};
// A returned `Promise<int>` makes the next promise carry `int`; only one layer comes off.
template <typename T>
struct Outcome<Promise<T>> {
    using Type = T;
};

}

}

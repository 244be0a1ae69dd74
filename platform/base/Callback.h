#pragma once

#include "platform/base/Disposable.h"

#include <cstring>
#include <tuple>
#include <type_traits>
#include <utility>

namespace quenbrook {

namespace callbacks {

// A callable on its way into a `Callback` of some signature: `Callback(this, &Window::onClose)`.
template <typename Owner, typename Function>
struct Owned {
    Owner* owner;
    Function function;
};
template <typename Function>
struct Free {
    Function function;
};

template <typename... Types>
struct List {
};

// The parameters that a callable declares.
template <typename Function>
struct Parameters : Parameters<decltype(&Function::operator())> {
};
template <typename Result, typename... P>
struct Parameters<Result (*)(P...)> {
    using Types = List<P...>;
};
template <typename Result, typename Class, typename... P>
struct Parameters<Result (Class::*)(P...)> {
    using Types = List<P...>;
};
template <typename Result, typename Class, typename... P>
struct Parameters<Result (Class::*)(P...) const> {
    using Types = List<P...>;
};
template <typename Result, typename... P>
struct Parameters<Result (*)(P...) noexcept> {
    using Types = List<P...>;
};
template <typename Result, typename Class, typename... P>
struct Parameters<Result (Class::*)(P...) noexcept> {
    using Types = List<P...>;
};
template <typename Result, typename Class, typename... P>
struct Parameters<Result (Class::*)(P...) const noexcept> {
    using Types = List<P...>;
};

template <typename Wanted, typename Given>
concept Narrower = (std::is_reference_v<Wanted> && std::is_reference_v<Given> &&
                    std::derived_from<std::remove_cvref_t<Wanted>, std::remove_cvref_t<Given>>) ||
                   (std::is_pointer_v<Wanted> && std::is_pointer_v<Given> &&
                    std::derived_from<std::remove_cv_t<std::remove_pointer_t<Wanted>>,
                                      std::remove_cv_t<std::remove_pointer_t<Given>>>);

// Hands an argument over as the callable wants it: a listener may name the subclass that it knows to
// come, such as `TouchEvent&` for `Event&`.
template <typename Wanted, typename Given>
decltype(auto) passed(std::remove_reference_t<Given>& given)
{
    if constexpr (std::is_convertible_v<Given, Wanted>)
        return static_cast<Wanted>(static_cast<Given&&>(given));
    else {
        static_assert(Narrower<Wanted, Given>, "this callback can't take what its caller gives");
        return static_cast<Wanted>(given);
    }
}

template <typename Invoke, typename Arguments, typename... Wanted, size_t... I>
void invokeFirst(Invoke&& invoke, Arguments& arguments, List<Wanted...>, std::index_sequence<I...>)
{
    static_assert(sizeof...(Wanted) <= std::tuple_size_v<Arguments>,
                  "this callback wants more than its caller gives");
    invoke(passed<Wanted, std::tuple_element_t<I, Arguments>>(std::get<I>(arguments))...);
}

template <typename Function, typename Invoke, typename... Arguments>
void invoke(Invoke&& call, std::tuple<Arguments...> arguments)
{
    using Wanted = typename Parameters<std::decay_t<Function>>::Types;
    auto count = []<typename... W>(List<W...>) { return std::make_index_sequence<sizeof...(W)>(); };
    invokeFirst(call, arguments, Wanted(), decltype(count(Wanted()))());
}

// What copies of one callback share. It ends with its owner and drops the closure at once, or, when
// the closure is running, as soon as it has returned.
template <typename... Arguments>
class Body : public Counted, public OwnerLink {
public:
    virtual void call(Arguments... arguments) = 0;
    virtual bool sameAs(const Body& other) const { return this == &other; }
    bool isOver() const { return over; }

protected:
    virtual void dropClosure() = 0;

    void onOwnerEnded() override
    {
        over = true;
        if (running == 0)
            dropClosure();
    }

    struct Running {
        explicit Running(Body& body) : body(&body) { ++body.running; }
        ~Running()
        {
            if (--body->running == 0 && body->over)
                body->dropClosure();
        }
        Ref<Body> body;
    };

    int running = 0;
    bool over = false;
};

template <typename Function, typename... Arguments>
class ClosureBody final : public Body<Arguments...> {
public:
    explicit ClosureBody(Function&& function, Disposable* owner = nullptr)
        : function(new Function(std::move(function))), owner(owner)
    {
    }
    ~ClosureBody() override { delete function; }

    void call(Arguments... arguments) override
    {
        if (this->over)
            return;
        typename Body<Arguments...>::Running guard(*this);
        Ref<Disposable> keep(owner);
        invoke<Function>(*function, std::tuple<Arguments...>(std::forward<Arguments>(arguments)...));
    }

private:
    void dropClosure() override { delete std::exchange(function, nullptr); }

    Function* function;
    Disposable* owner;
};

template <typename Owner, typename Method, typename... Arguments>
class MemberBody final : public Body<Arguments...> {
public:
    MemberBody(Owner& owner, Method method) : owner(&owner), method(method) {}

    void call(Arguments... arguments) override
    {
        if (this->over)
            return;
        typename Body<Arguments...>::Running guard(*this);
        Ref<Owner> keep(owner);
        auto member = [this](auto&&... given) { (owner->*method)(std::forward<decltype(given)>(given)...); };
        invoke<Method>(member, std::tuple<Arguments...>(std::forward<Arguments>(arguments)...));
    }
    bool sameAs(const Body<Arguments...>& other) const override
    {
        auto* same = dynamic_cast<const MemberBody*>(&other);
        return same && same->owner == owner && same->method == method && same->over == this->over;
    }

private:
    void dropClosure() override {}

    Owner* owner;
    Method method;
};

}

// Whatever runs later or elsewhere: clicks, listeners, tweens, delayed calls, replies. It takes any
// callable that accepts the first 0, 1, … of `Arguments` and is made with its owner:
// `Callback(this, &Window::onClose)` or `Callback(this, [this] { … })`. When the owner is disposed or
// gone it does nothing, and its closure is released. Without an owner, `Callback([…] { … })`, it
// always runs.
template <typename... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <typename Owner, typename Function>
    Callback(Callback<callbacks::Owned<Owner, Function>> made)
    {
        Owner& owner = *made.callable.owner;
        if constexpr (std::is_member_function_pointer_v<Function>)
            body =
                newBody<callbacks::MemberBody<Owner, Function, Arguments...>>(owner, made.callable.function);
        else
            body = newBody<callbacks::ClosureBody<Function, Arguments...>>(std::move(made.callable.function),
                                                                           &owner);
        if (!body->linkTo(owner))
            body = nullptr;
    }

    template <typename Function>
    Callback(Callback<callbacks::Free<Function>> made)
        : body(newBody<callbacks::ClosureBody<Function, Arguments...>>(std::move(made.callable.function)))
    {
    }

    void operator()(Arguments... arguments) const
    {
        if (body)
            body->call(std::forward<Arguments>(arguments)...);
    }

    // Whether calling it does anything: it was set, and its owner lives.
    explicit operator bool() const { return body && !body->isOver(); }

    // Copies are equal, and so is the same object's same member function however often it is written.
    // Two evaluations of one lambda differ.
    bool operator==(const Callback& other) const
    {
        if (!body || !other.body)
            return !body && !other.body;
        return body->sameAs(*other.body);
    }

private:
    template <typename Made, typename... Given>
    static Ref<callbacks::Body<Arguments...>> newBody(Given&&... given)
    {
        return Ref<callbacks::Body<Arguments...>>::adopt(new Made(std::forward<Given>(given)...));
    }

    Ref<callbacks::Body<Arguments...>> body;
};

template <typename Owner, typename Function>
class Callback<callbacks::Owned<Owner, Function>> {
public:
    Callback(Owner* owner, Function function) : callable{owner, std::move(function)} {}
    callbacks::Owned<Owner, Function> callable;
};

template <typename Function>
class Callback<callbacks::Free<Function>> {
public:
    explicit Callback(Function function) : callable{std::move(function)} {}
    callbacks::Free<Function> callable;
};

template <typename Owner, typename Function>
Callback(Owner*, Function) -> Callback<callbacks::Owned<Owner, Function>>;
template <typename Function>
Callback(Function) -> Callback<callbacks::Free<Function>>;

// Empties the slot, then calls, so that the callback can arm the slot again from inside.
template <typename... Arguments, typename... Given>
void fireOnce(Callback<Arguments...>& slot, Given&&... arguments)
{
    Callback<Arguments...> callback = std::exchange(slot, {});
    callback(std::forward<Given>(arguments)...);
}

}

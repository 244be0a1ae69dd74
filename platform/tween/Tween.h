#pragma once

#include "platform/tween/TweenEntry.h"
#include "platform/tween/TweenHandle.h"

#include <concepts>

namespace quenbrook {

// What all tweens have. Nothing runs before `start`:
//
//     tween(piece, 0.12).x(128).y(384).ease(linear).onComplete(Callback(this, &Board::onFallen)).start();
//     startIn(slide, tween(0.3).from(slideValue).to(1).onUpdate(Callback(this, &Panel::layout)));
template <typename Self>
class TweenSettings : public TweenStep {
public:
    // quadOut without it.
    Self ease(Ease curve) const
    {
        return with([&] { tween().ease = curve; });
    }
    Self delay(double seconds) const
    {
        return with([&] { tween().setDelay(seconds); });
    }
    // So many times in all, each from the start values; the delay comes once.
    Self repeat(int times) const
    {
        return with([&] { tween().passes = times < 1 ? 1 : times; });
    }
    Self endless() const
    {
        return with([&] { tween().passes = 0; });
    }
    // Every second pass goes back.
    Self backAndForth() const
    {
        return with([&] { tween().isBackAndForth = true; });
    }

    // After the delay, before the first update.
    Self onStart(Callback<> callback) const { return set(tween().onStart, std::move(callback)); }
    // Gets the eased value, which some easings lead beyond its ends. The last one is exact.
    Self onUpdate(Callback<double> callback) const { return set(tween().onUpdate, std::move(callback)); }
    Self onComplete(Callback<> callback) const { return set(tween().onComplete, std::move(callback)); }
    // For a tween without callbacks, or with ones that have no owner.
    Self owner(Disposable* owner) const
    {
        return with([&] { tween().setOwner(*owner); });
    }

    // A plain number that outlives the tween. One value is where to, two are from and to.
    template <std::convertible_to<double>... Values>
    Self field(double& number, Values... way) const
    {
        return move(
            &number, "field", [](void* object) { return *static_cast<double*>(object); },
            [](void* object, double value) { *static_cast<double*>(object) = value; }, way...);
    }

protected:
    explicit TweenSettings(double seconds)
        : TweenStep(Ref<tweens::Entry>::adopt(new tweens::TweenEntry(seconds)))
    {
    }

    tweens::TweenEntry& tween() const { return static_cast<tweens::TweenEntry&>(*entry); }

    template <typename Change>
    Self with(Change change) const
    {
        change();
        return static_cast<const Self&>(*this);
    }

    template <typename Slot>
    Self set(Slot& slot, Slot callback) const
    {
        tween().hasCallbacks |= bool(callback);
        slot = std::move(callback);
        return static_cast<const Self&>(*this);
    }

    template <typename... Values>
    Self move(void* object, std::string_view name, double (*get)(void*), void (*set)(void*, double),
              Values... way) const
    {
        static_assert(sizeof...(way) == 1 || sizeof...(way) == 2, "where to, or from and to");
        const double values[] = {static_cast<double>(way)...};
        const bool isStartGiven = sizeof...(way) == 2;
        tween().properties.push_back(
            {object, name, get, set, values[0], values[sizeof...(way) - 1], isStartGiven});
        return static_cast<const Self&>(*this);
    }
};

// Moves no object: it gives `onUpdate` a number on its way, from 0 to 1 unless told otherwise.
class [[nodiscard]] NumberTween : public TweenSettings<NumberTween> {
public:
    explicit NumberTween(double seconds) : TweenSettings(seconds) {}

    NumberTween from(double value) const
    {
        return with([&] { tween().from = value; });
    }
    NumberTween to(double value) const
    {
        return with([&] { tween().to = value; });
    }
};

// Moves properties of one object, read as `target.x()` and written as `target.setX(5)`. It watches the target
// and does not keep it: when that ends, nothing is written any more, but time goes on and the callbacks come.
//
// Each property takes where to, `x(128)`, or from and to, `scale(0, 1)`. Given start values show at once.
template <typename T>
class [[nodiscard]] ObjectTween : public TweenSettings<ObjectTween<T>> {
public:
    ObjectTween(T* target, double seconds) : TweenSettings<ObjectTween>(seconds), target(target)
    {
        const Disposable* disposable = nullptr;
        if constexpr (std::derived_from<T, Disposable>)
            disposable = target;
        if constexpr (std::derived_from<T, Counted>)
            this->tween().watch(target, disposable);
    }

    ObjectTween x(auto... way) const
    {
        return property(
            "x", [](T& t) -> double { return t.x(); }, [](T& t, double v) { t.setX(v); }, way...);
    }
    ObjectTween y(auto... way) const
    {
        return property(
            "y", [](T& t) -> double { return t.y(); }, [](T& t, double v) { t.setY(v); }, way...);
    }
    ObjectTween width(auto... way) const
    {
        return property(
            "width", [](T& t) -> double { return t.width(); }, [](T& t, double v) { t.setWidth(v); }, way...);
    }
    ObjectTween height(auto... way) const
    {
        return property(
            "height", [](T& t) -> double { return t.height(); }, [](T& t, double v) { t.setHeight(v); },
            way...);
    }
    ObjectTween scale(auto... way) const
    {
        return property(
            "scale", [](T& t) -> double { return t.scale(); }, [](T& t, double v) { t.setScale(v); }, way...);
    }
    ObjectTween scaleX(auto... way) const
    {
        return property(
            "scaleX", [](T& t) -> double { return t.scaleX(); }, [](T& t, double v) { t.setScaleX(v); },
            way...);
    }
    ObjectTween scaleY(auto... way) const
    {
        return property(
            "scaleY", [](T& t) -> double { return t.scaleY(); }, [](T& t, double v) { t.setScaleY(v); },
            way...);
    }
    ObjectTween tweenScale(auto... way) const
    {
        return property(
            "tweenScale", [](T& t) -> double { return t.tweenScale(); },
            [](T& t, double v) { t.setTweenScale(v); }, way...);
    }
    // Straight from value to value, no shortest way.
    ObjectTween rotation(auto... way) const
    {
        return property(
            "rotation", [](T& t) -> double { return t.rotation(); }, [](T& t, double v) { t.setRotation(v); },
            way...);
    }
    ObjectTween alpha(auto... way) const
    {
        return property(
            "alpha", [](T& t) -> double { return t.alpha(); }, [](T& t, double v) { t.setAlpha(v); }, way...);
    }

    // Any other property, by a getter and a setter that capture nothing.
    template <typename Get, typename Set, std::convertible_to<double>... Values>
    ObjectTween property(std::string_view name, Get, Set, Values... way) const
    {
        return this->move(
            target, name, [](void* object) -> double { return Get()(*static_cast<T*>(object)); },
            [](void* object, double value) { Set()(*static_cast<T*>(object), value); }, way...);
    }

private:
    T* target;
};

template <typename T>
concept TweenTarget = std::is_class_v<T> && !requires(T & holder)
{
    holder.operator->();
};

inline NumberTween tween(double seconds)
{
    return NumberTween(seconds);
}
template <TweenTarget T>
ObjectTween<T> tween(T& target, double seconds)
{
    return ObjectTween<T>(&target, seconds);
}
template <TweenTarget T>
ObjectTween<T> tween(T* target, double seconds)
{
    return ObjectTween<T>(target, seconds);
}
template <typename T>
ObjectTween<T> tween(const Ref<T>& target, double seconds)
{
    return ObjectTween<T>(target.get(), seconds);
}
template <typename T>
ObjectTween<T> tween(const Weak<T>& target, double seconds)
{
    return ObjectTween<T>(target.get(), seconds);
}

}

/*
 * Shares ownership of objects that carry their own count. A Ref raises the count with retain and
 * drops it with release, while a Weak holds a separate WeakBlock, through which it can tell
 * whether the object is still there. Objects start in make, which puts a new one into a Ref before
 * Making::finish counts it among the living and calls onMade. Copying a Ref changes the count,
 * moving one just hands the pointer on.
 */
#pragma once

#include "platform/base/Counted.h"

#include <concepts>
#include <functional>
#include <type_traits>
#include <utility>

namespace quenbrook {

// Owns a counted object. A plain pointer or reference only borrows for the length of a call.
template <typename T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    explicit Ref(T* object) : object(object) { retain(); }
    Ref(const Ref& other) : object(other.object) { retain(); }
    Ref(Ref&& other) noexcept : object(std::exchange(other.object, nullptr)) {}
    template <typename U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : object(other.get()) { retain(); }
    template <typename U>
    requires std::convertible_to<U*, T*> Ref(Ref<U>&& other)
    noexcept : object(other.detach()) {}
    ~Ref() { clear(); }

    // The parameter is already a copy or a moved-in Ref, so one operator serves both. The old
    // object leaves with `other` at the end, after the new one is held, so assigning a Ref to
    // itself works too.
    Ref& operator=(Ref other) noexcept
    {
        std::swap(object, other.object);
        return *this;
    }

    // Takes over the reference that `new` began with.
    static Ref adopt(T* object)
    {
        // The constructor from a pointer would raise the count once more, and the object would
        // outlive its last Ref.
        Ref result;
        result.object = object;
        return result;
    }
    // The caller now owes the release, or gives the pointer to adopt.
    T* detach() { return std::exchange(object, nullptr); }

    T* get() const { return object; }
    T& operator*() const { return *object; }
    T* operator->() const { return object; }
    explicit operator bool() const { return object != nullptr; }

    template <typename U>
    bool operator==(const Ref<U>& other) const
    {
        return object == other.get();
    }
    bool operator==(const void* other) const { return object == other; }
    bool operator==(std::nullptr_t) const { return object == nullptr; }

private:
    void retain()
    {
        if (object)
            object->retain();
    }
    void clear()
    {
        // Emptied before the release, since the object's destructor may lead back to this Ref,
        // which then finds nothing left to release.
        if (T* old = std::exchange(object, nullptr))
            old->release();
    }

    T* object = nullptr;
};

// Watches a counted object without keeping it.
template <typename T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) { watch(object); }
    template <typename U>
    requires std::convertible_to<U*, T*> Weak(const Ref<U>& object) { watch(object.get()); }
    Weak(const Weak& other) : object(other.object), block(other.block)
    {
        if (block)
            ++block->holders;
    }
    Weak(Weak&& other) noexcept
        : object(std::exchange(other.object, nullptr)), block(std::exchange(other.block, nullptr))
    {
    }
    ~Weak()
    {
        // The block can outlive the object, so its own count of holders decides when it goes.
        if (block && --block->holders == 0)
            delete block;
    }
    Weak& operator=(Weak other) noexcept
    {
        std::swap(object, other.object);
        std::swap(block, other.block);
        return *this;
    }

    // The object while it exists, disposed or not.
    T* get() const { return block && block->object ? object : nullptr; }
    // Whether it exists and has not been disposed.
    bool alive() const
    {
        T* present = get();
        if (!present)
            return false;
        // A type without isDisposed counts as alive for as long as it exists.
        if constexpr (requires { present->isDisposed(); })
            return !present->isDisposed();
        return true;
    }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const Weak& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }

private:
    void watch(T* watched)
    {
        if (!watched)
            return;
        object = watched;
        block = watched->weakBlock();
        ++block->holders;
    }

    T* object = nullptr;
    WeakBlock* block = nullptr;
};

struct Making {
    static size_t* livingCounter(const char* className);

    template <typename T>
    static void finish(T& object)
    {
        static size_t* const counter = livingCounter(typeid(T).name());
        Counted& base = object;
        base.living = counter;
        ++*counter;
        try {
            base.onMade();
        } catch (...) {
            // The exception still reaches make, whose Ref then releases the object.
            base.onMakingFailed();
            throw;
        }
    }
};

// The one way to make a counted object: constructs it, then calls its `onMade`.
template <typename T, typename... Arguments>
Ref<T> make(Arguments&&... arguments)
{
    Ref<T> object = Ref<T>::adopt(new T(std::forward<Arguments>(arguments)...));
    Making::finish(*object);
    return object;
}

}

// Hashes the address, in line with ==, which compares pointers and not contents.
template <typename T>
struct std::hash<quenbrook::Ref<T>> {
    size_t operator()(const quenbrook::Ref<T>& ref) const { return std::hash<T*>()(ref.get()); }
};

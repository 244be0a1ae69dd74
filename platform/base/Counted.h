#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <string>
#include <typeinfo>

namespace quenbrook {

class Counted;

// What weak references hold: it outlives the object and tells whether that still exists.
struct WeakBlock {
    Counted* object;
    uint32_t holders;
};

// How many objects of each class exist, for leak tests.
class LivingObjects {
public:
    static size_t count();
    static std::map<std::string, size_t> byClass();
};

// Base of everything that others may still hold when its owner lets go. Objects are made by `make`,
// which holds the first reference, so that an object may hand out `Ref(this)` while it is being made.
class Counted {
public:
    Counted(const Counted&) = delete;
    Counted& operator=(const Counted&) = delete;

    void retain() const { ++references; }
    void release() const;
    uint32_t referenceCount() const { return references; }
    WeakBlock* weakBlock() const;

protected:
    Counted() = default;
    virtual ~Counted();

    // Called by `make` once the object is complete: children, listeners and loads begin here.
    // Each class calls its base first.
    virtual void onMade() {}

    // Called when making failed half-way.
    virtual void onMakingFailed() {}

private:
    friend struct Making;

    mutable uint32_t references = 1;
    mutable WeakBlock* weak = nullptr;
    size_t* living = nullptr;
};

}

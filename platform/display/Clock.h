#pragma once

#include "platform/base/Disposable.h"

#include <vector>

namespace quenbrook {

// What a frame clock advances.
class Animatable {
public:
    virtual void advanceTime(double seconds) = 0;

protected:
    virtual ~Animatable() = default;
};

// Advances its members once a frame. It holds each member once; members may join, leave and end while
// it runs: who leaves gets no more time in this pass, who joins starts with the next.
class FrameClock {
public:
    // The object behind the member is kept while it is on the clock, and leaves it when it is disposed.
    void add(Animatable& member, Disposable& object);
    void remove(const Animatable& member);
    bool contains(const Animatable& member) const;
    size_t size() const;

    double timeScale() const { return factor; }
    void setTimeScale(double value) { factor = value; }
    void advanceTime(double seconds);

private:
    struct Entry {
        // None once it has left.
        Animatable* member;
        Ref<Disposable> object;
    };

    void dropLeavers();

    std::vector<Entry> entries;
    double factor = 1;
    int passes = 0;
};

}

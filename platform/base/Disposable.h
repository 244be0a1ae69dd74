#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Disposable;

// Something that ends with an object: a callback's closure, a running tween, an entry beside it.
// When the object is disposed or gone, `onOwnerEnded` is called once, with the link already cut.
class OwnerLink {
public:
    OwnerLink() = default;
    OwnerLink(const OwnerLink&) = delete;
    OwnerLink& operator=(const OwnerLink&) = delete;
    virtual ~OwnerLink() { cut(); }

    // False when the owner is disposed already; then nothing is linked.
    bool linkTo(Disposable& owner);
    void cut();

protected:
    virtual void onOwnerEnded() = 0;

private:
    friend class Disposable;

    OwnerLink** previous = nullptr;
    OwnerLink* next = nullptr;
};

// An object whose life can end before the last reference to it goes. After `dispose` it can still be
// asked and called without harm, and nothing that belonged to it runs any more.
class Disposable : public Counted {
public:
    // May be called twice. Subclasses end their own things first or last, as their callers expect.
    virtual void dispose();
    bool isDisposed() const { return disposed; }

protected:
    Disposable() = default;
    ~Disposable() override;

    void onMakingFailed() override { dispose(); }

    // Cuts what belongs to the object without ending it: objects that go back to a pool do so.
    void endLinks();

private:
    friend class OwnerLink;

    OwnerLink* links = nullptr;
    bool disposed = false;
};

}

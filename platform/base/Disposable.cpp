/*
 * Keeps an owner's links in an intrusive list where `previous` points at the pointer that leads to
 * a link, so a link can cut itself without knowing its owner.
 */
#include "platform/base/Disposable.h"

namespace quenbrook {

bool OwnerLink::linkTo(Disposable& owner)
{
    cut();
    if (owner.disposed)
        return false;
    next = owner.links;
    if (next)
        next->previous = &next;
    previous = &owner.links;
    owner.links = this;
    return true;
}

void OwnerLink::cut()
{
    if (!previous)
        return;
    *previous = next;
    if (next)
        next->previous = previous;
    previous = nullptr;
    next = nullptr;
}

void Disposable::dispose()
{
    disposed = true;
    Ref<Disposable> keep(this);
    endLinks();
}

Disposable::~Disposable()
{
    disposed = true;
    endLinks();
}

void Disposable::endLinks()
{
    // What is linked anew while the old links end belongs to the object's next life.
    OwnerLink* ending = links;
    links = nullptr;
    // The head now hangs on the local variable, so a callback that cuts or destroys further links
    // moves `ending` on too.
    if (ending)
        ending->previous = &ending;
    while (ending) {
        OwnerLink* link = ending;
        link->cut();
        link->onOwnerEnded();
    }
}

}

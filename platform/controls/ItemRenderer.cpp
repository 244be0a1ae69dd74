#include "platform/controls/ItemRenderer.h"

#include "platform/controls/List.h"

namespace quenbrook {

void ItemRenderer::setOwner(List* value)
{
    change(list, Weak<List>(value), DATA);
}

void ItemRenderer::setSelected(bool value)
{
    if (change(selected, value, SELECTED))
        dispatchEventWith(CHANGE);
}

}

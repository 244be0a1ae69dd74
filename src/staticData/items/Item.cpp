#include "staticData/items/Item.h"

#include "platform/display/Sprite.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<DisplayObject> Item::getIcon() const
{
    notBuiltYet("Item.getIcon");
    return make<Sprite>();
}

Ref<DisplayObject> Item::loadIcon(const std::string& path, double size)
{
    notBuiltYet("Item.loadIcon");
    return make<Sprite>();
}

}

#include "gui/hud/targetsPanel/TargetItem.h"

#include "customDisplayObjects/ClipText.h"
#include "staticData/levels/ObjectCount.h"
#include "swfParser/Builders.h"

namespace quenbrook {

TargetItem::TargetItem(ObjectCount& object) : object(&object) {}

TargetItem::~TargetItem() = default;

void TargetItem::onMade()
{
    Clip::onMade();
    content = addChild($clip("targets_item_in_panel"));
    content->need<Clip>("icon").addChild(object->getIcon());
    updateCount(0);
}

void TargetItem::updateCount(int collected)
{
    const int missing = object->getCount() - collected;
    content->need<ClipText>("count").setShrinkingText(std::to_string(std::max(missing, 0)));
    content->need("count").setVisible(missing > 0);
    content->need("check").setVisible(missing <= 0);
}

Point TargetItem::getTargetPoint() const
{
    return content->need("icon").localToGlobal({});
}

}

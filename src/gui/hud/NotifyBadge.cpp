#include "gui/hud/NotifyBadge.h"

#include "customDisplayObjects/ClipAnim.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr auto LABEL = "animtion0";

}

NotifyBadge::NotifyBadge() = default;
NotifyBadge::~NotifyBadge() = default;

Ref<NotifyBadge> NotifyBadge::of(Clip& button, double scale)
{
    Ref<NotifyBadge> badge = button.addChild(make<NotifyBadge>());
    badge->setScale(scale);
    badge->moveTo({-60, -20});
    return badge;
}

void NotifyBadge::onMade()
{
    Clip::onMade();
    setTouchable(false);
    setVisible(false);
    mark = $anim("com_chat_mark", {}, LABEL, false);
    if (!mark)
        return;
    addChild(mark);
    mark->replaceSlot("mark", $clip("new_quest_icon"));
}

void NotifyBadge::setShown(bool value)
{
    if (value && !visible() && mark)
        mark->gotoAndPlay(LABEL);
    setVisible(value);
}

}

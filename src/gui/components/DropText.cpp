#include "gui/components/DropText.h"

#include "customDisplayObjects/ClipText.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

void DropText::onMade()
{
    Clip::onMade();
    setTouchable(false);
    auto& field = addChild($clip("text_for_drop"))->need<ClipText>("text");
    if (fontSize > 0)
        field.editFormat([this](TextFormat& format) { format.size = fontSize; });
    field.setAutoScale(withAutoScale);
    field.setText(text);
    if (!withAutoScale) {
        field.setAutoSize(AutoSize::Both);
        field.setX(-field.width() / 2);
    }
}

void DropText::downAndHide(double dy, double time)
{
    tween(this, time)
        .alpha(0.5)
        .y(y() + dy)
        .onComplete(Callback(this, [this] { removeFromParent(true); }))
        .start();
}

}

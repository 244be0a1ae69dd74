#include "customDisplayObjects/ClipAnimInternal.h"

#include "customDisplayObjects/ClipAnim.h"
#include "otherutils/EventController.h"
#include "platform/base/Text.h"
#include "platform/display/Display.h"
#include "platform/skeleton/Armature.h"
#include "swfParser/Builders.h"

namespace quenbrook {

ClipAnimInternal::ClipAnimInternal(Ref<Armature> host, Slot& slot, const std::string& boneName)
    : host(std::move(host)), slot(slot)
{
    std::vector<std::string> parts = split(boneName, ":");
    name = parts[0].substr(std::string_view("anim_").size());
    animName = parts.size() > 1 ? parts[1] : "";
}

void ClipAnimInternal::onMade()
{
    anim = $anim(name, {}, animName, false);
    if (!anim)
        return;
    anim->stop();
    // The art's picture is only there to say where: its middle is the nested animation's origin.
    placeholder = Ref(slot.display());
    if (!placeholder && !slot.displayList().empty())
        placeholder = slot.displayList().front().display;
    if (placeholder) {
        Rectangle size = placeholder->getBounds(placeholder.get());
        anim->setPivotX(-size.width / 2);
        anim->setPivotY(-size.height / 2);
    }
    wrapper = make<Clip>();
    wrapper->addChild(anim);
    slot.setDisplay(wrapper);
    EventController::addEventListener(&Display::current().stage(), Stage::ENTER_FRAME,
                                      Callback(this, &ClipAnimInternal::onFrame));
    onFrame();
}

void ClipAnimInternal::onFrame()
{
    if (wrapper->alpha() == 0) {
        anim->setAlpha(0);
        anim->stop();
    } else if (!anim->isPlaying()) {
        anim->setAlpha(1);
        anim->gotoAndPlay(animName);
        anim->setOnComplete(Callback(this, [this] {
            anim->stop();
            anim->setAlpha(0);
        }));
    }
}

void ClipAnimInternal::stop()
{
    if (anim)
        anim->stop();
}

void ClipAnimInternal::dispose()
{
    if (isDisposed())
        return;
    Disposable::dispose();
    if (!anim)
        return;
    if (slot.display() == wrapper.get())
        slot.setDisplay(placeholder);
    wrapper->dispose();
}

}

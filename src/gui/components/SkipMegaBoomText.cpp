#include "gui/components/SkipMegaBoomText.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double FROM_LOWER_EDGE = 100;
constexpr double BUTTON_SCALE = 0.7;
// It is gone then, whether its animation has ended or not.
constexpr double LEAVING_TIME = 1;

}

void SkipMegaBoomText::onMade()
{
    Clip::onMade();
    setButtonMode(true);
    Ref<Clip> button = $clip("btn_skip");
    button->setScale(BUTTON_SCALE);
    button->moveTo({-button->width() / 2, -button->height() / 2});
    button->setOnClickCallback(Callback(this, &SkipMegaBoomText::onButton));
    if (auto* label = button->find<TextField>("text")) {
        label->setAutoScale(true);
        label->setText($("skip"));
    }

    Ref<Sprite> holder = make<Sprite>();
    holder->addChild(button);
    anim = $anim("skip_button", {}, "in");
    if (anim) {
        anim->playSequence({"in", "idle"});
        anim->replaceSlot("pixel", holder);
        addChild(anim);
    } else
        addChild(holder);

    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &SkipMegaBoomText::place));
    place();
}

void SkipMegaBoomText::place()
{
    if (const Stage* screen = Game::getStage())
        moveTo({screen->stageWidth() / 2.0, screen->stageHeight() - FROM_LOWER_EDGE});
}

void SkipMegaBoomText::onButton()
{
    setTouchable(false);
    onClick();
}

void SkipMegaBoomText::free()
{
    setTouchable(false);
    EventController::removeEventListener(Game::getStage(), Stage::RESIZE,
                                         Callback(this, &SkipMegaBoomText::place));
    if (!anim)
        return remove();
    anim->setOnComplete(Callback(this, &SkipMegaBoomText::remove));
    anim->gotoAndPlay("out", 1);
    after(LEAVING_TIME, Callback(this, &SkipMegaBoomText::remove));
}

}

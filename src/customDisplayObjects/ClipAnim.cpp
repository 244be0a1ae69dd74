/*
 * Plays the labels of one armature and ties it to the stage and the skeletal clock. Being on the
 * clock only brings ticks; advanceTime passes them on to the armature while the clip plays, is on
 * the stage and is visible. Ends of passes arrive as events on the armature's display and lead
 * through onAnimationComplete to a single callback. playNext, playRandom and playSequence use that
 * same callback to chain labels, so a later setOnComplete breaks their chain.
 */
#include "customDisplayObjects/ClipAnim.h"

#include "customDisplayObjects/ClipAnimInternal.h"
#include "customDisplayObjects/ClipParticle.h"
#include "otherutils/EventController.h"
#include "platform/base/Random.h"
#include "platform/skeleton/Armature.h"
#include "platform/skeleton/SkeletalClock.h"

namespace quenbrook {

ClipAnim::ClipAnim(Ref<Armature> armature, OnComplete onComplete, std::string currentAnim)
    : armature(std::move(armature)), onComplete(std::move(onComplete)), curLabel(std::move(currentAnim))
{
}

ClipAnim::~ClipAnim() = default;

void ClipAnim::onMade()
{
    Clip::onMade();
    // Before anything plays: a label may end in its first moment.
    setOnComplete(onComplete);
    addChild(armature->display());
    playAnew(curLabel);
    checkParticles();
    resetBlendModes();
    checkBlendModes();
    checkColors();
    listenToStage();
}

void ClipAnim::init(const std::string& currentAnim)
{
    if (isDisposed())
        return;
    curLabel = currentAnim;
    // With a callback waiting the label plays once, so that it comes to an end; without one the
    // number is left to the animation.
    armature->animation().play(currentAnim, onComplete ? std::optional(1) : std::nullopt);
    checkParticles();
    checkBlendModes();
    listenToStage();
}

// ---- On the stage and on the clock

void ClipAnim::listenToStage()
{
    EventController::addEventListener(this, ADDED_TO_STAGE, Callback(this, &ClipAnim::joinClock));
    EventController::addEventListener(this, REMOVED_FROM_STAGE, Callback(this, &ClipAnim::leaveClock));
    // A clip that is already on the stage gets no event for it, so it joins at once.
    joinClock();
}

void ClipAnim::joinClock()
{
    // The clock would keep a clip alive that never comes onto the stage.
    if (stage())
        SkeletalClock::current().add(*this, *this);
}

void ClipAnim::leaveClock()
{
    SkeletalClock::current().remove(*this);
}

bool ClipAnim::visible() const
{
    if (!Clip::visible())
        return false;
    // The qualified call passes over overrides; otherwise each ClipAnim among the parents would
    // walk the rest of the chain again.
    for (const DisplayObject* around = parent(); around; around = around->parent())
        if (!around->DisplayObject::visible())
            return false;
    return true;
}

void ClipAnim::advanceTime(double passedTime)
{
    // stopAnimation leaves the clip on the clock; its ticks are simply dropped here while playing
    // is false.
    if (playing && !isDisposed() && stage() && visible())
        armature->advanceTime(passedTime);
}

// ---- Playing

void ClipAnim::play()
{
    if (isDisposed())
        return;
    playing = true;
    joinClock();
    armature->animation().play();
}

void ClipAnim::stop()
{
    if (isDisposed())
        return;
    playing = false;
    leaveClock();
    armature->animation().stop();
}

void ClipAnim::gotoAndPlay(const std::string& label, int times)
{
    if (isDisposed())
        return;
    curLabel = label;
    // Asks the armature, not the clip: after stopAnimation the armature still counts as playing,
    // so the clip stays halted until playAnimation.
    if (!isPlaying()) {
        joinClock();
        playing = true;
    }
    armature->animation().play(label, times);
    dispatchEventWith(EVENT_START_PLAY, label);
}

void ClipAnim::gotoAndStop(const std::string& label)
{
    if (isDisposed())
        return;
    curLabel = label;
    // Only the armature and the armatures nested in it halt. The clip stays on the clock and
    // playing is left as it was.
    armature->animation().stop(label);
    for (const Ref<ClipAnimInternal>& anim : anims)
        anim->stop();
}

void ClipAnim::playNext(const std::string& label)
{
    // Takes the place of any callback that was waiting.
    setOnComplete(Callback(this, [this, label] { gotoAndPlay(label); }));
}

void ClipAnim::playRandom(std::vector<std::string> labels)
{
    if (labels.empty())
        return;
    // The same label may come up twice running. It plays once, so that its end leads to the next
    // choice.
    gotoAndPlay(Random::general().pick(labels), 1);
    setOnComplete(Callback(this, [this, labels] { playRandom(labels); }));
}

void ClipAnim::playSequence(std::vector<std::string> labels, bool lastOneTime, bool randomFrameLast)
{
    if (labels.empty())
        return;
    std::string label = labels.front();
    // With "in" and "idle", "in" plays once and the callback comes back with "idle" alone, which
    // then plays with 0, endlessly, or once if lastOneTime is set.
    labels.erase(labels.begin());
    if (!labels.empty()) {
        gotoAndPlay(label, 1);
        return setOnComplete(Callback(this, [this, labels, lastOneTime, randomFrameLast] {
            playSequence(labels, lastOneTime, randomFrameLast);
        }));
    }
    gotoAndPlay(label, lastOneTime ? 1 : 0);
    // Only the last label starts at a random moment; those before it run from their beginning.
    if (randomFrameLast)
        gotoRandomFrame();
}

void ClipAnim::playAnew(const std::string& label)
{
    curLabel = label;
    armature->animation().reset();
    armature->animation().play(label);
}

bool ClipAnim::isPlaying() const
{
    return armature->animation().isPlaying();
}

bool ClipAnim::hasAnimation(std::string_view label) const
{
    return armature->animation().has(label);
}

void ClipAnim::setOnComplete(OnComplete callback)
{
    if (isDisposed())
        return;
    Sprite* display = &armature->display();
    Listener listener = Callback(this, &ClipAnim::onAnimationComplete);
    // Both are removed whatever needLoopListener says now, as it may have changed since they were
    // added.
    EventController::removeEventListener(display, Animation::COMPLETE, listener);
    EventController::removeEventListener(display, Animation::LOOP_COMPLETE, listener);
    onComplete = std::move(callback);
    if (!onComplete)
        return;
    EventController::addEventListener(display, Animation::COMPLETE, listener);
    if (needLoopListener)
        EventController::addEventListener(display, Animation::LOOP_COMPLETE, listener);
}

void ClipAnim::onAnimationComplete()
{
    // Emptied first, so that it can arm the next one.
    OnComplete callback = onComplete;
    // With the setting off, the same callback stays and is called again after the next pass.
    if (needRemoveCallbackOnComplete)
        setOnComplete({});
    callback(*this);
}

// ---- Time

void ClipAnim::goToTime(double time)
{
    // A fraction outside 0 to 1 is ignored. 0.5 in a label of 2 seconds goes to second 1.
    if (time >= 0 && time <= 1)
        setTime(time * getTotalTime());
}

void ClipAnim::stopOnTime(double time)
{
    // The fraction counts in "idle" where the armature has it, otherwise in the label played last.
    // getLabel keeps its old answer.
    if (hasAnimation("idle"))
        armature->animation().play("idle");
    setTime(time * getTotalTime());
    armature->animation().stop();
}

void ClipAnim::gotoRandomFrame()
{
    setTime(getTotalTime() * Random::general().next());
}

void ClipAnim::setTime(double seconds)
{
    // Before anything has played there is no state, and the call does nothing; getTime and
    // getTotalTime then give 0.
    if (AnimationState* state = armature->animation().lastState())
        state->setCurrentTime(seconds);
}

double ClipAnim::getTime() const
{
    AnimationState* state = armature->animation().lastState();
    return state ? state->currentTime() : 0;
}

double ClipAnim::getTotalTime() const
{
    AnimationState* state = armature->animation().lastState();
    return state ? state->totalTime() : 0;
}

void ClipAnim::dispose()
{
    if (isDisposed())
        return;
    leaveClock();
    // Must come before Clip::dispose, because setOnComplete returns early on a disposed clip and
    // the listeners would stay. It also needs the armature's display.
    setOnComplete({});
    // Before the armature: their particle systems live on in a pool.
    disposeParticles();
    armature->dispose();
    Clip::dispose();
}

}

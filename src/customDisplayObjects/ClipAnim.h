#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Run.h"
#include "platform/display/Clock.h"

namespace quenbrook {

class Armature;
class ClipAnimInternal;
class ClipParticle;
class Slot;
struct Bone;

// Shows one armature and plays its labels. It is on the skeletal clock while it is on the stage and plays,
// and stands still while it or anything around it is hidden; what it missed isn't made up.
//
// Names of bones say what their first slot is: "a_" adds its colours, "m_" multiplies them, "particle_"
// sends out particles, "anim_NAME:LABEL" shows another armature.
class ClipAnim : public Clip, public Animatable {
public:
    using OnComplete = Callback<ClipAnim&>;

    static constexpr auto EVENT_START_PLAY = "start_play";
    static constexpr auto DEFAULT_ANIM = "cur";

    // What new clips begin with.
    inline static const PerRun<bool> NEED_LOOP_LISTENER{[] { return true; }};
    inline static const PerRun<bool> NEED_REMOVE_CALLBACK{[] { return true; }};
    inline static const PerRun<bool> CHECK_BLEND_MODE{[] { return true; }};
    inline static const PerRun<bool> RESET_BLEND_MODE;

    explicit ClipAnim(Ref<Armature> armature, OnComplete onComplete = {},
                      std::string currentAnim = DEFAULT_ANIM);

    // Prepares the clip anew on a label.
    void init(const std::string& currentAnim = DEFAULT_ANIM);

    // Playing. A missing label plays the armature's first one.
    void play();
    void stop();
    // Endlessly without a number.
    void gotoAndPlay(const std::string& label, int times = 0);
    // Halts the label where it stands; it does not jump there.
    void gotoAndStop(const std::string& label);
    void playNext(const std::string& label);
    // One label after the other by chance, for ever.
    void playRandom(std::vector<std::string> labels);
    // Each label once; the last one for ever, unless told otherwise.
    void playSequence(std::vector<std::string> labels, bool lastOneTime = false,
                      bool randomFrameLast = false);
    // Whether the armature plays, also while the clip is halted.
    bool isPlaying() const;
    // Halts and resumes the clip only.
    void stopAnimation() { playing = false; }
    void playAnimation() { playing = true; }
    bool hasAnimation(std::string_view label) const;
    // The label last asked for.
    const std::string& getLabel() const { return curLabel; }

    // Called at the end of a pass, once.
    void setOnComplete(OnComplete callback);
    // False: only the end of the last pass counts. Holds from the next `setOnComplete` on.
    void setNeedLoopListener(bool value) { needLoopListener = value; }

    // Time in the label played last. A fraction from 0 to 1:
    void goToTime(double time);
    void stopOnTime(double time);
    void gotoRandomFrame();
    // In seconds:
    void setTime(double seconds);
    double getTime() const;
    double getTotalTime() const;

    // Bones and slots. Names of several bones are given by their beginning.
    const Bone* getBone(std::string_view name) const;
    std::vector<const Bone*> getBonesByName(std::string_view name) const;
    DisplayObject* getBoneContent(std::string_view name) const;
    std::vector<DisplayObject*> getBoneContentsByName(std::string_view name) const;
    void setVisibleByName(std::string_view name, bool visible);
    DisplayObject* getSlotContent(std::string_view name) const;
    // Disposes what the slot showed.
    void replaceSlot(std::string_view slotName, Ref<DisplayObject> clip);
    // Does nothing while the bone's first slot is empty.
    void replaceBone(std::string_view boneName, Ref<DisplayObject> clip, bool destroyOldDisplay = true);

    Armature* getArmature() const { return armature.get(); }
    const std::vector<Ref<ClipParticle>>& getParticles() const { return particles; }

    bool visible() const override;
    void advanceTime(double passedTime) override;
    void dispose() override;

protected:
    ~ClipAnim() override;

    void onMade() override;
    virtual void onAnimationComplete();

    // Forgets what was played and begins a label with its own number of plays.
    void playAnew(const std::string& label);
    void listenToStage();

private:
    void joinClock();
    void leaveClock();

    void checkParticles();
    void disposeParticles();
    void resetBlendModes();
    void checkBlendModes();
    void checkColors();

    Ref<Armature> armature;
    OnComplete onComplete;
    std::string curLabel;
    bool playing = true;
    bool needLoopListener = *NEED_LOOP_LISTENER;
    bool needRemoveCallbackOnComplete = *NEED_REMOVE_CALLBACK;
    std::vector<Ref<ClipParticle>> particles;
    std::vector<Ref<ClipAnimInternal>> anims;
};

}

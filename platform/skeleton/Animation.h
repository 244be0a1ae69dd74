#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace quenbrook {

class Armature;
struct LabelData;

// The label played last and where it stands.
class AnimationState {
public:
    const std::string& name() const;
    // Seconds in the present pass. Writing it poses the armature at once.
    double currentTime() const { return time; }
    void setCurrentTime(double seconds);
    // Of one pass.
    double totalTime() const;

private:
    friend class Animation;

    AnimationState(Armature& armature, const LabelData& label, int plays)
        : armature(&armature), label(&label), plays(plays)
    {
    }

    Armature* armature;
    const LabelData* label;
    double time = 0;
    // 0: endless
    int plays;
    int finishedPasses = 0;
};

// Plays an armature's labels, one at a time. The end of the last pass is reported as "complete", that of
// every other one as "loopComplete", on the armature's display.
class Animation {
public:
    static constexpr auto COMPLETE = "complete";
    static constexpr auto LOOP_COMPLETE = "loopComplete";
    static constexpr int ENDLESS = 0;

    explicit Animation(Armature& armature) : armature(armature) {}

    bool has(std::string_view label) const;
    // Both pose the armature at once. Without a number the label's own one holds. Instead of a missing
    // label the first one plays, as often as it says itself.
    void play(std::string_view label, std::optional<int> times = {});
    // Goes on after a stop; starts anew after the last pass; with nothing played yet, the first label.
    void play();
    // Halts this label where it stands and leaves any other playing.
    void stop(std::string_view label);
    void stop() { playing = false; }
    // As if nothing had been played.
    void reset();

    bool isPlaying() const { return playing; }
    // None before the first play.
    AnimationState* lastState() { return state ? &*state : nullptr; }

    double timeScale() const { return factor; }
    void setTimeScale(double value) { factor = value; }

private:
    friend class Armature;

    void start(const LabelData& label, int plays);
    void advance(double seconds);
    void finishPass();
    void report(std::string_view type);

    Armature& armature;
    std::optional<AnimationState> state;
    bool playing = false;
    double factor = 1;
};

}

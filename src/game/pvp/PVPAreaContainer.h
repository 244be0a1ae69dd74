#pragma once

#include "core/controllers/ResourcesList.h"
#include "customDisplayObjects/Clip.h"
#include "otherutils/IFinalizable.h"

namespace quenbrook {

class AreaViewPort;
class ClipAnim;

// The path of the player's league: its steps, what still waits on them, and the way from one to another after
// a duel.
class PVPAreaContainer : public Clip, public IFinalizable {
public:
    static std::vector<ResourceEntry> getResourcesToLoad();
    static std::vector<std::string> getAnimNames();

    PVPAreaContainer();

    // Shows the way between the steps, or the step itself while it is the same.
    void animate(bool win, int wasStep, int curStep);

    AreaViewPort* getViewPort() const { return viewPort.get(); }

    void unload();
    void free() override;
    void dispose() override;

protected:
    ~PVPAreaContainer() override;

    void onMade() override;

private:
    // The map
    void drawContent();
    // So that none lies behind the standings, or only those around one where they don't all fit.
    void showSteps(int around, double time = 0);
    void drawStep(Clip& steps, int step);
    static Ref<Clip> prizeOf(int step);

    // Moving on it
    void go(const std::string& way, int curStep);
    void endWay();
    void showMultiplier(int wasStep, int curStep, double delay);

    Ref<Clip> content;
    Ref<Clip> steps;
    Ref<AreaViewPort> viewPort;
    // All that moves, with the player's figure.
    Ref<ClipAnim> path;
    // Tells how much a win counts on the step.
    Ref<ClipAnim> multiplier;
    TweenHandle multiplierDelay;
    int shownStep = 1;
    bool isOnWay = false;
};

}

#pragma once

#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/windows/tournament/PetBar.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

class ButtonClipOver;

// How well a pet does in a discipline, and how well it can do.
class PetProgressRow : public Disposable {
public:
    PetProgressRow(Ref<Clip> content, int propertyId);
    ~PetProgressRow() override;

    // In percent. The numbers count from what the row shows.
    void show(int percent, int best, bool animate = true);
    ButtonClipOver& getPlus() const { return *plus; }
    // What the bars and the number mean.
    void explain(int best) const;

protected:
    void onMade() override;

private:
    void draw(double percentNow, double bestNow);

    Ref<Clip> content;
    const int propertyId;
    PetBar bar;
    PetBar bestBar;
    Ref<ClipText> number;
    Ref<ButtonClipOver> plus;
    double percent = 0;
    double best = 0;
    TweenHandle counting;
};

}

#pragma once

#include "customDisplayObjects/Clip.h"
#include "otherutils/IFinalizable.h"

namespace quenbrook {

class ClipAnim;

// The button with which the player cuts the bonus blast short. It stands near the lower edge of the screen.
class SkipMegaBoomText : public Clip, public IFinalizable {
public:
    explicit SkipMegaBoomText(Callback<> onClick) : onClick(std::move(onClick)) {}
    // Leaves the screen with its animation.
    void free() override;

protected:
    void onMade() override;

private:
    void onButton();
    void place();
    void remove() { removeFromParent(true); }

    Callback<> onClick;
    Ref<ClipAnim> anim;
};

}

#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipAnim;

// The mark on a button behind which something waits.
class NotifyBadge : public Clip {
public:
    NotifyBadge();

    // Hidden, in the button's upper left corner.
    static Ref<NotifyBadge> of(Clip& button, double scale = 1);

    void setShown(bool value);

protected:
    ~NotifyBadge() override;

    void onMade() override;

private:
    Ref<ClipAnim> mark;
};

}

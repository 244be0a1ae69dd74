#pragma once

#include "platform/display/OverlayItems.h"

namespace quenbrook {

// The picture that covers the screen while the application starts, and whenever its textures are missing.
class SplashScreen : public Sprite {
public:
    void dispose() override;

protected:
    void onMade() override;

private:
    void arrange();

    Ref<Quad> back;
    Ref<OverlayPicture> picture;
};

}

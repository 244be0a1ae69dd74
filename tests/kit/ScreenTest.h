#pragma once

#include "platform/display/Display.h"
#include "platform/display/Quad.h"
#include "platform/display/Sprite.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/Fingers.h"

namespace quenbrook {

// A running display without a window, 1000 × 600, and fingers to touch it.
class ScreenTest : public AppTest {
protected:
    explicit ScreenTest(Facts facts = {});
    ~ScreenTest() override;

    Stage& stage() { return display->stage(); }
    // A named object in a container, the stage unless told otherwise.
    Ref<Quad> addQuad(std::string name, const Rectangle& place, DisplayObjectContainer* parent = nullptr);
    Ref<Sprite> addSprite(std::string name, Point place = {}, DisplayObjectContainer* parent = nullptr);

    Ref<Display> display;
    Fingers fingers;
};

}

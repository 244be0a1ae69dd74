#pragma once

#include "customDisplayObjects/Clip.h"
#include "otherutils/IFinalizable.h"

namespace quenbrook {

// Bursts of stars above everything, until it is freed.
class Firework : public Clip, public IFinalizable {
public:
    // Where the bursts are, from the middle of the stage.
    void setRect(const Rectangle& value) { rect = value; }

    void start();
    // A burst that is due still comes.
    void stop() { active = false; }
    // Stops, and leaves once the last stars have burnt out.
    void free() override;

protected:
    void onMade() override;

private:
    void planBurst();
    void burst();
    Point randomPoint() const;

    Rectangle rect{-200, -200, 400, 400};
    bool active = false;
};

}

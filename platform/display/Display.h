#pragma once

#include "platform/base/Run.h"
#include "platform/display/Clock.h"
#include "platform/display/Stage.h"

#include <functional>
#include <memory>

namespace quenbrook {

class Renderer;
class Runtime;
class TouchProcessor;
struct KeyEvent;
struct PointerEvent;

// The GPU display over the native stage: owns the stage, runs its clocks and draws it. Without a window
// everything but pixels works.
class Display : public EventDispatcher {
public:
    static constexpr auto ROOT_CREATED = "rootCreated";

    explicit Display(Runtime& runtime);

    // Of the present run; there is one.
    static Display& current();
    static bool exists();

    // Rendering and clocks on and off. The root is built on the first frame after the first start.
    void start();
    void stop();
    bool isRunning() const { return running; }
    void setRootFactory(std::function<Ref<DisplayObject>()> factory) { rootFactory = std::move(factory); }
    DisplayObject* root() const { return rootFactory ? nullptr : top->getChildAt(0); }

    Stage& stage() const { return *top; }
    // Seconds that the present frame lasts; what passed while the display stood does not count.
    double frameTime() const { return frameSeconds; }
    // Particle systems and list throws; no time scale.
    FrameClock& clock() { return frameClock; }

    // In device pixels.
    const Rectangle& viewPort() const { return port; }
    void setViewPort(const Rectangle& rectangle);
    double contentScaleFactor() const;
    // From device pixels to stage units.
    Point toStage(Point pixels) const;

    // The window has another size now. Until a listener of the stage's "resize" decides otherwise, the view
    // port fills it.
    void resize(double width, double height);

    Renderer* renderer() const { return painter.get(); }
    // Tests that save a picture now and then draw it by `drawNow` alone.
    inline static const PerRun<bool> drawsOnDemand;
    bool drawsEachFrame() const { return painter && !*drawsOnDemand; }
    void drawNow();
    TouchProcessor& touches() const { return *fingers; }

    void dispose() override;

protected:
    void onMade() override;
    ~Display() override;

private:
    void listen();
    void onPointer(const PointerEvent& event);
    void onKey(KeyEvent& event);
    void processTouches();
    void advanceFrame(double seconds);
    void createRoot();
    void draw();
    void present();

    Runtime& runtime;
    Ref<Stage> top;
    std::function<Ref<DisplayObject>()> rootFactory;
    std::unique_ptr<Renderer> painter;
    std::unique_ptr<TouchProcessor> fingers;
    FrameClock frameClock;
    double frameSeconds = 0;
    Rectangle port;
    bool running = false;
    bool wasStopped = true;
};

}

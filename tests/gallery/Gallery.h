#pragma once

#include "platform/display/Display.h"
#include "platform/display/Sprite.h"
#include "platform/runtime/Runtime.h"
#include "tests/gallery/GalleryArt.h"

namespace quenbrook {

// Every kind of thing that can be drawn, a page each for shapes, blending, filters, texts and motion.
class Gallery {
public:
    Gallery(Runtime& runtime, std::string folder);

    void drawAll();

private:
    void drawShapes();
    void drawBlending();
    void drawFilters();
    void drawTexts();
    void drawMotion();
    void drawOverlay();

    // A new page, whose exhibits stand in rows of five.
    void begin();
    // Adds an object to the next place, with its name below, and gives it back.
    template <typename T>
    Ref<T> show(const std::string& name, Ref<T> object)
    {
        showIn(name, *object);
        return object;
    }
    void showIn(const std::string& name, DisplayObject& object);
    void save(const std::string& name);

    Runtime& runtime;
    const std::string folder;
    Ref<Display> display;
    GalleryArt art;
    Ref<Sprite> page;
    int shown = 0;
};

}

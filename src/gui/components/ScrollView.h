#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ScrollContainer;

// A view on content that scrolls up and down, with a bar beside it whose thumb can be dragged.
class ScrollView : public Clip {
public:
    // The thumb is the bar's child `scroll`.
    ScrollView(Ref<Clip> content, Ref<Clip> scrollBar, Point maskSize, Point scrollPadding = {});
    ~ScrollView() override;

    // After the content has changed its size.
    void updateScrollBar();
    // Dragged, or coming to rest.
    bool isScrolling() const;

    ScrollContainer& getScroll() const { return *scroll; }
    Clip& getScrollBar() const { return *scrollBar; }
    Clip& getContent() const { return *content; }

protected:
    void onMade() override;

private:
    void onThumbTouch(TouchEvent& event);
    // How far the content and the thumb go.
    double contentWay() const;
    double thumbWay() const;

    Ref<Clip> content;
    Ref<Clip> scrollBar;
    const Point maskSize;
    const Point scrollPadding;
    Ref<ScrollContainer> scroll;
    // From the thumb's top to the finger that drags it.
    std::optional<double> grab;
};

}

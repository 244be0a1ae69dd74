#include "gui/components/ScrollView.h"

#include "platform/base/Numbers.h"
#include "platform/controls/ScrollContainer.h"

namespace quenbrook {

namespace {

// Content that is hardly higher than the view needs no bar.
constexpr double TOLERANCE = 15;

}

ScrollView::ScrollView(Ref<Clip> content, Ref<Clip> scrollBar, Point maskSize, Point scrollPadding)
    : content(std::move(content)),
      scrollBar(std::move(scrollBar)),
      maskSize(maskSize),
      scrollPadding(scrollPadding)
{
}

ScrollView::~ScrollView() = default;

void ScrollView::onMade()
{
    Clip::onMade();
    scroll = addChild(make<ScrollContainer>(Layout::column()));
    scroll->setHorizontalScrolling(ScrollPolicy::Off);
    scroll->setSize(maskSize.x, maskSize.y);
    scroll->addChild(content);
    scroll->addEventListener(ScrollContainer::SCROLL, Callback(this, &ScrollView::updateScrollBar));
    scrollBar->moveTo({maskSize.x + scrollPadding.x, scrollPadding.y});
    addChild(scrollBar);
    scrollBar->need("scroll").addEventListener(TouchEvent::TOUCH, Callback(this, &ScrollView::onThumbTouch));
    updateScrollBar();
}

bool ScrollView::isScrolling() const
{
    return scroll->isScrolling();
}

double ScrollView::contentWay() const
{
    return std::max(0.0, content->height() - maskSize.y);
}

double ScrollView::thumbWay() const
{
    return std::max(0, nearest(maskSize.y - scrollBar->need("scroll").height()));
}

void ScrollView::updateScrollBar()
{
    const double part = contentWay() > 0 ? scroll->verticalScrollPosition() / contentWay() : 0;
    scrollBar->need("scroll").setY(cut(std::clamp(part, 0.0, 1.0) * thumbWay()));
    scrollBar->setVisible(contentWay() > TOLERANCE);
}

void ScrollView::onThumbTouch(TouchEvent& event)
{
    DisplayObject& thumb = scrollBar->need("scroll");
    const Touch* touch = event.getTouch(thumb);
    if (!touch)
        return;
    const double finger = touch->getLocation(*scrollBar).y;
    if (touch->phase == TouchPhase::Began)
        grab = finger - thumb.y();
    else if (touch->phase == TouchPhase::Ended)
        grab.reset();
    if (touch->phase != TouchPhase::Moved || !grab || thumbWay() == 0)
        return;
    const double y = std::clamp<double>(cut(finger - *grab), 0, thumbWay());
    scroll->setVerticalScrollPosition(cut(y / thumbWay() * contentWay()));
    thumb.setY(y);
}

}

#pragma once

namespace quenbrook {

enum class ScrollPolicy {
    // The position stays 0.
    Off,
    // It can be dragged even when all fits.
    On,
    // Only when the content doesn't fit.
    Auto
};

// One direction of a scrolling view: where it stands and how far it goes. Pages follow each other by the
// page's size, the last one stands at the end.
struct ScrollAxis {
    ScrollPolicy policy = ScrollPolicy::Auto;
    double view = 0;
    double content = 0;
    // 0 stands for the view's size.
    double page = 0;
    double position = 0;

    double maximum() const;
    bool canScroll() const;
    double clamped(double wanted) const;
    // Beyond the ends a finger pulls half as far, or not at all.
    double pulled(double wanted, bool isElastic) const;

    int pageCount() const;
    int pageAt(double place) const;
    double placeOf(int page) const;
    // Where it comes to rest after a finger that began at `start` let go at this speed.
    double restAfter(double start, double speed, double seconds, bool snapToPages) const;

private:
    double step() const { return page > 0 ? page : view; }
};

}

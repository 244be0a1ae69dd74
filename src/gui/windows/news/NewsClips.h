#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "platform/tween/TweenHandle.h"
#include "userData/friends/News.h"

namespace quenbrook {

class NewsWindow2;

// A piece of news in the list at the left. The one that the window shows stands out.
class NewsLeftItemClip : public SymbolRow<NewsItem> {
public:
    static constexpr double WIDTH = 286;
    static constexpr double HEIGHT = 260;

    explicit NewsLeftItemClip(NewsWindow2& window) : SymbolRow("news_item_left"), window(window) {}

    // After the window has picked another one.
    void onUpdate(bool animated = false);

protected:
    void onMade() override;

private:
    void fill(NewsItem& item) override;
    // From 0, at rest, to 1.
    void stand(double out);

    NewsWindow2& window;
    bool isOut = false;
    double out = 0;
    TweenHandle slide;
    Ref<Clip> cont = part<Clip>("cont");
    Ref<DisplayObject> pointer = part("cont.pipka");
    Ref<ClipText> date = part<ClipText>("cont.date");
};

// One thing that the news tell of.
class NewsSubItemClip2 : public SymbolRow<NewsSubItem> {
public:
    static constexpr double HEIGHT = 320;

    explicit NewsSubItemClip2(double width) : SymbolRow("news_subitem_new"), rowWidth(width) {}

protected:
    void onMade() override;

private:
    void fill(NewsSubItem& item) override;

    double rowWidth;
    Ref<ClipText> text = part<ClipText>("text");
    Ref<ClipText> comingSoon = part<ClipText>("coming_soon");
};

}

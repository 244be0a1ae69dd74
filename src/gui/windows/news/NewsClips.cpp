/*
 * Draws the two kinds of row in the news window's lists. Lasting setup is done once in onMade,
 * while fill puts an item into a row that may have shown another before, so it clears the old
 * picture first. A left row asks the window which item is picked and slides out or back by one
 * number from 0 to 1; a click on it goes to the window.
 */
#include "gui/windows/news/NewsClips.h"

#include "gui/windows/news/NewsWindow2.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr double REST_X = 98;
constexpr double WAY = 56;
constexpr double POINTER_X = 200;
constexpr double ICON_SCALE = 2.05;
constexpr double PICTURE_SCALE = 1.8;
constexpr double DIMMED = 0.7;
// Of the decoration, from the row's right end.
constexpr double DECORATION = 237;

}

void NewsLeftItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    cont->setButtonMode(true);
    cont->setOnClickCallback(Callback(this, [this] {
        if (auto* item = data<NewsItem>())
            window.onNewsClick(*item);
    }));
}

void NewsLeftItemClip::fill(NewsItem& item)
{
    onUpdate();
    Ref<Clip> icon = part<Clip>("cont.icon");
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(item.getIcon(ICON_SCALE));
    date->setShrinkingText(TextFormating::getLocalDay(item.getDate()));
}

void NewsLeftItemClip::onUpdate(bool animated)
{
    // The first check matters for a row without data: its null would otherwise equal that of a
    // window with nothing picked.
    const bool isCurrent = data<NewsItem>() && data<NewsItem>() == window.getCurrentNews();
    // The call from fill is not animated and so gets past here: a reused row must jump to the
    // state of its new item.
    if (animated && isCurrent == isOut)
        return;
    isOut = isCurrent;
    startIn(slide, tween(animated ? 0.3 : 0)
                       .from(out)
                       .to(isOut ? 1 : 0)
                       .onUpdate(Callback(this, &NewsLeftItemClip::stand)));
}

void NewsLeftItemClip::stand(double value)
{
    out = value;
    // At 1 the row is at 98 + 56 = 154 and the pointer at 200 - 154 = 46 inside it; at 0 they are
    // at 98 and 102.
    cont->setX(REST_X + WAY * out);
    // The pointer keeps its place on the screen.
    pointer->setX(POINTER_X - cont->x());
    pointer->setAlpha(out);
}

void NewsSubItemClip2::onMade()
{
    SymbolRow::onMade();
    setSize(rowWidth, HEIGHT);
    comingSoon->setShrinkingText($("coming_soon"));
    part("sub_back.back")->setWidth(rowWidth);
    part("sub_back.img")->setX(rowWidth - DECORATION);
    text->setWidth(rowWidth - text->x() - 20);
}

void NewsSubItemClip2::fill(NewsSubItem& item)
{
    // The last one to use this row may have faded away.
    setAlpha(1);
    Ref<Clip> picture = part<Clip>("img");
    SpriteUtils::removeAllChilds(picture.get());
    picture->addChild(item.getIcon(PICTURE_SCALE));
    picture->setAlpha(item.isCoomingSoon() ? DIMMED : 1);
    comingSoon->setVisible(item.isCoomingSoon());
    text->setShrinkingText(item.getText());
}

}

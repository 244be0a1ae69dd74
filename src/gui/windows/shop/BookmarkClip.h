/*
 * A list row for one bookmark, which shows its icon and reports a tap to the window by index.
 */
#pragma once

#include "gui/components/SymbolRow.h"
#include "gui/windows/shop/BookmarksWindow.h"
#include "otherutils/SpriteUtils.h"

namespace quenbrook {

// A tab of the shop or the bag.
template <typename Bookmark>
class BookmarkClip : public SymbolRow<Bookmark> {
public:
    explicit BookmarkClip(BookmarksWindow& window) : SymbolRow<Bookmark>("shop_bookmark"), window(&window) {}

protected:
    void onMade() override
    {
        SymbolRow<Bookmark>::onMade();
        Clip& content = this->getContent();
        content.need("back").setAlpha(0);
        content.setHitRect(0, 0, 0, 0);
        // The index is read at the moment of the tap, so a row that has been given another
        // bookmark still reports the right one.
        content.setOnClickCallback(Callback(this, [this] { window->onBookmarkClick(this->index()); }));
    }

private:
    void fill(Bookmark& bookmark) override
    {
        SpriteUtils::removeAllChilds(icon.get());
        icon->addChild(bookmark.getIcon());
    }

    // A plain pointer without ownership, so the window has to outlive its rows.
    BookmarksWindow* window;
    Ref<Clip> icon = this->template part<Clip>("icon");
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class ItemRenderer;
class List;

// Base of the shop and the bag: a strip of bookmarks above a grid of tiles, both in pages.
class BookmarksWindow : public CommonWindow {
public:
    // For the bookmarks
    void onBookmarkClick(int index);

protected:
    using Entries = std::vector<Ref<Counted>>;

    // Opens on the bookmark of that index.
    BookmarksWindow(const std::string& symbol, std::string title, int index = 0);
    ~BookmarksWindow() override;

    virtual Entries getBookmarks() const = 0;
    virtual Ref<ItemRenderer> makeBookmark() = 0;
    // Of a bookmark.
    virtual Entries getTiles(int index) const = 0;
    virtual Ref<ItemRenderer> makeTile() = 0;

    void onMade() override;
    void onShow() override;

    // Its items are others now; the grid keeps its place.
    void updateTiles();
    bool isScrolling() const;

private:
    void drawStrip();
    void drawGrid();
    void bindArrows(const char* left, const char* right, Ref<List>(BookmarksWindow::*list));
    void updateArrows(const char* left, const char* right, List& list);
    void onStripRest();
    void onGridScroll();
    void moveSlider(double seconds = 0.4);

    std::string title;
    int current;
    Ref<List> strip;
    Ref<List> grid;
    Ref<DisplayObject> slider = part("slider");
    TweenHandle sliding;
};

}

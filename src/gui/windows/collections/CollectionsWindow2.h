#pragma once

#include "core/TouchLock.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/Carousel.h"
#include "gui/components/ShadeWindow.h"

namespace quenbrook {

class ClipAnim;
class Collection;
class CollectionSlots;
class CommonButton;

// The book of collections: what can be baked, in two bookmarks with its parts, everything that was baked, and
// the player's album.
class CollectionsWindow2 : public ShadeWindow {
public:
    // At the given collection or at its beginning.
    static Ref<CollectionsWindow2> of(Collection* collection = nullptr);

    explicit CollectionsWindow2(Collection* collection);
    ~CollectionsWindow2() override;

    std::string getClassName() const override { return "CollectionsWindow"; }

protected:
    void onMade() override;
    void onShow() override;
    void onHide() override;
    void onBtnClose() override;
    void onStageResize() override;
    void onNaviLeft() override { carousel->turnPage(-1); }
    void onNaviRight() override { carousel->turnPage(1); }

private:
    // The bookmarks
    void drawBookmarks();
    void selectBookmark(int index);
    // The two whose collections can be baked here.
    bool isForBaking() const;
    void drawCollections();
    void drawTrophies();
    void drawCarousel(List::RendererFactory factory);
    void drawProgress(int count, int total);
    void updateNavigation();

    // The collection in the middle, and the button that bakes it
    void drawCollection(Collection* collection);
    void drawCreateButton();
    void charge();
    void onCharged(Collection& collection, bool isDone);
    Promise<> animateCreation(Collection& collection);
    void redraw(Collection& collection);
    void sparkOnCard(const Collection& collection);

    // Leads beginners to that button: nothing else can be touched then.
    void drawTargetArrow();
    void removeTargetArrow();
    void setPagingTouchable(bool value);

    void placeDecorations(Point area);
    void placeBookmarks(Point area);
    void placeCarousel(Point area);

    // Where it opens.
    Ref<Collection> needCollection;
    int curTab = -1;
    // On the present bookmark.
    std::vector<Ref<Collection>> collections;
    Ref<Collection> currentCollection;
    // The server refused to bake: beginners are led no more.
    bool wasRefused = false;
    // While one is being baked.
    TouchLock creating;

    Ref<DisplayObject> back = part("back");
    Ref<DisplayObject> topLine = part("top_line");
    Ref<Clip> list = part<Clip>("list");
    Ref<Clip> buttonHolder = part<Clip>("btn");
    Ref<Clip> progress = part<Clip>("progress");
    Ref<ClipText> title = part<ClipText>("txt_col_title");
    Ref<ClipText> description = part<ClipText>("txt_col_desc");
    Ref<ClipText> albumText = part<ClipText>("txt_trophy_desc");
    std::vector<Ref<Clip>> bookmarks;
    Ref<Carousel> carousel;
    Ref<CollectionSlots> slots;
    Ref<CommonButton> btnCreate;
    Ref<ClipAnim> btnCreateAnim;
    Ref<ClipAnim> targetArrow;
};

}

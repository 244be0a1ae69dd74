#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "userData/friends/News.h"

namespace quenbrook {

class List;

// All news at the left, and what the picked one tells of at the right.
class NewsWindow2 : public ShadeWindow {
public:
    static Ref<NewsWindow2> of();
    NewsWindow2();
    ~NewsWindow2() override;

    NewsItem* getCurrentNews() const { return currentNews.get(); }
    void onNewsClick(NewsItem& item);

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    void makeNewsList();
    void makeSubList(double width, double scale);
    void fillSubList();
    void showSubItems();
    // Each begins a little after the one before.
    Promise<> hideSubItems();
    void changeDescription();

    Ref<ClipText> description = part<ClipText>("txt_desc");
    Ref<DisplayObject> leftPanel = part("left_panel");
    Ref<Clip> newsHolder = part<Clip>("news_list");
    Ref<Clip> subHolder = part<Clip>("list");
    Ref<List> newsList;
    Ref<List> subList;
    Ref<NewsItem> currentNews;
    bool isHiding = false;
    double newsX = 0;
    double listScale = 1;
};

}

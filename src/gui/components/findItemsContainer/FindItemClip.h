#pragma once

#include "platform/controls/ItemRenderer.h"

#include <string>

namespace quenbrook {

class Clip;
class Item;

// A cell of `FindItemsContainer`: icon, count, what the item is, and a mark when a quest wants it.
class FindItemClip : public ItemRenderer {
public:
    static constexpr double WIDTH = 145;

    explicit FindItemClip(double iconScale = 1) : FindItemClip(iconScale, {"find_item_content"}) {}
    ~FindItemClip() override;

    // For windows that animate the cells in.
    Clip& getContent() const { return *content; }

protected:
    struct Look {
        std::string clip;
        double width = WIDTH;
        // 0 is the layout's.
        double height = 0;
        Point questMark = {120, 80};
        double questMarkScale = 0.75;
    };
    FindItemClip(double iconScale, Look look);

    void onMade() override;
    void draw() override;

private:
    void showItem(const Item& item, int count);
    void markQuest(const Item& item);

    double iconScale;
    Look look;
    Ref<Clip> content;
    Ref<DisplayObject> shine;
    Ref<Clip> questMark;
};

// Around levels.
class FindItemClipNew : public FindItemClip {
public:
    static constexpr double WIDTH = 200;
    static constexpr double HEIGHT = 180;

    explicit FindItemClipNew(double iconScale = 1)
        : FindItemClip(iconScale, {"find_item_content_new", WIDTH, HEIGHT, {165, 140}, 1})
    {
    }
};

// In duels.
class FindItemClipPVP : public FindItemClip {
public:
    explicit FindItemClipPVP(double iconScale = 1) : FindItemClip(iconScale, {"pvp_find_item_content"}) {}
};

}

#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipText;
class Item;

// A boost in the search for an opponent: how many there are, and whether it goes into the duel.
class PVPBoostTile : public Clip {
public:
    // Used on the board; taken along to it; the same, for watching an advert.
    enum Kind { BOOST, START_BOOST, ADVERT };

    PVPBoostTile(Item& item, Kind kind);

    Item& getItem() const { return *item; }
    Kind getKind() const { return kind; }

    // In place of none there is a button to get more, unless it is somebody else's.
    void showCount(int count, bool isMine);
    void setSelected(bool value);
    // The advert was watched.
    void showEarned();

protected:
    ~PVPBoostTile() override;

    void onMade() override;

private:
    void drawAdvert();

    Ref<Item> item;
    Kind kind;
    Ref<Clip> content;
    Ref<Clip> icon;
    Ref<Clip> camera;
    Ref<Clip> check;
    Ref<DisplayObject> mark;
    Ref<ClipText> text;
    Ref<Clip> addButton;
};

}

/*
 * Draws a tile for one boost item, as a boost, a preboost or an advert. onMade picks the clip and
 * the starting look, and the owner then updates it through showCount, setSelected and showEarned.
 * An advert tile starts with a camera and a play icon in place of the item.
 */
#include "gui/windows/pvp/PVPBoostTile.h"

#include "customDisplayObjects/ClipText.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double ICON_SCALE = 0.75;

}

PVPBoostTile::PVPBoostTile(Item& item, Kind kind) : item(&item), kind(kind) {}
PVPBoostTile::~PVPBoostTile() = default;

void PVPBoostTile::onMade()
{
    Clip::onMade();
    content = addChild($clip(kind == BOOST ? "pvp_boost_item" : "pvp_preboost_item"));
    check = content->part<Clip>("btn_check");
    mark = check->part("check_mark");
    text = check->part<ClipText>("text");
    addButton = content->part<Clip>("btn_add");
    icon = content->need<Clip>("bst").addChild(item->getIcon(ICON_SCALE, true));
    if (kind == ADVERT)
        drawAdvert();
    else
        setSelected(false);
}

void PVPBoostTile::drawAdvert()
{
    // The camera is made for an advert alone and stays null otherwise, so showEarned may be called
    // only on such a tile.
    camera = content->need<Clip>("bst").addChild($clip("boost_camera"));
    camera->setScale(ICON_SCALE);
    icon->setVisible(false);
    check->setVisible(false);
    text->setVisible(false);
    addButton->need("plus").setVisible(false);
    addButton->addChild($clip("play_icon"));
}

void PVPBoostTile::showCount(int count, bool isMine)
{
    if (kind == ADVERT)
        return;
    text->setShrinkingText(std::to_string(count));
    // The plus and the check are never shown together: the player's own count of 0 gives the plus,
    // while 3, or anyone else's 0, gives the check.
    addButton->setVisible(isMine && count == 0);
    check->setVisible(!isMine || count != 0);
}

void PVPBoostTile::setSelected(bool value)
{
    // The mark and the count share the check button, so a selected tile hides its count.
    mark->setVisible(value);
    text->setVisible(!value);
}

// Turns an advert tile into an ordinary one with its item. The count stays hidden, and the mark is
// left as it was.
void PVPBoostTile::showEarned()
{
    camera->setVisible(false);
    icon->setVisible(true);
    check->setVisible(true);
    addButton->setVisible(false);
}

}

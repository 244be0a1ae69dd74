#include "gui/windows/collections/TrophyItemClip2.h"

#include "core/Game.h"
#include "gui/components/ClipLoader.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/items/Item.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Of the picture, at its upper and its lower edge.
constexpr double CUT_OFF = 30;

void crop(ClipLoader& picture)
{
    const ImageLoader* loaded = picture.getContent();
    if (loaded && loaded->numChildren() > 0)
        SpriteUtils::cropImage(dynamic_cast<Image*>(loaded->getChildAt(0)), 0, 0, CUT_OFF, CUT_OFF);
}

}

TrophyItemClip2::TrophyItemClip2() : SymbolRow("trophy_item_new") {}

TrophyItemClip2::~TrophyItemClip2() = default;

void TrophyItemClip2::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
}

void TrophyItemClip2::fill(Map& map)
{
    isFound = Game::getUser()->getItems()->wasInInventory(map.getTrophyItem());
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(map.getMapMovie(1, Callback(this, [](ClipLoader& picture) { crop(picture); })))
        ->setY(CUT_OFF);
    icon->setAlpha(isFound ? 1 : 0.25);
    text->setShrinkingText(map.getTrophyItem()->getName());
    showName();
}

void TrophyItemClip2::setDistance(double value)
{
    distance = value;
    showName();
}

// The middle card would cut the names of its neighbours.
void TrophyItemClip2::showName()
{
    text->setAlpha((isFound ? 1 : 0.5) * std::max(0.0, 1 - distance));
}

}

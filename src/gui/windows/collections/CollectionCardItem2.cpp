/*
 * Shows one collection as a carousel card: the item it makes, its name, its prizes and how many
 * parts are found. onMade() prepares the symbol for one of two styles, fill() writes a collection
 * into it, and setDistance() fades its parts by how far the card stands from the middle. Both
 * fill() and setDistance() consult wasBaked() for the collected style.
 */
#include "gui/windows/collections/CollectionCardItem2.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/items/Item.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double FAINT = 0.5;

}

CollectionCardItem2::CollectionCardItem2(bool isCollectedStyle)
    : SymbolRow("collection_card_item_new"), isCollectedStyle(isCollectedStyle)
{
}

CollectionCardItem2::~CollectionCardItem2() = default;

void CollectionCardItem2::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    glow->setBlendMode(BlendMode::Add);
    glow->setTouchable(false);
    if (!isCollectedStyle)
        return;
    for (DisplayObject* prize : std::initializer_list<DisplayObject*>{money.get(), exp.get(), completed.get(),
                                                                      star.get(), coin.get()})
        prize->setVisible(false);
    title->setHeight(65);
    title->editFormat([](TextFormat& format) { format.size = 26; });
    icon->setScale(1.3);
}

// Without a collection the answer is false, so the card counts as not baked.
bool CollectionCardItem2::wasBaked() const
{
    const auto* collection = data<Collection>();
    return collection && Game::getUser()->getItems()->wasInInventory(collection->getResultItem());
}

void CollectionCardItem2::fill(Collection& collection)
{
    // Clears the icon of an earlier fill, which would otherwise stay under the new one.
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(collection.getResultItem()->getIcon());
    icon->setAlpha(isCollectedStyle && !wasBaked() ? FAINT : 1);
    title->setShrinkingText(collection.getName());
    money->setShrinkingText(std::to_string(collection.getPrizeMoney1()));
    exp->setShrinkingText(std::to_string(collection.getPrizeExp()));
    completed->setShrinkingText(
        $("collected", collection.getFoundItemsCount(), collection.getFoundItemsMax()));
}

void CollectionCardItem2::setDistance(double distance)
{
    const double shine = std::clamp(1 - distance, 0.0, 1.0);
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{glow.get(), money.get(), exp.get(),
                                                                     completed.get(), star.get(), coin.get()})
        part->setAlpha(shine);
    // In the collected style the title reaches further than the glow: full up to a distance of 2,
    // half at 2.5, gone at 3. A collection not yet baked is held to FAINT.
    const double near = std::clamp(3 - distance, 0.0, 1.0);
    title->setAlpha(isCollectedStyle ? std::min(near, wasBaked() ? 1 : FAINT) : shine);
    // Opaque up to a distance of 0.7; from 1 on, shine is 0 and 0.7 remains.
    getContent().setAlpha(std::min(1.0, shine + 0.7));
}

}

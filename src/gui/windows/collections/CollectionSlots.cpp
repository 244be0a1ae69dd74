/*
 * Draws what a collection needs into slots that already lie in the book's clip, and shades what
 * the player still lacks. The constructor looks the slots up once; draw() then reuses them for one
 * collection after another, and hide() clears them away. place() sets their positions for the size
 * of the book, and getTop() reads a position that place() has set. spark() plays the baking effect
 * over the slots the collection uses.
 */
#include "gui/windows/collections/CollectionSlots.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/hint/Hint.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Play.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"
#include "staticData/monsters/Monster.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <cmath>

namespace quenbrook {

namespace {

// In the book's units.
constexpr double SIDE_MARGIN = 20;
constexpr double CHARGE_TO_BOTTOM = 80;
constexpr double PART_TO_BOTTOM = 100;
constexpr double ARC_STEP = 20;
constexpr Point CHARGE_MIDDLE{95, 95};
// Seconds
constexpr double SPARK_STEP = 0.1;

// A slot's index in the result equals the number in its name, from 0 to count - 1, so entry i of a
// collection goes to the slot named with i.
std::vector<Ref<Clip>> slotsOf(const Clip& clip, const std::string& prefix, int count)
{
    std::vector<Ref<Clip>> slots;
    for (int i = 0; i < count; ++i)
        slots.push_back(clip.part<Clip>(prefix + std::to_string(i)));
    return slots;
}

int owned(const ItemCount& entry)
{
    return Game::getUser()->getItems()->getCount(entry.getItem());
}

void tellWhereToFind(Clip& slot, const Item& item)
{
    Hint::headerTextHint(&slot, item.getName(), item.whereCanGetText(),
                         {.maxTextHintWidth = 500, .align = HorizontalAlign::Left});
}

void drawPart(Clip& slot, const ItemCount& part)
{
    // The slot itself holds the icon, so the one of the previous collection must go first.
    SpriteUtils::removeAllChilds(&slot);
    slot.addChild(part.getItem()->getIcon(1.3));
    slot.setAlpha(owned(part) >= part.getCount() ? 1 : 0.3);
    tellWhereToFind(slot, *part.getItem());
}

// With 3 owned of 5 needed the text reads "3/5" and the icon is half transparent. The plus sign
// then appears if the item has either of its two prices; with enough owned it stays hidden.
void drawCharge(Clip& slot, const ItemCount& charge, bool isMirrored)
{
    const Item& item = *charge.getItem();
    const bool isEnough = owned(charge) >= charge.getCount();
    Clip& icon = slot.need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(item.getIcon(0.5))->setAlpha(isEnough ? 1 : 0.5);
    slot.need<ClipText>("count").setShrinkingText(std::to_string(owned(charge)) + "/" +
                                                  std::to_string(charge.getCount()));
    slot.need<ClipText>("btn_buy").setText("+");
    slot.need("btn_buy").setVisible(!isEnough && (item.getPrice1ForOne() || item.getPrice2ForOne()));
    slot.need("back").setVisible(false);
    slot.need("monster_light").setAlpha(0.5);

    Clip& monster = slot.need<Clip>("monster");
    // Emptied even if the new item comes from no monster, or the face of the last one would
    // remain.
    SpriteUtils::removeAllChilds(&monster);
    if (const Monster* carrier = item.getMonsterWhereCanGet()) {
        Ref<Clip> face = monster.addChild(carrier->getIcon(1.25));
        face->setScaleX(isMirrored ? -face->scaleX() : face->scaleX());
    }
    tellWhereToFind(slot, item);
}

void sparkAt(Clip& slot, Point point)
{
    Game::getSoundController()->playCollectionSpark();
    Ref<ClipAnim> spark = $anim("collection_charge", {}, "idle");
    spark->setScale(2.25);
    spark->setTouchable(false);
    SpriteUtils::playAndRemove(spark.get(), &slot, point);
}

}

// The parts are looked up inside items, so items has to be declared, and thereby initialized,
// before them.
CollectionSlots::CollectionSlots(Clip& book)
    : book(&book),
      items(book.part<Clip>("items")),
      parts(slotsOf(*items, "item_", Collection::MAX_ITEMS)),
      charges(slotsOf(book, "charge_", Collection::MAX_CHARGE))
{
}

CollectionSlots::~CollectionSlots() = default;

void CollectionSlots::hide()
{
    // The parts vanish with their holder. The charges lie directly in the book and are hidden one
    // by one.
    items->setVisible(false);
    for (const Ref<Clip>& slot : charges)
        slot->setVisible(false);
}

void CollectionSlots::draw(const Collection& collection)
{
    items->setVisible(true);
    for (size_t i = 0; i < parts.size(); ++i) {
        // The slots are as many as the largest collection may need; those beyond this collection's
        // entries are hidden and not drawn.
        parts[i]->setVisible(i < collection.getItems().size());
        if (parts[i]->visible())
            drawPart(*parts[i], *collection.getItems()[i]);
    }
    for (size_t i = 0; i < charges.size(); ++i) {
        charges[i]->setVisible(i < collection.getCharge().size());
        if (charges[i]->visible())
            drawCharge(*charges[i], *collection.getCharge()[i], i == 1);
    }
}

void CollectionSlots::place(Point area)
{
    const double bottom = area.y - charges.front()->height() - CHARGE_TO_BOTTOM;
    charges.front()->moveTo({SIDE_MARGIN, bottom});
    charges.back()->moveTo({area.x - charges.back()->width() - SIDE_MARGIN, bottom});

    // The gap between the outer charges is split into equal cells, with a part in the middle of
    // each. From 200 to 1200 with five parts the step is 200, and the first part stands at 300.
    const double begin = charges.front()->x() + charges.front()->width();
    const double step = (charges.back()->x() - begin) / double(parts.size());
    // Whole division gives the index of the middle part, the lowest of the arc. With five parts it
    // is 2, and the outermost stand 2 * 20 = 40 units higher.
    const double middle = double(parts.size() / 2);
    for (size_t i = 0; i < parts.size(); ++i)
        parts[i]->moveTo({begin + step / 2 + double(i) * step,
                          area.y - PART_TO_BOTTOM - ARC_STEP * std::abs(double(i) - middle)});
}

double CollectionSlots::getTop() const
{
    return parts[parts.size() / 2]->getBounds(book.get()).y;
}

Promise<> CollectionSlots::spark(const Collection& collection)
{
    Timeline sparks;
    // A collection may fill fewer slots than there are, and the hidden ones get no spark.
    const size_t partCount = std::min(parts.size(), collection.getItems().size());
    for (size_t i = 0; i < partCount; ++i) {
        sparks.call(Callback(this, [slot = parts[i]] { sparkAt(*slot, {}); }));
        // The pause after each part spaces the sparks: with five parts they start at 0 to 0.4
        // seconds and the charges together at 0.5.
        sparks.append(tween(SPARK_STEP));
    }
    const size_t chargeCount = std::min(charges.size(), collection.getCharge().size());
    for (size_t i = 0; i < chargeCount; ++i)
        sparks.call(Callback(this, [slot = charges[i]] { sparkAt(*slot, CHARGE_MIDDLE); }));
    return play(this, sparks);
}

}

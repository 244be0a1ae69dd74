#include "gui/windows/offers/OfferChest.h"

#include "customDisplayObjects/ClipAnim.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr auto OPEN = "open";
// In the animation's units.
constexpr double ROW_HIGHER = 50;
// Until the lid is off.
constexpr double LID_TIME = 0.3;

}

OfferChest::OfferChest(int number, double scale, Icons inside)
    : number(number), animScale(scale), inside(std::move(inside))
{
}

OfferChest::~OfferChest() = default;

void OfferChest::onMade()
{
    Clip::onMade();
    anim = addChild($anim("chest_" + std::to_string(number) + "_1", {}, "idle", false));
    anim->setScale(animScale);
    // The animation has its own will with what lies in the slot itself.
    Ref<Clip> slot = make<Clip>();
    row = slot->addChild(make<Clip>());
    fillRow();
    row->setAlpha(0);
    anim->replaceSlot("loot", slot);
    // Chests side by side don't move in step.
    anim->gotoRandomFrame();
}

void OfferChest::fillRow()
{
    // The more there are, the more they overlap.
    const double overlap = 30 + 10 * static_cast<double>(inside.size());
    double width = 0;
    for (const Ref<Clip>& icon : inside) {
        const Rectangle bounds = row->addChild(icon)->getBounds(row.get());
        const double left = std::max(0.0, width - overlap);
        icon->setX(icon->x() + left - bounds.x);
        width = left + bounds.width;
    }
    for (const Ref<Clip>& icon : inside)
        icon->moveTo({icon->x() - width / 2, -ROW_HIGHER});
}

void OfferChest::open()
{
    if (isOpen())
        return;
    anim->gotoAndPlay(OPEN, 1);
    tween(row, 0.2).delay(LID_TIME).alpha(1).start();
}

void OfferChest::showOpened()
{
    anim->gotoAndPlay(OPEN, 1);
    anim->goToTime(1);
    row->setAlpha(1);
}

bool OfferChest::isOpen() const
{
    return anim->getLabel() == OPEN;
}

}

/*
 * Draws the path on a layout whose children are the steps in order, using the player's current
 * step and rewards. Each marker shows its step as won, current or still ahead, and then the first
 * item of its reward, or a chest. The two layouts name their parts differently, so each has its
 * own drawing function.
 */
#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/hint/Hint.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/pvp/UserPVPData.h"

// The path on the markers of a layout.

namespace quenbrook {

namespace {

constexpr double CURRENT_RAISED = 20;
constexpr double NEW_CHEST_LOWERED = 180;

void showCount(ClipText& text, const ItemCount& reward)
{
    // A count of 0 hides the text, so "x0" isn't seen.
    text.setVisible(reward.getCount() > 0);
    text.setShrinkingText("x" + std::to_string(reward.getCount()));
}

Ref<ClipAnim> chest(double scale)
{
    Ref<ClipAnim> anim = $anim("pvp_pl_chest", {}, "idle");
    anim->setScale(scale);
    return anim;
}

void drawReward(Clip& marker, const ItemCount& reward, bool isChest)
{
    if (isChest) {
        marker.need<Clip>("chest").addChild(chest(2));
        // The chest takes the banner's place, and the count goes with it.
        marker.need("banner").setVisible(false);
        return;
    }
    marker.need<Clip>("banner.icon").addChild(reward.getItem()->getIcon(0.75));
    showCount(marker.need<ClipText>("banner.txt_count"), reward);
}

void drawNewReward(Clip& marker, const ItemCount& reward, bool isChest)
{
    Clip& icon = marker.need<Clip>("item_count.icon");
    if (isChest) {
        icon.addChild(chest(2.5));
        // In this layout the chest goes into the item's own icon holder, so that holder is moved
        // down by 180.
        icon.setY(icon.y() + NEW_CHEST_LOWERED);
        marker.need("item_count.count").setVisible(false);
        marker.need("pipka").setVisible(false);
        return;
    }
    const Item& item = *reward.getItem();
    icon.addChild(item.getIcon(1.2));
    Hint::headerTextHint(&icon, item.getName(), item.getDescription());
    showCount(marker.need<ClipText>("item_count.count"), reward);
}

}

void UserPVPData::drawMap(Clip& container, bool isNew)
{
    const UserPVPData& pvp = *Game::getUser()->getPVP();
    const int current = pvp.getCurrentStep();
    for (int step = 1; step <= container.numChildren(); ++step) {
        // Steps count from 1 and children from 0. The cast throws on a child that isn't a Clip, so
        // the container may hold nothing but markers.
        Clip& marker = dynamic_cast<Clip&>(*container.getChildAt(step - 1));
        marker.need<ClipText>("txt_level").setText(std::to_string(step));
        marker.need("pipka.win").setVisible(current > step);
        marker.need("pipka.current").setVisible(current == step);
        marker.need("pipka.disabled").setVisible(current < step);
        // The shift is relative to where the part stands: drawing the same container twice would
        // raise it by 40 and add the icons again.
        if (!isNew && current == step)
            for (const char* part : {"banner", "chest"})
                marker.need(part).setY(marker.need(part).y() - CURRENT_RAISED);

        const ItemCounts* rewards = pvp.getRewardForStep(step);
        // With the current step at 4, steps 1 to 3 hide their reward, and from 4 on it is drawn
        // where there is one.
        if (rewards && !rewards->empty() && current <= step)
            (isNew ? drawNewReward : drawReward)(marker, *rewards->front(), pvp.isChestReward(step));
        else
            marker.need(isNew ? "item_count" : "banner").setVisible(false);
    }
}

}

#include "gui/windows/pvp/PVPChestWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/LootChest.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double STRIP_WIDTH = 724;
constexpr double CELL = 145;
constexpr int CELLS = 5;
constexpr double RISE = 70;
constexpr double FALL = 200;
// Seconds
constexpr double LID = 2.3;
constexpr double FIRST_RISEN = 0.8;
constexpr double NEXT_RISEN = 0.2;

}

Ref<PVPChestWindow> PVPChestWindow::of(ItemCounts reward)
{
    auto window = make<PVPChestWindow>(std::move(reward));
    window->show();
    return window;
}

PVPChestWindow::PVPChestWindow(ItemCounts given)
    : PVPChestWindow($clip("pvp_chest_content"), std::move(given))
{
}

PVPChestWindow::PVPChestWindow(const Ref<Clip>& content, ItemCounts given)
    : CommonWindow(content, {.params = {.contentWidth = 1700,
                                        .contentHeight = 1250,
                                        .contentScale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.5}}),
      reward(std::move(given))
{
    std::ranges::stable_partition(
        reward, [](const auto& entry) { return entry->getItem()->getType() != "coll_album"; });
}

PVPChestWindow::~PVPChestWindow() = default;

void PVPChestWindow::onMade()
{
    part<ClipText>("title")->setShrinkingText($("pvp_chest_title"));
    part<ClipText>("bottom.prize.title")->setShrinkingText($("you_found"));
    Ref<ClipAnim> shine = part<Clip>("shine")->addChild($anim("chest_back", {}, "idle"));
    shine->setScale(2);
    chest = part<Clip>("anim")->addChild(AnimHelper::waitingAnim("pvp_wnd_chest", {"open", "idle"}, 2));
    loot = part<Clip>("anim")->addChild(make<LootChest>(
        nullptr, LootChest::Look{.animScale = 1, .iconScale = 1.5, .albumFlight = 3, .waitsForAll = true}));
    loot->setY(-RISE);

    Ref<CommonButton> next = CommonButton::text($("next"), "btn_green");
    next->setOnClickCallback(Callback(this, [this] { hide(false); }));
    next->replaceClip(*bottom, "btn");
    strip = FindItemsContainer::ofPVP(*part<Clip>("bottom.prize"), {}, STRIP_WIDTH);
    bottom->setVisible(false);
    CommonWindow::onMade();
}

void PVPChestWindow::onShow()
{
    chest->play();
    after(LID, Callback(this, &PVPChestWindow::releaseRewards));
}

void PVPChestWindow::releaseRewards()
{
    const Clip& prize = bottom->need<Clip>("prize");
    stripPlace = {bottom->x() + prize.x(), bottom->y() + prize.y()};
    if (reward.empty())
        return showBottom();
    const int count = static_cast<int>(reward.size());
    loot->open(count);
    loot->giveOut(reward, {.screen = &getContent(), .strip = strip, .placeOf = [this](int slot) {
                               return placeInStrip(slot);
                           }});
    after(FIRST_RISEN + NEXT_RISEN * (count - 1), Callback(this, &PVPChestWindow::showBottom));
}

void PVPChestWindow::showBottom()
{
    bottom->setVisible(true);
    tween(bottom, 0.5).y(bottom->y() - FALL, bottom->y()).ease(bounceOut).start();
}

Point PVPChestWindow::placeInStrip(int slot) const
{
    const double x = slot < CELLS ? (slot + 1) * CELL - 35 : STRIP_WIDTH - 125;
    return stripPlace + Point{x, 118};
}

void PVPChestWindow::onHide()
{
    strip->dispose();
}

}

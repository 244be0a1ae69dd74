#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/rescue/RescuePanel.h"
#include "gui/windows/pvp/PVPLoseWindow.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/pvp/UserPVPData.h"

#include <algorithm>

// The same window in a duel: both scores above, and below what the path still holds.

namespace quenbrook {

namespace {

constexpr double AVATAR = 140;
constexpr double HALF_BAR = 205;
constexpr int FOE_COLOR = 0xF7873D;
constexpr double HEADER = 240;
// For the balance and the button.
constexpr double BESIDE_HEADER = 1300;
constexpr double SURRENDER_RIGHT = 240;
constexpr double OVERLAP = 100;
constexpr double PANELS = 500;

void drawPlayer(Clip& side, const std::string& name, const Ref<Clip>& avatar)
{
    side.need<ClipText>("txt_name").setShrinkingText(name);
    side.need<ClipText>("txt_score").setShrinkingText("0");
    side.need<Clip>("ava").addChild(avatar);
}

}

void GameTargetsFailWindow2::drawDuel()
{
    title->setVisible(false);
    pers->setVisible(false);
    targets->setVisible(false);
    description->setShrinkingText($("get_moves_pvp_desc2"));

    duelHeader = part<Clip>("pvp_lose_top")->addChild($clip("pvp_lose_top"));
    const Ref<Clip>& header = duelHeader;
    const UserData& me = *Game::getUser();
    drawPlayer(header->need<Clip>("player"), me.getFullName(), me.getAvatar(AVATAR));
    drawPlayer(header->need<Clip>("foe"), duel->foe->getFullName(), duel->foe->getAvatar({.width = AVATAR}));
    header->need<ClipText>("foe.txt_score").setColor(FOE_COLOR);
    header->need("progress.green").setWidth(HALF_BAR);
    part("pvp_lose_top")->setAlpha(0);

    Ref<Clip> map = offerItems->addChild($clip("pvp_lose_map_new"));
    map->setScale(0.8);
    UserPVPData::drawMap(*map, true);
    for (int i = 0; i < map->numChildren(); ++i)
        map->getChildAt(i)->setAlpha(0);
}

void GameTargetsFailWindow2::placeDuel()
{
    const Point area = contentArea();
    topBack->setWidth(area.x);
    topBack->setHeight(HEADER);
    surrenderButton->setX(area.x - SURRENDER_RIGHT);
    duelHeader->setScale(1);
    duelHeader->setScale(std::min(1.0, (area.x - BESIDE_HEADER) / duelHeader->width()));
    part("pvp_lose_top")->moveTo({area.x / 2, 0});
    description->moveTo({(area.x - description->width()) / 2, HEADER + 10});

    double width = 0;
    for (const Ref<RescuePanel>& panel : panels) {
        panel->setX(width > 0 ? width -= OVERLAP : 0);
        width += panel->getFullWidth();
    }
    const double top = HEADER + description->height();
    panelRow->moveTo({(area.x - width) / 2, top});
    const Rectangle map = offerItems->getBounds(offerItems.get());
    offerItems->moveTo({area.x / 2 - map.center().x, std::min(top + PANELS, area.y - map.height) - map.y});
}

void GameTargetsFailWindow2::showDuel()
{
    AnimHelper::showTop({topBack, surrenderButton, counter, part("pvp_lose_top")}, HEADER)
        .then(Callback(this, &GameTargetsFailWindow2::onTopShown));
    Clip& map = dynamic_cast<Clip&>(*offerItems->getChildAt(0));
    Objects steps;
    for (int i = 0; i < map.numChildren(); ++i)
        steps.push_back(Ref(map.getChildAt(i)));
    after(1, Callback(this, [this, steps] { bumpItems(steps); }));

    Clip& header = *duelHeader;
    const int marks = PVPLoseWindow::leadOf(duel->myScore, duel->foeScore);
    tween(header.need("progress.green"), 1)
        .delay(1.3)
        .width(static_cast<int>(HALF_BAR * (1 - marks / 10.0)))
        .start();
    tween(1)
        .delay(1.3)
        .onUpdate(
            Callback(this,
                     [this, &header](double progress) {
                         header.need<ClipText>("player.txt_score")
                             .setShrinkingText(std::to_string(static_cast<int>(duel->myScore * progress)));
                         header.need<ClipText>("foe.txt_score")
                             .setShrinkingText(std::to_string(static_cast<int>(duel->foeScore * progress)));
                     }))
        .start();
}

}

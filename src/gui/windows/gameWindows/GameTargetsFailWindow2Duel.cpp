#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/hud/Upright.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/rescue/RescuePanel.h"
#include "gui/windows/pvp/PVPLoseWindow.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/SpriteUtils.h"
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
    drawMultiplier();

    Ref<Clip> map = offerItems->addChild($clip("pvp_lose_map_new"));
    map->setScale(0.8);
    UserPVPData::drawMap(*map, true);
    for (int i = 0; i < map->numChildren(); ++i)
        map->getChildAt(i)->setAlpha(0);
}

// How much a win would count by now.
void GameTargetsFailWindow2::drawMultiplier()
{
    const int step = Game::getUser()->getPVP()->getCurrentStep();
    const int index = UserPVPData::getMultiplierAnimIndexByStep(step);
    if (index == 0)
        return;
    const std::string last = std::to_string(index);
    multiplier = AnimHelper::waitingAnim("pvp_wnd_up", {"st_0-" + last, "st_" + last}, 1.8);
    Clip& holder = duelHeader->need<Clip>("anim");
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(multiplier);
}

void GameTargetsFailWindow2::placeDuel()
{
    const Point area = contentArea();
    topBack->setWidth(area.x);
    topBack->setHeight(HEADER);
    duelHeader->setScale(1);
    double below = HEADER;
    if (isUpright()) {
        part("pvp_lose_top")->moveTo({area.x / 2, below});
        below += duelHeader->height() + loweredMiddle(area) / 2;
    } else {
        duelHeader->setScale(std::min(1.0, (area.x - BESIDE_HEADER) / duelHeader->width()));
        part("pvp_lose_top")->moveTo({area.x / 2, 0});
    }
    description->moveTo({(area.x - description->width()) / 2, below + 10});

    double width = 0;
    for (const Ref<RescuePanel>& panel : panels) {
        panel->setX(width > 0 ? width -= OVERLAP : 0);
        width += panel->getFullWidth();
    }
    const double top = below + description->height();
    panelRow->moveTo({(area.x - width) / 2, top});
    const Rectangle map = offerItems->getBounds(offerItems.get());
    offerItems->moveTo({area.x / 2 - map.center().x, std::min(top + PANELS, area.y - map.height) - map.y});
}

void GameTargetsFailWindow2::showDuel()
{
    AnimHelper::showTop({topBack, surrenderButton, counter, part("pvp_lose_top")}, HEADER)
        .then(Callback(this, [this] {
            onTopShown();
            after(0.3, Callback(this, &GameTargetsFailWindow2::showPath));
            after(0.6, Callback(this, &GameTargetsFailWindow2::showScores));
        }));
}

void GameTargetsFailWindow2::showPath()
{
    Clip& map = dynamic_cast<Clip&>(*offerItems->getChildAt(0));
    Objects steps;
    for (int i = 0; i < map.numChildren(); ++i)
        steps.push_back(Ref(map.getChildAt(i)));
    bumpItems(steps);
}

void GameTargetsFailWindow2::showScores()
{
    if (multiplier)
        multiplier->play();
    const int marks = PVPLoseWindow::leadOf(duel->myScore, duel->foeScore);
    tween(duelHeader->need("progress.green"), 1)
        .width(static_cast<int>(HALF_BAR * (1 - marks / 10.0)))
        .start();
    auto count = [this](const char* side, double score) {
        duelHeader->need<ClipText>(side).setShrinkingText(std::to_string(static_cast<int>(score)));
    };
    tween(1)
        .onUpdate(Callback(this,
                           [this, count](double progress) {
                               count("player.txt_score", duel->myScore * progress);
                               count("foe.txt_score", duel->foeScore * progress);
                           }))
        .start();
}

}

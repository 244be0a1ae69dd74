/*
 * Fills a ribbon with a level's targets and, above difficulty 1, a banner for the difficulty. The
 * controller's fight moves and score multiplier choose the layout in the constructor, and the
 * texts filled later depend on the same two values. onMade works in a fixed order: fight texts,
 * title, target cards and last the banner, which pushes down what is already placed.
 */
#include "gui/windows/gameWindows/GameStartRibbon.h"

#include "customDisplayObjects/ClipText.h"
#include "game/GameFieldController.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Numbers.h"
#include "staticData/levels/Level.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double SHOW_TIME = 0.6;
// In the layout's units.
constexpr double TARGETS_STEP = 180;
constexpr double TARGETS_TOP = 20;
constexpr double DIFFICULTY_TOP = -227;
// What makes room for the difficulty.
constexpr double SHIFT = 50;

// A positive count of fight moves is the whole test; with 0 the layout, the texts and the delay
// are the plain ones.
bool isFight(const GameFieldController& controller)
{
    return controller.getFightMoves() > 0;
}

std::string layoutOf(const GameFieldController& controller)
{
    if (!isFight(controller))
        return "ribbon_start";
    return controller.getScoreMult() == 1 ? "pvp_ribbon_start" : "pvp_ribbon_start_next";
}

}

Ref<GameStartRibbon> GameStartRibbon::of(Level& level, GameFieldController& controller, Callback<> onClose)
{
    Ref<GameStartRibbon> ribbon = make<GameStartRibbon>(level, controller, std::move(onClose));
    ribbon->show(false, SHOW_TIME);
    return ribbon;
}

GameStartRibbon::GameStartRibbon(Level& level, GameFieldController& controller, Callback<> onClose)
    : CommonRibbon(layoutOf(controller), level.getDifficulty(), level.getDifficulty() > 1 ? 470 : 400,
                   std::move(onClose)),
      level(&level),
      controller(&controller)
{
}

GameStartRibbon::~GameStartRibbon() = default;

void GameStartRibbon::onMade()
{
    CommonRibbon::onMade();
    if (isFight(*controller))
        tellFight();
    layout->need<ClipText>("title").setShrinkingText($("ribbon_start_title"));
    showTargets();
    if (level->getDifficulty() > 1)
        showDifficulty();
}

double GameStartRibbon::getDelay() const
{
    return isFight(*controller) ? 2 : CommonRibbon::getDelay();
}

void GameStartRibbon::tellFight()
{
    const bool isFirst = controller->getScoreMult() == 1;
    layout->need<ClipText>("pvp_1").setShrinkingText($(isFirst ? "pvp_start_desc" : "pvp_next_level"));
    // The moves are told only at multiplier 1, the same case in which layoutOf picks
    // "pvp_ribbon_start".
    if (isFirst)
        layout->need<ClipText>("pvp_2").setShrinkingText(
            TextFormating::countText("moves", controller->getFightMoves()));
}

void GameStartRibbon::showTargets()
{
    targetsMovie = layout->addChild(make<Clip>());
    const auto& targets = level->getTargets().getNeedObjects();
    // Centres the row in a width of 1000, then shifts it 420 to the left. Three targets take 540,
    // so x is (1000 - 540) / 2 - 420 = -190.
    targetsMovie->moveTo({nearest((1000 - TARGETS_STEP * double(targets.size())) / 2) - 420.0, TARGETS_TOP});
    double x = 0;
    for (const Ref<ObjectCount>& target : targets) {
        Ref<Clip> card = targetsMovie->addChild($clip("target_item_anim"));
        card->setScale(1.25);
        card->setX(x);
        card->need<Clip>("icon").addChild(target->getIconForRibbon());
        auto& count = card->need<ClipText>("count");
        count.setShrinkingText(std::to_string(target->getCount()));
        if (level->getDifficulty() > 1)
            count.setY(count.y() - 10);
        x += TARGETS_STEP;
    }
}

void GameStartRibbon::showDifficulty()
{
    const int difficulty = level->getDifficulty();
    Ref<Clip> banner = layout->addChild($clip("ribbon_difficulty_title"));
    banner->setY(DIFFICULTY_TOP);
    // Any difficulty above 3 leaves both backs hidden.
    banner->need("back_2").setVisible(difficulty == 2);
    banner->need("back_3").setVisible(difficulty == 3);
    auto& text = banner->need<ClipText>("txt");
    text.setShrinkingText($("difficulty_" + std::to_string(difficulty)));
    text.setStroke(AnimHelper::getColorByDifficulty(difficulty));
    // Moves relative to the present place, so this may run only once and only after showTargets
    // has made targetsMovie. The targets go from 20 to 70.
    for (DisplayObject* lower : {&layout->need("title"), static_cast<DisplayObject*>(targetsMovie.get())})
        lower->setY(lower->y() + SHIFT);
}

}

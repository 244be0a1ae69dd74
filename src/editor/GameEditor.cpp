#include "editor/GameEditor.h"

#include "core/Game.h"
#include "game/GameStats.h"
#include "game/LevelStart.h"
#include "gui/containers/MainContainer.h"
#include "platform/base/Run.h"
#include "platform/display/Overlay.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/levels/Levels.h"

#include <cmath>

namespace quenbrook {

namespace {

constexpr double BAR = 40;
constexpr double GAP = 4;

PerRun<bool> isFetched;

}

void GameEditor::init(GameStats* lastStats)
{
    const int score = lastStats ? lastStats->getScore() : 0;
    const Callback<> open = Callback([score] { Overlay::current().addChild(make<GameEditor>(score)); });
    if (*isFetched)
        return open();
    Queries::getLevels(Callback([open](const Value& levels) {
        Game::getStaticData()->getLevels()->parseAmf(levels);
        *isFetched = true;
        open();
    }));
}

void GameEditor::onMade()
{
    OverlayControl::onMade();
    const NativeStage& native = Runtime::current().nativeStage();
    const double width = native.width(), height = native.height();
    addChild(make<Quad>(width, height, 0xDDDDDD));
    addChild(make<OverlayLabel>("Last score: " + std::to_string(lastScore), BAR / 2));
    addChild(make<OverlayButton>(3 * BAR, BAR - GAP, "Close", Callback(this, &GameEditor::close)))
        ->setX(width - 3 * BAR);

    const std::vector<Ref<Level>> levels = Game::getStaticData()->getLevels()->getAllSorted();
    const int columns = int(std::ceil(std::sqrt(double(levels.size()))));
    const double cellWidth = width / std::max(columns, 1), cellHeight = (height - BAR) / std::max(columns, 1);
    for (int i = 0; i < int(levels.size()); ++i) {
        const Ref<Level>& level = levels[size_t(i)];
        auto button = make<OverlayButton>(cellWidth - GAP, cellHeight - GAP, std::to_string(level->getId()),
                                          Callback(this, [this, level] { play(*level); }));
        addChild(button)->moveTo({i % columns * cellWidth, BAR + i / columns * cellHeight});
    }
}

void GameEditor::play(Level& level)
{
    Ref<GameEditor> keep(this);
    removeFromParent(true);
    Game::getMainContainer()->startGame({.level = Ref(&level), .fromEditor = true});
}

void GameEditor::close()
{
    Ref<GameEditor> keep(this);
    removeFromParent(true);
    Game::getMainContainer()->toArea();
}

}

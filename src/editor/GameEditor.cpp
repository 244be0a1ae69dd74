#include "editor/GameEditor.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "editor/LevelBoard.h"
#include "game/GameStats.h"
#include "game/LevelStart.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/Overlay.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/levels/Levels.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

constexpr double BAR = 40;
constexpr double GAP = 4;
constexpr double BUTTON = 120;

PerLoad<bool> isFetched;

}

void GameEditor::init(GameStats* lastStats)
{
    const int score = lastStats ? lastStats->getScore() : 0;
    const Callback<> open = Callback([score] { Overlay::current().addChild(make<GameEditor>(score)); });
    if (*isFetched)
        return open();
    Queries::getLevels(inThisLoad([open](const Value& levels) {
        Game::getStaticData()->getLevels()->parseAmf(levels);
        *isFetched = true;
        open();
    }));
}

void GameEditor::onMade()
{
    OverlayControl::onMade();
    showLevels();
}

void GameEditor::startPage(const std::string& title, const std::string& wayBack, Callback<> onBack)
{
    if (page)
        page->removeFromParent(true);
    const NativeStage& native = Runtime::current().nativeStage();
    page = addChild(make<Sprite>());
    page->addChild(make<Quad>(native.width(), native.height(), 0xDDDDDD));
    page->addChild(make<OverlayLabel>(title, BAR / 2));
    page->addChild(make<OverlayButton>(BUTTON, BAR - GAP, wayBack, std::move(onBack)))
        ->setX(native.width() - BUTTON);
}

void GameEditor::showLevels()
{
    startPage("Last score: " + std::to_string(lastScore), "Close", Callback(this, &GameEditor::close));
    const double width = page->width(), height = page->height() - BAR;
    const std::vector<Ref<Level>> levels = Game::getStaticData()->getLevels()->getAllSorted();
    const int columns = std::max(1, int(std::ceil(std::sqrt(double(levels.size())))));
    const double cellWidth = width / columns, cellHeight = height / columns;
    for (int i = 0; i < int(levels.size()); ++i) {
        const Ref<Level>& level = levels[size_t(i)];
        auto button = make<OverlayButton>(cellWidth - GAP, cellHeight - GAP, std::to_string(level->getId()),
                                          Callback(this, [this, level] { showLevel(*level); }));
        page->addChild(button)->moveTo({i % columns * cellWidth, BAR + i / columns * cellHeight});
    }
}

void GameEditor::showLevel(Level& level)
{
    startPage("Level " + std::to_string(level.getId()), "Levels", Callback(this, &GameEditor::showLevels));
    const double width = page->width(), height = page->height() - BAR;
    auto onPlay = [this, level = Ref(&level)] { play(*level); };
    page->addChild(make<OverlayButton>(BUTTON, BAR - GAP, "Play", Callback(this, onPlay)))
        ->setX(width - 2 * BUTTON - GAP);
    const Point size{level.getWidth() * LevelBoard::CELL, level.getHeight() * LevelBoard::CELL};
    const double scale = std::min(width / size.x, height / size.y);
    Ref<LevelBoard> board = page->addChild(make<LevelBoard>(level));
    board->setScale(scale);
    board->moveTo({(width - size.x * scale) / 2, BAR + (height - size.y * scale) / 2});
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

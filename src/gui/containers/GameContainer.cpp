#include "gui/containers/GameContainer.h"

#include "core/Game.h"
#include "game/GameConst.h"
#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/pvp/PVPGameFieldController.h"
#include "gui/components/ClipLoader.h"
#include "gui/hud/PVPProgressPanel.h"
#include "gui/hud/Upright.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "gui/windows/LoaderWindow.h"
#include "gui/windows/gameWindows/GameStartRibbon.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Image.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"

#include <cmath>

namespace quenbrook {

namespace {

constexpr double CELL = 128;
constexpr int CELLS = 9;
constexpr double BOARD = CELL * CELLS;
constexpr double MATRIX_BORDER = 10;
constexpr double PVP_PANEL = 50;

// The background at scale 1
constexpr double BACK_WIDTH = 900;
constexpr double BACK_HEIGHT = 600;
constexpr double PICTURE_SCALE = 1.6;

constexpr double PARKED_TARGETS = -300;

// Seconds
constexpr double PANELS = 0.5;
constexpr double BOARD_FALL = 1;
constexpr double RIBBON = 1.5;

double nearest(double value)
{
    return std::floor(value + 0.5);
}

}

GameContainer::GameContainer(LevelStart start) : start(std::move(start)) {}

GameContainer::~GameContainer() = default;

void GameContainer::startGame()
{
    addBack();
    content = addChild(make<Clip>());
    controller = Ref(GameFieldController::startGame(start, *this));
    addPanels();
    onStageResize();
    parkPanels();
}

void GameContainer::startGamePVP(PVPFightController& fight)
{
    pvp = true;
    addBack();
    content = addChild(make<Clip>());
    controller = Ref(PVPGameFieldController::startGame(fight, *this));
    addPanels();
    pvpProgressPanel = addChild(make<PVPProgressPanel>(fight));
    pvpProgressPanel->setAlpha(0);
    onStageResize();
    parkPanels();
}

void GameContainer::addBack()
{
    back = addChild(make<Clip>());
    back->addChild($clip("game_back_img"));
    if (start.userMap)
        back->addChild(start.userMap->getMap()->getMapMovie(1, Callback(this, &GameContainer::onMapPicture)));
}

void GameContainer::onMapPicture(ClipLoader& picture)
{
    if (Ref<Image> blurred = SpriteUtils::getBlurred(picture, 3)) {
        blurred->setScale(PICTURE_SCALE);
        back->addChild(blurred);
    }
    picture.removeFromParent(true);
    scaleBack();
}

void GameContainer::addPanels()
{
    boostsPanel = addChild(make<BoostsPanel>(*controller));
    targetsPanel = addChild(make<TargetsPanel>(*controller));
}

void GameContainer::parkPanels()
{
    const Stage& stage = *Game::getStage();
    if (isUpright()) {
        boostsPanel->setY(stage.stageHeight() + boostsPanel->height());
        targetsPanel->setY(PARKED_TARGETS);
    } else {
        boostsPanel->setX(stage.stageWidth() + boostsPanel->width());
        targetsPanel->setX(PARKED_TARGETS);
    }
}

void GameContainer::onStageResize()
{
    if (!content)
        return;
    // Their ways led to places of the old screen.
    boostsSlide.stop();
    targetsSlide.stop();
    boostsPanel->onStageResize();
    targetsPanel->onStageResize();
    if (pvpProgressPanel)
        pvpProgressPanel->onStageResize();
    placeBoard();
    scaleBack();
}

void GameContainer::placeBoard()
{
    Rectangle board = {-MATRIX_BORDER, -2 * MATRIX_BORDER, BOARD + 2 * MATRIX_BORDER,
                       BOARD + 4 * MATRIX_BORDER};
    // Upright, the bar of a duel lies above the board, where there is room.
    if (pvp && !isUpright()) {
        board.x -= PVP_PANEL;
        board.width += PVP_PANEL;
    }
    const PanelMargins one = boostsPanel->offset(), other = targetsPanel->offset();
    const double x = one.left + other.left, y = one.top + other.top;
    const double width = Game::getStage()->stageWidth() - x - one.right - other.right;
    const double height = Game::getStage()->stageHeight() - y - one.bottom - other.bottom;
    const double scale = std::min(width / board.width, height / board.height);
    content->setScale(scale);
    content->moveTo({nearest((width - board.width * scale) / 2) + x - board.x * scale,
                     nearest((height - board.height * scale) / 2) + y - board.y * scale});
}

void GameContainer::scaleBack()
{
    const Stage& stage = *Game::getStage();
    back->setScale(std::max(stage.stageWidth() / BACK_WIDTH, stage.stageHeight() / BACK_HEIGHT));
}

void GameContainer::startGameAnimation()
{
    placeCanvas();
    isIntro = true;
    LoaderWindow::show();
    after(PANELS, Callback(this, &GameContainer::slidePanelsIn));
    after(PANELS, Callback(this, &GameContainer::dropBoardIn));
    after(RIBBON, Callback(this, &GameContainer::showStartRibbon));
}

// The cells in use stand in the middle of the board.
void GameContainer::placeCanvas()
{
    GameFieldCanvas& canvas = *controller->getCanvas();
    const Level& level = *controller->getLevel();
    canvas.setVisible(false);
    canvas.moveTo({nearest((CELLS - level.getLastNotEmptyX() - level.getFirstNotEmptyX() - 1) * CELL / 2),
                   nearest((CELLS - level.getLastNotEmptyY() - level.getFirstNotEmptyY() - 1) * CELL / 2)});
    content->addChild(canvas);
    canvas.lock();
}

void GameContainer::slidePanelsIn()
{
    auto slide = [](Clip& panel, Point place) {
        return tween(&panel, PANELS).x(place.x).y(place.y).ease(backOut());
    };
    startIn(boostsSlide, slide(*boostsPanel, boostsPanel->place()));
    startIn(targetsSlide, slide(*targetsPanel, targetsPanel->place()));
    if (pvpProgressPanel)
        tween(pvpProgressPanel, PANELS).alpha(1).ease(backOut()).start();
}

void GameContainer::dropBoardIn()
{
    GameFieldCanvas& canvas = *controller->getCanvas();
    const double y = canvas.y();
    canvas.setVisible(true);
    tween(canvas, BOARD_FALL).y(-canvas.height() / 2, y).alpha(0, 1).ease(bounceOut).start();
}

void GameContainer::showStartRibbon()
{
    GameStartRibbon::of(*controller->getLevel(), *controller, Callback(this, &GameContainer::onRibbonClosed));
}

void GameContainer::onRibbonClosed()
{
    controller->onStart();
    if (start.userMap && start.userMap->getModeId() == MapMode::ROTATED)
        turnUpsideDown();
    endIntro();
}

void GameContainer::endIntro()
{
    if (std::exchange(isIntro, false))
        LoaderWindow::hide();
}

void GameContainer::turnUpsideDown()
{
    GameFieldCanvas& canvas = *controller->getCanvas();
    const Level& level = *controller->getLevel();
    canvas.setY(nearest((CELLS + level.getLastNotEmptyY() + level.getFirstNotEmptyY() + 1) * CELL / 2));
    canvas.setScaleY(-1);
}

void GameContainer::setScoreText(int score)
{
    if (!start.fromEditor && !start.fromTestLevels)
        return;
    if (!scoreTextField) {
        scoreTextField = addChild(make<TextField>(width(), 22));
        TextFormat format = scoreTextField->format();
        format.bold = true;
        format.horizontalAlign = HorizontalAlign::Left;
        format.verticalAlign = VerticalAlign::Bottom;
        scoreTextField->setFormat(format);
        scoreTextField->setAutoSize(AutoSize::Both);
    }
    scoreTextField->setText(std::to_string(score));
}

void GameContainer::free()
{
    removeFromParent();
    endIntro();
    auto end = [](auto& panel) {
        if (auto ended = std::exchange(panel, nullptr))
            ended->free();
    };
    end(targetsPanel);
    end(boostsPanel);
    end(pvpProgressPanel);
    GameFieldController::finishGame();
    dispose();
}

}

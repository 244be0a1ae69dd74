#include "global/Cheats.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/logic/LogicRandomShake.h"
#include "global/controllers/MainController.h"
#include "global/logs/GlobalSettings.h"
#include "global/logs/Log.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "otherutils/EventController.h"
#include "otherutils/TextEmbeding.h"
#include "platform/base/Text.h"
#include "platform/controls/TextInput.h"
#include "platform/display/Display.h"
#include "platform/display/Overlay.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "staticData/levels/Level.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr double BUTTON_WIDTH = 180;
constexpr double BUTTONS_OFFSET = 25;
constexpr double inputHeight = 20;
constexpr double labelHeight = 25;

struct CommandButton {
    const char* text;
    const char* command;
    const char* skin;
    bool isOnMobile = true;
};

constexpr CommandButton commandButtons[] = {
    {"Editor", "editor", CommonButtonType::BLUE, false}, {"Win", "win", CommonButtonType::GREEN},
    {"Win Sb", "winsb", CommonButtonType::GREEN},        {"Lose", "lose", CommonButtonType::RED},
    {"Close", "close", CommonButtonType::RED},           {"Online", "online", CommonButtonType::GREEN},
};

}

Cheats::Cheats() = default;

Cheats::~Cheats() = default;

void Cheats::onMade()
{
    Clip::onMade();
    makeInput();
    makeButtons();
    makeLogView();
    EventController::addEventListener(Game::getStage(), Stage::RESIZE, Callback(this, &Cheats::onResize));
    EventController::addEventListener(Game::getStage(), KeyboardEvent::KEY_UP,
                                      Callback(this, &Cheats::onKeyUp));
}

void Cheats::makeButtons()
{
    double x = BUTTONS_OFFSET;
    for (const CommandButton& description : commandButtons) {
        if (BUILD_MOBILE && !description.isOnMobile)
            continue;
        auto onClick = [this, command = description.command] {
            run(command);
            hide();
        };
        Ref<CommonButton> button =
            addChild(CommonButton::text(description.text, description.skin, Callback(this, onClick)));
        button->setScale(BUILD_MOBILE ? 0.75 : 0.35);
        button->setWidth(BUTTON_WIDTH);
        button->alignContentByWidth();
        button->moveTo({x, BUTTONS_OFFSET});
        x += button->width() + BUTTONS_OFFSET;
    }
}

void Cheats::makeLogView()
{
    // Below the buttons; the overlay counts in pixels.
    NativeStage& native = Runtime::current().nativeStage();
    double scale = Game::getStage()->display().contentScaleFactor();
    nativeContainer = make<Sprite>();
    nativeContainer->setY((BUILD_MOBILE ? 100 : 60) * scale);
    double height = native.height() - nativeContainer->y() - labelHeight;
    logView = nativeContainer->addChild(
        make<OverlayTextArea>(native.width() / 2.0, height, BUILD_MOBILE ? 18.0 : 12.0));
    logView->setY(labelHeight);
    label = nativeContainer->addChild(make<OverlayLabel>("", 14));
}

void Cheats::makeInput()
{
    Ref<Quad> background = make<Quad>(10, 10, 0x000000);
    background->setAlpha(0.5);
    input = addChild(make<TextInput>());
    input->setBackground(background);
    input->setPaddings(4, 2, 0, 2);
    input->setMaxChars(80);
    input->setRestrict("A-Za-z0-9 ");
    TextFormat format;
    format.font = TextEmbeding::FONT_COMMON;
    format.size = 16;
    format.color = 0xFFFFFF;
    format.horizontalAlign = HorizontalAlign::Left;
    input->setEditor(format);
    EventController::addEventListener(input.get(), TextInput::ENTER, Callback(this, [this] {
                                          run(input->text());
                                          hide();
                                      }));
    onResize();
}

void Cheats::onResize()
{
    input->setSize(Game::getStage()->stageWidth(), inputHeight);
}

void Cheats::show()
{
    if (!Game::getStage())
        return;
    logView->setText(*GlobalSettings::log);
    logView->scrollToEnd();
    Game::getStage()->addChild(*this);
    Overlay::current().addChild(*nativeContainer);
    input->setText("");
    input->setFocus();
    shown = true;
}

void Cheats::hide()
{
    removeFromParent();
    nativeContainer->removeFromParent();
    shown = false;
}

void Cheats::mobileShow()
{
    Cheats* console = Game::getCheats();
    if (!console || !Game::getUser()->isTester())
        return;
    if (console->isShown())
        console->hide();
    else
        console->show();
}

void Cheats::onKeyUp(KeyboardEvent& event)
{
    if (event.keyCode == KeyCode::BELOW_ESCAPE)
        mobileShow();
}

void Cheats::updateLastLevel(const Level& level)
{
    label->setText("Last level : " + std::to_string(level.getId()));
}

void Cheats::run(const std::string& text)
{
    log("Command: " + text);
    std::vector<std::string> words = split(text, " ");
    std::string command = lower(words[0]);
    int number = words.size() > 1 ? Value(words[1]).toInt() : 0;
    if (command == "win")
        Game::getMainController()->testWin();
    else if (command == "winsb")
        Game::getMainController()->testWin(true);
    else if (command == "lose")
        Game::getMainController()->testLose();
    else if (command == "editor" && !BUILD_MOBILE)
        Game::getMainContainer()->toEditor();
    else if (command == "online")
        Queries::online();
    else if (command == "offer")
        Queries::testOffer(number);
    else if (command == "close")
        hide();
    else if (GameContainer* screen = Game::getMainContainer()->getGameContainer();
             screen && screen->getController())
        runInLevel(*screen->getController(), command, number);
}

void Cheats::runInLevel(GameFieldController& level, const std::string& command, int number)
{
    GameContainer* screen = level.getContainer();
    if (command == "moves")
        level.getStats()->setMovesCheat(number);
    else if (command == "combo")
        level.getCanvas()->setDestroyedComboCount(number);
    else if (command == "shake")
        level.getCanvas()->randomShakeMatrix(true);
    else if (command == "showboost" && screen)
        screen->getTargetsPanel()->showHelper();
    else if (command == "idle" && screen)
        screen->getTargetsPanel()->getContent()->need<ClipAnim>("character").gotoAndPlay("idle");
}

void Cheats::dispose()
{
    nativeContainer->removeFromParent(true);
    Clip::dispose();
}

}

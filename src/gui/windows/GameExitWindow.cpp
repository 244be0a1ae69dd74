/*
 * Asks whether to leave the game, beside a person whose pictures are loaded first. The window is
 * made at once but shown only when both pictures have settled. onMade leaves the parts transparent
 * and the window locked; after the shades, showParts unlocks it and brings the parts in. Each
 * answer runs its callback and then hides the window.
 */
#include "gui/windows/GameExitWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/base/Text.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double PERS_SCALE = 3;
constexpr double PERS_HEIGHT = 400;
// On the baker, where his own face is.
constexpr Point FACE{354, 91};
constexpr double FACE_SCALE = 2;

}

Ref<GameExitWindow> GameExitWindow::of(Callback<> onExit, Callback<> onResume)
{
    auto window = make<GameExitWindow>(std::move(onExit), std::move(onResume));
    Ref<ClipLoader> person = ClipLoader::of("img/fortune/fortune_pers.png", PERS_SCALE);
    Ref<ClipLoader> face = ClipLoader::of("img/fortune/lose_face.png", FACE_SCALE);
    face->moveTo(FACE);
    window->pers->addChild(person);
    // Added after the person, so that it covers the face in that picture.
    window->pers->addChild(face);
    window->takePlace();
    all<void>({person->whenSettled(), face->whenSettled()})
        .then(Callback(window.get(), [window = window.get()] { window->show(false, 0); }));
    return window;
}

GameExitWindow::GameExitWindow(Callback<> onExit, Callback<> onResume)
    : ShadeWindow($clip("game_exit_content"), {.onCloseBtn = onResume}),
      onExit(std::move(onExit)),
      onResume(std::move(onResume))
{
}

void GameExitWindow::onMade()
{
    ShadeWindow::onMade();
    title->need<ClipText>("title").setShrinkingText($("exit_title"));
    part<ClipText>("txt_desc")->setShrinkingText($("exit_game_desc"));
    answer(*exitButton, $("yes"), onExit);
    answer(*playButton, $("no"), onResume);
    for (const Ref<DisplayObject>& part :
         Objects{title, description, pers, playButton, exitButton, closeButton})
        part->setAlpha(0);
    // The buttons can't be seen yet, so the window stays locked until showParts.
    lockWindow();
}

void GameExitWindow::answer(Clip& button, const std::string& text, Callback<> callback)
{
    button.need<ClipText>("txt").setShrinkingText(upper(text));
    button.setOnClickCallback(Callback(this, [this, callback] {
        callback();
        hide();
    }));
}

void GameExitWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    // The person is (400 - 10) * 3 = 1170 high, less the 150 that sink below the edge. In an area
    // 1000 high that gives y = -20.
    pers->moveTo({area.x / 2 - 375, area.y - (PERS_HEIGHT - 10) * PERS_SCALE + 150});
    arrangeOkBtn(*playButton);
    arrangeOkBtn(*exitButton, true);
}

void GameExitWindow::onShow()
{
    showShades().then(Callback(this, &GameExitWindow::showParts));
}

void GameExitWindow::showParts()
{
    unlockWindow();
    AnimHelper::showTop({title, closeButton}, 150);
    showPers(pers.get());
    // The delays all count from now, so the parts follow each other by 0.2 seconds.
    after(0.2, Callback(this, [this] { showAlpha(); }));
    after(0.4, Callback(this, [this] { showClip(*playButton); }));
    after(0.6, Callback(this, [this] { showClip(*exitButton); }));
}

}

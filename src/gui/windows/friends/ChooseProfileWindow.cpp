/*
 * Lets the player choose between the current progress and that of a network account, shown side by
 * side. of() opens the window, or decides at once for a beginner. Keeping the current profile
 * simply closes the window and runs onClose. Taking the other needs a confirmation and swaps the
 * close callback, so one of the two callbacks runs at the end, not both.
 */
#include "gui/windows/friends/ChooseProfileWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "gui/MapPreloader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "staticData/StaticData.h"
#include "staticData/userLevels/GameLevels.h"
#include "swfParser/Builders.h"
#include "userData/Player.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

// Whoever is no further has nothing to lose.
constexpr int LAST_BEGINNER_LEVEL = 2;
constexpr double PICTURE_WIDTH = 80;
constexpr double FULL_BAR = 324;

// Experience of 50 out of 200 gives 81 of 324. More than is needed is cut to a full bar, and a
// level that needs nothing also shows a full one, which avoids a division by zero.
double barWidth(int exp, int needed)
{
    return needed > 0 ? std::clamp(std::floor(double(exp) / needed * FULL_BAR), 0.0, FULL_BAR) : FULL_BAR;
}

}

Ref<ChooseProfileWindow> ChooseProfileWindow::of(const std::string& network, const Value& account,
                                                 Callback<> onChooseNetwork, Callback<> onClose)
{
    // No window is made in this case: the network is chosen before of() returns, onClose is not
    // called, and the caller gets null.
    if (Game::getUser() && Game::getUser()->getLevel() <= LAST_BEGINNER_LEVEL) {
        onChooseNetwork();
        return nullptr;
    }
    Ref<Clip> content = $clip("choose_profile_content");
    // On mobile the scale depends on the size of the content, so the content is made before the
    // window.
    const double scale = BUILD_MOBILE ? scaleToFit(*content, 50) : 0.4;
    auto window = make<ChooseProfileWindow>(content, CommonWindowOptions{.params = {.contentScale = scale}},
                                            network, account, onChooseNetwork);
    // Stands for every way of closing, until takeNetwork replaces it.
    window->setOnCloseCallback(std::move(onClose));
    // A preloader that covers the screen would hide the question, so it is told to stop before the
    // window shows.
    if (MapPreloader* curtain = MapPreloader::getInstance())
        curtain->setCovering(false);
    window->show();
    return window;
}

ChooseProfileWindow::ChooseProfileWindow(Ref<Clip> content, CommonWindowOptions options, std::string network,
                                         Value account, Callback<> onChooseNetwork)
    : CommonWindow(std::move(content), std::move(options)),
      network(std::move(network)),
      account(std::move(account)),
      onChooseNetwork(std::move(onChooseNetwork))
{
}

void ChooseProfileWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("choose_profile_title"));
    part<ClipText>("text")->setShrinkingText($("what_is_it"));
    part<Clip>("btn_info")->setOnClickCallback(Callback(this, &ChooseProfileWindow::explain));

    const UserData& user = *Game::getUser();
    drawColumn(0,
               {.level = user.getLevel(),
                .exp = user.getExp(),
                .name = user.getName(),
                .description = $("ch_desc_0"),
                .avatar = user.getAvatar(PICTURE_WIDTH)},
               Callback(this, [this] { hide(); }));
    // drawColumn writes a name into both columns, so the one for the current profile is hidden
    // afterwards.
    part("item_0.user_name")->setVisible(false);

    // The subtraction is signed and 64 bits wide. If the account's time is ahead of the clock, say
    // 1600 against 1000, the result is 0 and not a huge unsigned number.
    const int away = int(std::max<int64_t>(0, int64_t(GameTimer::get()) - account["rt"].toUint()));
    drawColumn(1,
               {.level = account["level"].toInt(),
                .exp = account["exp"].toInt(),
                .name = account["un"].text().value_or(""),
                .description = $("ch_desc_1", TextFormating::getCharNumericTime(away, true, {}, 1)),
                .avatar = Player::avatarOf(account["avatar"].text().value_or(""), {.width = PICTURE_WIDTH})},
               Callback(this, &ChooseProfileWindow::askForNetwork));
}

// Fills "item_0" or "item_1"; the number also picks the title's text. Experience is measured
// against what the profile's own level needs, so the two bars have different full values.
void ChooseProfileWindow::drawColumn(int number, const Progress& progress, OnTouch onChoose)
{
    const Ref<Clip> column = part<Clip>("item_" + std::to_string(number));
    auto write = [&](const char* name, const std::string& text) {
        column->need<ClipText>(name).setShrinkingText(text);
    };
    write("title", $("ch_title_" + std::to_string(number)));
    write("desc", progress.description);
    write("user_name", progress.name);
    const GameLevel& level = *Game::getStaticData()->getGameLevels()->getGameLevelById(progress.level);
    write("progress.level", std::to_string(level.getLevel()));
    write("progress.exp", std::to_string(progress.exp));
    column->need("progress.bar").setWidth(barWidth(progress.exp, level.getExp()));

    auto& holder = column->need<Clip>("ava.ava");
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(progress.avatar);
    CommonButton::text($("choose"), CommonButtonType::GREEN, std::move(onChoose))
        ->replaceClip(*column, "btn");
}

void ChooseProfileWindow::explain()
{
    InfoWindow::ofOk($("attention"),
                     $("choose_profile_info_sn", BuildSettings::current()->getFullSnName(network)));
}

void ChooseProfileWindow::askForNetwork()
{
    // The buttons start without callbacks, because the callbacks need the question window and that
    // needs the buttons first.
    Ref<CommonButton> yes = CommonButton::yes({}, CommonButtonType::RED);
    Ref<CommonButton> no = CommonButton::no({}, CommonButtonType::GREEN);
    Ref<InfoWindow> question =
        InfoWindow::of($("attention"), $("change_profile_desc"), {.buttons = {yes, no}});
    // The question is captured as a plain pointer, since a Ref in the callback of its own button
    // could keep it alive in a circle.
    yes->setOnClickCallback(Callback(this, [this, question = question.get()] {
        question->hide();
        takeNetwork();
    }));
    no->setOnClickCallback(Callback(this, [this, question = question.get()] {
        question->hide();
        // Declining also closes this window, which keeps the current profile and runs onClose; the
        // player does not return to the choice.
        hide();
    }));
}

void ChooseProfileWindow::takeNetwork()
{
    // Must come before hide, which would otherwise end in onClose as if the current profile had
    // been kept.
    setOnCloseCallback(onChooseNetwork);
    hide();
}

}

#include "gui/windows/gameWindows/enter/EnterModes.h"

#include "controllers/ChangeModeController.h"
#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/ParticleTrail.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/quests/CardClip.h"
#include "gui/windows/changeMode/ChangeModeTutorWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/quests/UserQuests.h"
#include "utils/Bezye.h"

namespace quenbrook {

namespace {

constexpr int CARDS = 3;
constexpr double cardStep = 0.15;

// How far each card jumps out of its place, and how large it is then.
struct Jump {
    Point way;
    double scale;
};
constexpr Jump jumps[CARDS] = {{{-25, -80}, 2}, {{0, 0}, 1.5}, {{50, -50}, 1.5}};

bool wantsOther(const UserMap* userMap, const MapMode* needMode, const MapMode* forced)
{
    if (!userMap || !needMode || forced || needMode == userMap->getMode())
        return false;
    return needMode != MapMode::ALL_PHENOMS->get() || !userMap->hasPhenomenon();
}

}

EnterModes::EnterModes(Clip& center, UserMap* userMap, MapMode* needMode, MapMode* forced,
                       Callback<> hideWindow)
    : center(&center),
      userMap(userMap),
      needMode(needMode),
      forced(forced),
      hideWindow(std::move(hideWindow)),
      needCards(userMap && !userMap->getOffer() && !TutorController::isTutor()),
      needHelp(wantsOther(userMap, needMode, forced)),
      changeButton(&center.need<ButtonClipOver>("btn_change"))
{
}

EnterModes::~EnterModes() = default;

void EnterModes::onMade()
{
    Disposable::onMade();
    changeButton->setVisible(false);
    changeButton->setOnClickCallback(Callback(this, &EnterModes::onChange));
    center->need<ClipText>("txt_change_mode").setShrinkingText($("change_mode"));
    if (!needCards || forced)
        for (const char* part : {"txt_change_mode", "mode_change_panel"})
            center->need(part).setVisible(false);
    if (needCards)
        drawCards();
    if (needHelp)
        drawHelp();
    else
        center->need("mode_icon").setVisible(false);
}

void EnterModes::drawCards()
{
    std::vector<Ref<MapMode>> modes = userMap->getNextModes(0, CARDS - 1);
    if (forced)
        modes = {forced};
    for (int i = 0; i < std::min<int>(CARDS, modes.size()); ++i) {
        Clip& place = center->need<Clip>("card_" + std::to_string(i));
        Ref<CardClip> card = place.addChild(make<CardClip>(*userMap->getMap(), *modes[i]));
        card->setAlpha(0);
        cards.push_back(card);
        if (!BUILD_MOBILE)
            Hint::textHint(card.get(), modes[i]->getName());
    }
}

void EnterModes::drawHelp()
{
    ClipText& label = center->need<ClipText>("txt_change_mode");
    label.setShrinkingText($("change_mode_for"));
    Clip& icon = center->need<Clip>("mode_icon");
    icon.addChild(Settings::getGameEnterModeImage(needMode->getId(), 1.8));
    const Rectangle text = label.textBounds();
    icon.moveTo({label.x() + text.right() + 20 + 64, label.y() + text.center().y});
    Hint::textHint(&icon, needMode->getName());
    center->need<ClipText>("txt_top").setShrinkingText($("change_mode_help"));
}

void EnterModes::onChange()
{
    Game::getChangeModeController()->showWindow(*userMap, needMode.get(), GameEnterWindow2::getTask(),
                                                hideWindow);
}

void EnterModes::showChangeButton()
{
    if (!needCards || forced)
        return;
    changeButton->setVisible(true);
    Timeline popping;
    popping.append(tween(changeButton, 0.21).alpha(0, 1).scale(1.7, 0.87).ease(circOut));
    popping.append(tween(changeButton, 0.18).scale(1).ease(circOut));
    popping.owner(this).play();
}

void EnterModes::showCards()
{
    const int count = static_cast<int>(cards.size());
    for (int i = count - 1; i >= 0; --i) {
        CardClip& card = *cards[i];
        const auto& [way, scale] = jumps[i];
        Timeline jump;
        jump.append(tween(card, 0.18).alpha(0, 1).scale(0.28, scale).x(way.x).y(way.y).ease(cubicOut));
        jump.append(tween(card, 0.18).scale(1).x(0).y(0).ease(cubicIn));
        jump.delay(cardStep * (count - 1 - i)).owner(&card).play();
    }
    after(cardStep * count + 0.36, Callback(this, &EnterModes::onCardsShown));
}

void EnterModes::onCardsShown()
{
    if (!checkTutor())
        after(0.8, Callback(this, &EnterModes::showWay));
}

bool EnterModes::checkTutor()
{
    const UserData& user = *Game::getUser();
    if (!needCards || forced || user.getLevel() < *Settings::MODE_LEVEL ||
        user.getSettings()->wasTutor(UserSettings::Tutor::CHANGE_MODE) ||
        !user.getQuests()->getMainQuestForMapNotCurrentMode(*userMap))
        return false;
    if (Ref<ClipAnim> arrow = $anim("tutor_arrow")) {
        arrow->setScale(2);
        arrow->setTouchable(false);
        arrow->moveTo({changeButton->x(), changeButton->y() - 20});
        center->addChild(arrow);
    }
    ChangeModeTutorWindow::of()->setOnCloseCallback(
        Callback(this, [this] { after(0.5, Callback(this, &EnterModes::showWay)); }));
    return true;
}

void EnterModes::showWay()
{
    if (!needHelp || !needCards)
        return;
    const Point from = SpriteUtils::translateCoords(center->need("card_0"), *center, {0, 50});
    const Point to{changeButton->x(), changeButton->y()};
    Ref<ClipAnim> star = $anim("super_boom_strike", {}, "idle");
    if (!star)
        return;
    Game::getSoundController()->playMagic();
    star->setScale(2);
    const ParticleTrail trail(*center, star, "particle_sboom", "hud_new/particles/super_boom.png", from);
    trail.fly(Bezye::through(from, to - Point{100, 100}, to), 2).then(Callback(this, [star, trail] {
        tween(star, 0.5).scale(5).start();
        trail.end(0.5);
    }));
}

}

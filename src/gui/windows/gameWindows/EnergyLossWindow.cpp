#include "gui/windows/gameWindows/EnergyLossWindow.h"

#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "platform/display/Filter.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int PERS = 7;
constexpr double PERS_SCALE = 3;
constexpr double PERS_HEIGHT = 400;
// On the baker, where his own face is.
constexpr Point FACE{354, 91};
constexpr double FACE_SCALE = 2;

}

EnergyLossWindow::EnergyLossWindow(const std::string& className, const std::string& animName, int energy,
                                   Callback<> onCloseBtn)
    : ShadeWindow($clip(className), {.onCloseBtn = std::move(onCloseBtn)}), animName(animName), energy(energy)
{
}

EnergyLossWindow::~EnergyLossWindow() = default;

void EnergyLossWindow::onMade()
{
    ShadeWindow::onMade();
    part<ClipText>("title.title")->setShrinkingText($("exit_title"));
    crackAnim = $anim("energy_crack", {}, animName + "_open");
    crackAnim->playSequence({animName + "_open", animName + "_idle"});
    crackAnim->stop();
    crackAnim->setScale(2);
    if (energy > 0) {
        Ref<Clip> figure = $clip("fail_energy_text");
        figure->need<ClipText>("text").setShrinkingText("-" + std::to_string(energy));
        crackAnim->replaceBone("text", figure);
    }
    anim->addChild(crackAnim);
    for (DisplayObject* later :
         std::initializer_list<DisplayObject*>{title.get(), pers.get(), anim.get(), btnPlay.get()})
        later->setAlpha(0);
    lockWindow();
}

void EnergyLossWindow::showWhenLoaded()
{
    Ref<ClipLoader> person = Settings::getPersonMovie(PERS, PERS_SCALE, true);
    Ref<ClipLoader> face = Settings::getSadFace(FACE_SCALE);
    face->moveTo(FACE);
    pers->addChild(person);
    pers->addChild(face);
    takePlace();
    // A level must be left also where there is no picture.
    all<void>({person->whenSettled(), face->whenSettled()}).then(Callback(this, [this] { show(false, 0); }));
}

void EnergyLossWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    pers->moveTo({0, contentArea().y - (PERS_HEIGHT - 10) * PERS_SCALE + 150});
    arrangeOkBtn(*btnPlay);
}

void EnergyLossWindow::placeAnim(const DisplayObject& above)
{
    const double top = above.getBounds(&getContent()).bottom();
    anim->moveTo({contentArea().x / 2, (top + contentArea().y) / 2 - 50});
}

void EnergyLossWindow::showBaker()
{
    // As one picture: her own face must not shine through.
    pers->setFilter(make<ColorMatrixFilter>());
    showPers(pers.get()).then(Callback(this, [this] { pers->setFilter(nullptr); }));
}

void EnergyLossWindow::startAnim()
{
    anim->setAlpha(1);
    crackAnim->play();
}

}

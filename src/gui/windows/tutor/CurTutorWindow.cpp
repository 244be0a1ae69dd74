#include "gui/windows/tutor/CurTutorWindow.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

Ref<CurTutorWindow> CurTutorWindow::of(Lesson& lesson, bool firstTutor)
{
    auto window = make<CurTutorWindow>(lesson, !firstTutor);
    window->show(false, 0);
    return window;
}

CurTutorWindow::CurTutorWindow(Lesson& lesson, bool needCheckBox)
    : ShadeWindow($clip("cur_tutor_content")), curTutorObject(&lesson), needCheckBox(needCheckBox)
{
}

void CurTutorWindow::onMade()
{
    title->need<ClipText>("title").setShrinkingText(curTutorObject->getTitle());
    description->setShrinkingText(curTutorObject->getText());
    anim->addChild(curTutorObject->getTutorAnim());
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
    checkBox->setVisible(needCheckBox);
    if (needCheckBox)
        drawCheckBox();
    for (DisplayObject* later : std::initializer_list<DisplayObject*>{back.get(), title.get(), anim.get(),
                                                                      description.get(), checkBox.get()})
        later->setAlpha(0);
    okButton->setVisible(false);
    ShadeWindow::onMade();
    lockWindow();
}

void CurTutorWindow::drawCheckBox()
{
    checkBox->need<ClipText>("text").setShrinkingText($("dont_show_this_tutor"));
    auto& checker = checkBox->need<Clip>("checker");
    auto& check = checker.need("check");
    check.setVisible(Game::getUser()->isTutorDisabled());
    checker.setOnClickCallback(Callback(this, [&check] {
        check.setVisible(!check.visible());
        Game::getUser()->setDisableTutor(check.visible());
    }));
}

void CurTutorWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    constexpr double top = 150, animHeight = 300, margin = 100;
    const Point area = contentArea();
    back->setWidth(area.x);
    back->setHeight(area.y);
    checkBox->moveTo({area.x / 2, area.y - 50 - checkBox->height()});
    anim->moveTo({area.x / 2, top + (checkBox->y() - top - animHeight) / 2});
    description->setY(anim->y() + animHeight);
    okButton->moveTo({area.x - okButton->width() / 2 - margin, area.y - okButton->height() / 2 - margin});
}

void CurTutorWindow::onShow()
{
    tween(back, 0.5).alpha(0.5).start();
    showShades().then(Callback(this, [this] {
        unlockWindow();
        title->setAlpha(1);
        AnimHelper::showTop({title}, title->height());
        showAlphaArray({anim, description, checkBox}, 0.7);
        okButton->setVisible(true);
        showClip(*okButton);
    }));
}

}

#include "gui/windows/tutor/TutorItemClip.h"

#include "customDisplayObjects/ClipAnim.h"
#include "gui/windows/tutor/TutorWindow.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

TutorItemClip::TutorItemClip(TutorWindow& win) : SymbolRow("tutor_list"), win(win) {}

void TutorItemClip::onMade()
{
    // Lessons are drawn for the larger pages of the newer book.
    constexpr double ANIM_SCALE = 1 / 1.5;
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    tutor->setScale(ANIM_SCALE);
    win.addEventListener(TutorWindow::SELECT_TUTOR, Callback(this, &TutorItemClip::onSelectTutor));
}

void TutorItemClip::fill(Lesson& lesson)
{
    SpriteUtils::removeAllChilds(tutor.get());
    anim = tutor->addChild(lesson.getTutorAnim());
}

void TutorItemClip::onSelectTutor(Event& event)
{
    if (!anim)
        return;
    const bool isOpen = event.dataAs<Ref<Lesson>>().get() == data<Lesson>();
    tween(anim, 1).alpha(isOpen).start();
    auto* playing = dynamic_cast<ClipAnim*>(anim.get());
    if (playing && isOpen && !playing->isPlaying())
        playing->gotoAndPlay(ClipAnim::DEFAULT_ANIM);
    else if (playing && !isOpen)
        playing->stop();
}

}

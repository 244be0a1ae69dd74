#include "gui/windows/tutor/TutorBMItemClip.h"

#include "gui/windows/tutor/TutorWindow.h"
#include "otherutils/SpriteUtils.h"

namespace quenbrook {

TutorBMItemClip::TutorBMItemClip(TutorWindow& win) : SymbolRow("tutor_item_clip_old"), win(win) {}

void TutorBMItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(SIZE, SIZE);
    getContent().setHitDelta(Rectangle{0, 0, SIZE, SIZE});
    getContent().setOnClickCallback(Callback(this, [this] {
        if (auto* lesson = data<Lesson>())
            win.onBookmarkClick(*lesson);
    }));
}

void TutorBMItemClip::fill(Lesson& lesson)
{
    // They are drawn for the tiles of the newer book.
    constexpr double SCALE = 0.65;
    auto& icon = *part<Clip>("icon");
    icon.setScale(SCALE);
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(lesson.getTutorIcon());
}

}

#include "gui/windows/tutor/TutorRightItemClip.h"

#include "gui/windows/tutor/TutorWindow2.h"
#include "otherutils/SpriteUtils.h"

namespace quenbrook {

TutorRightItemClip::TutorRightItemClip(TutorWindow2& win) : SymbolRow("tutor_item_clip"), win(win) {}

void TutorRightItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    getContent().setHitDelta(Rectangle{0, 0, WIDTH, HEIGHT});
    getContent().setOnClickCallback(Callback(this, [this] {
        if (auto* lesson = data<Lesson>())
            win.onObjectClick(*lesson);
    }));
}

void TutorRightItemClip::fill(Lesson& lesson)
{
    auto& icon = *part<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(lesson.getTutorIcon());
    update();
}

void TutorRightItemClip::update()
{
    part("selecter")->setVisible(win.isSelected(data<Lesson>()));
}

}

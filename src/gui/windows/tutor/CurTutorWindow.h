#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "gui/windows/tutor/Lesson.h"

namespace quenbrook {

// One lesson, shown when its level begins.
class CurTutorWindow : public ShadeWindow {
public:
    static Ref<CurTutorWindow> of(Lesson& lesson, bool firstTutor = false);

    // In the check box players switch lessons off.
    CurTutorWindow(Lesson& lesson, bool needCheckBox);

    const Lesson& getLesson() const { return *curTutorObject; }

    std::string getClassName() const override { return "CurTutorWindow"; }

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    void drawCheckBox();

    Ref<Lesson> curTutorObject;
    bool needCheckBox;

    Ref<DisplayObject> back = part("back");
    Ref<Clip> title = part<Clip>("title");
    Ref<Clip> anim = part<Clip>("anim");
    Ref<ClipText> description = part<ClipText>("txt_desc");
    Ref<Clip> checkBox = part<Clip>("check_box");
    Ref<Clip> okButton = part<Clip>("btn_ok");
};

}

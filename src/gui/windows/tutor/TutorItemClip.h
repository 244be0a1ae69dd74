#pragma once

#include "gui/components/SymbolRow.h"
#include "gui/windows/tutor/Lesson.h"

namespace quenbrook {

class TutorWindow;

// A page of the older book. It plays while its lesson is open.
class TutorItemClip : public SymbolRow<Lesson> {
public:
    static constexpr double WIDTH = 560;
    static constexpr double HEIGHT = 437;

    explicit TutorItemClip(TutorWindow& win);

protected:
    void onMade() override;
    void fill(Lesson& lesson) override;

private:
    void onSelectTutor(Event& event);

    TutorWindow& win;
    Ref<Clip> tutor = part<Clip>("tutor");
    Ref<Clip> anim;
};

}

#pragma once

#include "gui/components/SymbolRow.h"
#include "gui/windows/tutor/Lesson.h"

namespace quenbrook {

class TutorWindow;

// An icon in the strip of the older book.
class TutorBMItemClip : public SymbolRow<Lesson> {
public:
    static constexpr double SIZE = 96;

    explicit TutorBMItemClip(TutorWindow& win);

protected:
    void onMade() override;
    void fill(Lesson& lesson) override;

private:
    TutorWindow& win;
};

}

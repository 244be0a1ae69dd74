#pragma once

#include "gui/components/SymbolRow.h"
#include "gui/windows/tutor/Lesson.h"

namespace quenbrook {

class TutorWindow2;

// A lesson in the column of the book.
class TutorRightItemClip : public SymbolRow<Lesson> {
public:
    static constexpr double WIDTH = 200;
    static constexpr double HEIGHT = 190;

    explicit TutorRightItemClip(TutorWindow2& win);

    // Marks the lesson that is open.
    void update();

protected:
    void onMade() override;
    void fill(Lesson& lesson) override;

private:
    TutorWindow2& win;
};

}

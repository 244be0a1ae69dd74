#include "gui/windows/tutor/LessonMarks.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double pieceScale = 0.75;

}

std::vector<Ref<Clip>> drawLessonMarks(const Clip& layout, const Callback<int>& onSelect)
{
    std::vector<Ref<Clip>> marks;
    while (auto* mark = layout.find<Clip>("bookmark_" + std::to_string(marks.size()))) {
        const int index = static_cast<int>(marks.size());
        mark->setOnClickCallback(Callback([onSelect, index] { onSelect(index); }));
        marks.emplace_back(mark);
    }
    auto add = [&](size_t index, const Ref<Clip>& icon, double scale) {
        if (index >= marks.size() || !icon)
            return;
        icon->setScale(scale);
        marks[index]->need<Clip>("icon").addChild(icon);
    };
    add(0, $animCache("gameobject_1", {}, "idle"), pieceScale);
    add(1, $animCache("gameobject_70", {}, "idle"), pieceScale);
    add(2, $clip("boost_column"), 1);
    return marks;
}

}

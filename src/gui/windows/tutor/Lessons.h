#pragma once

#include "gui/windows/tutor/Lesson.h"
#include "staticData/levels/Level.h"

#include <vector>

namespace quenbrook {

// All that the tutorial explains, as the bookmarks of its book order it: the board, special pieces, boosts,
// common modes, and the modes of guests. What the static data lacks has no lesson.
class Lessons {
public:
    using Group = std::vector<Ref<Lesson>>;

    Lessons();

    const std::vector<Group>& getTutorData() const { return groups; }
    // What a beginner is told first.
    Lesson& getFirst() const { return *groups.front().front(); }
    // Of what a level wants explained, or none.
    Lesson* find(const Level::TutorObject& object) const;

private:
    template <typename Test>
    Lesson* findIf(Test test) const;
    void addObjects(std::initializer_list<int> ids);
    void addBoosts();
    void addModes(std::initializer_list<int> ids);

    std::vector<Group> groups;
};

}

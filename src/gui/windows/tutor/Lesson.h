#pragma once

#include "platform/base/Ref.h"

#include <string>
#include <variant>

namespace quenbrook {

class Clip;
class Item;
class LevelObject;
class MapMode;

// Something that the tutorial explains: a kind of piece, a boost, a mode of the map, or a topic that has
// only its name.
class Lesson : public Counted {
public:
    using Subject = std::variant<Ref<LevelObject>, Ref<Item>, Ref<MapMode>, std::string>;

    // A mode may show what another lesson shows.
    explicit Lesson(Subject subject, Ref<Lesson> shown = nullptr);
    ~Lesson() override;

    const Subject& getSubject() const { return subject; }

    // Texts and animation are found by it.
    std::string getTutorName() const;
    std::string getTutorAnimName() const;

    std::string getTitle() const;
    std::string getText() const;
    // Its origin is the middle of a board.
    Ref<Clip> getTutorAnim() const;
    // For the tiles of the book.
    Ref<Clip> getTutorIcon() const;

private:
    template <typename T>
    T* about() const
    {
        const auto* found = std::get_if<Ref<T>>(&subject);
        return found ? found->get() : nullptr;
    }

    Subject subject;
    Ref<Lesson> shown;
};

}

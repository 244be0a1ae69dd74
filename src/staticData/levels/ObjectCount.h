#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Clip;

// A number of board objects, shown with an icon: a target of a level, a need of a task.
class ObjectCount : public Counted {
public:
    // Aliases of the level format are stored as the object they stand for.
    ObjectCount(int id, int count);

    int getId() const { return id; }
    int getCount() const { return count; }
    void setCount(int value) { count = value; }

    Ref<Clip> getIcon() const;
    Ref<Clip> getIconForRibbon() const;

private:
    int id;
    int count;
};

}

#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ObjectCount;

// One kind of piece that a level asks for: how many are still missing, or a tick.
class TargetItem : public Clip {
public:
    explicit TargetItem(ObjectCount& object);

    ObjectCount* getNeedObject() const { return object.get(); }
    void updateCount(int collected);
    // Where collected pieces fly to, in stage coordinates.
    Point getTargetPoint() const;

protected:
    ~TargetItem() override;

    void onMade() override;

private:
    Ref<ObjectCount> object;
    Ref<Clip> content;
};

}

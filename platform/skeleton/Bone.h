/*
 * Pairs a bone's name with pointers to slots that the armature owns.
 */
#pragma once

#include <string>
#include <vector>

namespace quenbrook {

class Slot;

struct Bone {
    std::string name;
    std::vector<Slot*> slots;
};

}

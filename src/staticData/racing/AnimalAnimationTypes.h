#pragma once

#include <string>

namespace quenbrook {

// Which figure shows a pet.
struct AnimalAnimationTypes {
    static constexpr int EARTH = 1;
    static constexpr int AIR = 2;
    static constexpr int FIRE = 3;
    static constexpr int WATER = 4;

    // Empty for any other pet.
    static std::string getAnimByPetId(int petId);
};

}

#pragma once

#include <cstdint>

namespace quenbrook {

// A counter that does not stand readable in memory, where cheats would look for it. It draws nothing from
// the game's chance, or every counted move would change the board.
class GuardedInt {
public:
    GuardedInt(int number = 0) { *this = number; }
    GuardedInt(const GuardedInt& other) : GuardedInt(int(other)) {}

    GuardedInt& operator=(int number)
    {
        mask = mask * 6364136223846793005u + reinterpret_cast<uintptr_t>(this) + 1;
        hidden = static_cast<uint32_t>(number) ^ static_cast<uint32_t>(mask >> 32);
        return *this;
    }
    GuardedInt& operator=(const GuardedInt& other) { return *this = int(other); }
    GuardedInt& operator+=(int number) { return *this = *this + number; }
    GuardedInt& operator-=(int number) { return *this = *this - number; }
    GuardedInt& operator++() { return *this += 1; }
    GuardedInt& operator--() { return *this -= 1; }

    operator int() const { return static_cast<int>(hidden ^ static_cast<uint32_t>(mask >> 32)); }

private:
    uint64_t mask = 0x9E3779B97F4A7C15u;
    uint32_t hidden = 0;
};

}

/*
 * Implements the plain piece, which picks itself and takes its id, colour, weight and state along
 * into a copy.
 */
#include "staticData/levels/LevelObject.h"

#include "staticData/levels/LevelObjectColor.h"

namespace quenbrook {

LevelObject::LevelObject(int id, int color, double probability) : id(id), color(color)
{
    // Goes through the setter so that a NaN weight becomes 0 here too.
    setProbability(probability);
}

bool LevelObject::equal(const LevelObject& other, bool checkState) const
{
    // Weights and bounds do not take part in the comparison.
    return id == other.id && color == other.color && (!checkState || state == other.state);
}

LevelObject* LevelObject::get(const LevelColors&, const Objects*, const GameFieldMatrix*)
{
    return this;
}

Ref<LevelObject> LevelObject::copy() const
{
    Ref<LevelObject> result = make<LevelObject>(id, color, probability);
    result->state = state;
    return result;
}

void LevelObject::setProbability(double value)
{
    probability = LevelObjectColor::checkedProbability(value);
}

}

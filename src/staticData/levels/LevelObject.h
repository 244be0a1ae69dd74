#pragma once

#include "platform/base/Ref.h"

#include <vector>

namespace quenbrook {

class GameFieldMatrix;
class LevelColors;

// What a level record names by a type code: a kind of piece with its colour and state. The registry's
// objects are shared; whoever needs a state or weight of its own takes a copy.
class LevelObject : public Counted {
public:
    using Objects = std::vector<Ref<LevelObject>>;

    LevelObject(int id, int color, double probability = 1);

    bool equal(const LevelObject& other, bool checkState) const;

    // The object that is to be placed: a group picks one of its members.
    virtual LevelObject* get(const LevelColors& colors, const Objects* excluded,
                             const GameFieldMatrix* board);
    virtual Ref<LevelObject> copy() const;
    // A group hands it on to its members.
    virtual void applyState(int value) { state = value; }

    int getId() const { return id; }
    int getColor() const { return color; }
    void setColor(int value) { color = value; }
    double getProbability() const { return probability; }
    void setProbability(double value);
    int getState() const { return state; }
    void setState(int value) { state = value; }
    // How many pieces of this id the weighted pick aims for; 0 for no bound.
    int getMin() const { return min; }
    void setMin(int value) { min = value; }
    int getMax() const { return max; }
    void setMax(int value) { max = value; }

private:
    int id;
    int color;
    double probability = 1;
    int state = 0;
    int min = 0;
    int max = 0;
};

}

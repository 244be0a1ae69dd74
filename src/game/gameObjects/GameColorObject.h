#pragma once

#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// A coloured piece. By itself it is a plain chip, whose type is its colour.
class GameColorObject : public GameObject {
public:
    explicit GameColorObject(int color);

    int getColor() const { return matchColor; }
    // With redraw the old art fades into the new.
    virtual void setColor(int value, bool needRedraw = true);
    bool isCanBeDestroyedByBomb(int) const override { return true; }

    // Wears the skin of the diamond offer.
    bool isDiamond() const { return diamond; }
    void setDiamond() { diamond = true; }
    // Cracked by a breaker.
    bool isBroken() const { return broken; }
    void setBroken(bool value) { broken = value; }
    void redrawBroken();

    Ref<Clip> getContent() override;
    std::string toString() const override;

protected:
    std::string getBaseAnimClassName() const;

private:
    bool diamond;
    bool broken = false;
    bool isBrokenContent = false;
};

}

#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Run.h"
#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

class Clip;
class Phenomen;

// The rules under which a place is played. Modes 1 to 6 are common and follow each other in a circle; the
// others come with a phenomenon.
class MapMode : public Counted {
public:
    static constexpr int FIRST = 1;
    static constexpr int LAST = 6;
    // The board stands upside down.
    static constexpr int ROTATED = 13;
    // Stands for the mode of any phenomenon where a wanted mode is asked for. The catalogue lacks it.
    static const PerRun<Ref<MapMode>> ALL_PHENOMS;

    MapMode(int id, const Value& record);
    ~MapMode() override;

    int getId() const { return id; }
    std::string getName() const;
    // The player level from which it can be drawn.
    int getLevel() const { return level; }
    // None for a common mode.
    Phenomen* getPhenomenon() const { return phenomenon.get(); }

    Ref<Clip> getCard(double scale = 1) const;
    Ref<Clip> getQuestIcon(double scale = 1) const;
    Ref<Clip> getIcon(double scale = 1) const;

    // Called while the static data is read
    void setPhenomen(Phenomen& value);

private:
    Ref<Clip> clip(const char* prefix, double scale) const;

    int id;
    int level;
    Weak<Phenomen> phenomenon;
};

}

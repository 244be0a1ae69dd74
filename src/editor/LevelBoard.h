#pragma once

#include "game/gameObjects/GameObjectFactory.h"
#include "platform/display/Sprite.h"

#include <map>

namespace quenbrook {

class Texture;

// A level as its record describes it, for the editor. Pictures stand for the pieces, which may be any of
// several.
class LevelBoard : public Sprite {
public:
    static constexpr double CELL = 64;

    explicit LevelBoard(Level& level);

protected:
    ~LevelBoard() override;

    void onMade() override;

private:
    void addCell(const LevelCell& cell);
    // About the middle of a cell.
    Ref<Sprite> getEditorMovie(const LevelObject& object);
    Ref<Sprite> groupMovie(const LevelObjectGroup& group);
    Ref<Texture> draw(const LevelObject& object) const;
    Ref<Clip> clipOf(const LevelObject& object) const;

    Ref<Level> level;
    GameObjectFactory factory;
    std::map<const LevelObject*, Ref<Texture>> cachedLevelObjects;
};

}

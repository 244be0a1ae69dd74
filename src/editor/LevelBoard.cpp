#include "editor/LevelBoard.h"

#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/gameObjects/GameObjectType.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Numbers.h"
#include "platform/display/Image.h"
#include "resources/EmbedResources.h"
#include "swfParser/Builders.h"

#include <cmath>

namespace quenbrook {

using Type = GameObjectType;

namespace {

// Of a piece's own art.
constexpr double PIECE = 128;

// They cover several cells.
bool isLarge(int id)
{
    return id == Type::BROWNIE_PLATE_MASTER || id == Type::BROWNIE_PLATE_RECT_MASTER ||
           id == Type::SPINNER_CLOCKWISE || id == Type::SPINNER_COUNTER_CLOCKWISE ||
           id == Type::BUCKET_MASTER;
}

// Else they would be coming in.
bool isAnimated(int id)
{
    return Type::isBomb9(id) || Type::isBombRow(id) || Type::isBombCol(id) || Type::isBombX(id) ||
           Type::isMonster(id) || Type::isRainbow(id);
}

Ref<Clip> pieOf(const char* parts)
{
    Ref<Clip> pie = $anim("gameobject_" + std::to_string(Type::COLOR_PIE_6), {}, "idle", false);
    Ref<Clip> label = pie->addChild($clip("timer_bomb_text"));
    auto& text = label->need<ClipText>("text");
    text.setColor(0);
    text.setShrinkingText(parts);
    label->setScale(2);
    const Point middle = text.getBounds(label.get()).center();
    label->setPivotX(middle.x);
    label->setPivotY(middle.y);
    return pie;
}

}

LevelBoard::LevelBoard(Level& level) : level(&level), factory(level, nullptr) {}

LevelBoard::~LevelBoard() = default;

void LevelBoard::onMade()
{
    Sprite::onMade();
    for (int y = 0; y < level->getHeight(); ++y)
        for (int x = 0; x < level->getWidth(); ++x)
            if (const LevelCell* cell = level->getCell(x, y); cell && cell->isPlaying())
                addCell(*cell);
}

void LevelBoard::addCell(const LevelCell& cell)
{
    const Point corner{cell.getX() * CELL, cell.getY() * CELL};
    const bool isFirst = (cell.getX() + cell.getY()) % 2 == 0;
    addChild(make<Image>(isFirst ? EmbedResources::IMAGE_CELL_1() : EmbedResources::IMAGE_CELL_2()))
        ->moveTo(corner);
    for (const LevelObject* object :
         {cell.getCellLevelObject(), cell.getLevelObject(), cell.getTopLevelObject()})
        if (object)
            addChild(getEditorMovie(*object))->moveTo(corner + Point{CELL / 2, CELL / 2});
}

Ref<Sprite> LevelBoard::getEditorMovie(const LevelObject& object)
{
    if (auto* group = dynamic_cast<const LevelObjectGroup*>(&object))
        return groupMovie(*group);
    Ref<Texture>& picture = cachedLevelObjects[&object];
    if (!picture)
        picture = draw(object);
    Ref<Sprite> movie = make<Sprite>();
    Ref<Image> image = movie->addChild(make<Image>(picture));
    image->setScale(CELL / picture->width());
    image->moveTo({-CELL / 2, -CELL / 2});
    return movie;
}

Ref<Sprite> LevelBoard::groupMovie(const LevelObjectGroup& group)
{
    Ref<Sprite> movie = make<Sprite>();
    const LevelObject::Objects& members = group.getObjects();
    const int columns = static_cast<int>(std::ceil(std::sqrt(members.size())));
    auto placeOf = [columns](int index) { return nearest((index + 0.5) * CELL / columns - CELL / 2); };
    for (int i = 0; i < static_cast<int>(members.size()); ++i) {
        Ref<Sprite> member = movie->addChild(getEditorMovie(*members[i]));
        member->setScale(1.0 / columns);
        member->moveTo({double(placeOf(i % columns)), double(placeOf(i / columns))});
    }
    return movie;
}

Ref<Texture> LevelBoard::draw(const LevelObject& object) const
{
    const double side = isLarge(object.getId()) ? 2 * PIECE : PIECE;
    Ref<Clip> clip = clipOf(object);
    return Texture::fromPixels(SpriteUtils::drawToBitmap(clip ? *clip : *make<Clip>(),
                                                         Rectangle{-PIECE / 2, -PIECE / 2, side, side}));
}

Ref<Clip> LevelBoard::clipOf(const LevelObject& object) const
{
    const int id = object.getId();
    const std::string name = "gameobject_" + std::to_string(id);
    switch (id) {
    case Type::COLOR_PIE_5:
        return pieOf("5");
    case Type::COLOR_PIE_6:
        return pieOf("6");
    case Type::BROWNIE_PLATE_SLAVE:
    case Type::FOG:
        return $anim(name, {}, "idle", false);
    case Type::BROWNIE_PLATE_RECT_MASTER:
        return $anim(name + "_12", {}, "idle", false);
    default:
        break;
    }
    Ref<GameObject> piece = factory.getGameObjectByLevelObject(object);
    piece->redraw();
    Ref<Clip> clip(piece->getContentClip());
    if (auto* anim = dynamic_cast<ClipAnim*>(clip.get()); anim && isAnimated(id))
        anim->gotoAndPlay("idle");
    return clip;
}

}

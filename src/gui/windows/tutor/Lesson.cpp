#include "gui/windows/tutor/Lesson.h"

#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipAnimCached.h"
#include "global/Season.h"
#include "localization/Localization.h"
#include "platform/skeleton/ArmatureData.h"
#include "staticData/items/Item.h"
#include "staticData/levels/LevelObject.h"
#include "staticData/levels/ObjectCount.h"
#include "staticData/mapMods/MapMode.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Animations have no longer names, but for those of pieces.
constexpr size_t LONGEST_ANIM_NAME = 19;

constexpr double ANIM_SCALE = 1.5;
constexpr double BOOST_ANIM_SCALE = 1.3 * ANIM_SCALE;

struct PieceIcon {
    int id;
    double scale;
    Point place = {};
    bool isStill = false;
};
// Those that are larger than a cell, or never rest.
constexpr PieceIcon pieceIcons[] = {
    {.id = 1011, .scale = 0.5},
    {.id = 1014, .scale = 0.5, .place = {-36, -40}, .isStill = true},
    {.id = 1020, .scale = 1, .isStill = true},
    {.id = 1004, .scale = 0.5, .place = {-36, -40}},
    {.id = 3003, .scale = 0.5, .place = {-36, -40}},
};

Ref<Clip> iconOfPiece(int id)
{
    Ref<Clip> icon = make<ObjectCount>(id, 1)->getIcon();
    const auto* special = std::ranges::find(pieceIcons, id, &PieceIcon::id);
    if (special == std::end(pieceIcons))
        return icon;
    icon->setScale(special->scale);
    icon->moveTo(special->place);
    if (auto* anim = dynamic_cast<ClipAnim*>(icon.get()); anim && special->isStill)
        anim->stop();
    return icon;
}

Ref<Clip> iconOfTopic(const std::string& name)
{
    if ($animData("icon_" + name))
        return $anim("icon_" + name, {}, "idle");
    Ref<Clip> icon;
    if (name == "tut_portal" && (icon = $animCache("portal_1", {}, "out")))
        icon->setY(60);
    else if (name == "tut_first_1")
        icon = $anim("gameobject_0", {}, "idle");
    return icon;
}

}

Lesson::Lesson(Subject subject, Ref<Lesson> shown) : subject(std::move(subject)), shown(std::move(shown)) {}

Lesson::~Lesson() = default;

std::string Lesson::getTutorName() const
{
    if (const auto* piece = about<LevelObject>())
        return Season::getTutorAnimName(piece->getId());
    if (const auto* boost = about<Item>())
        return "tut_" + boost->getModelId();
    if (const auto* mode = about<MapMode>())
        return "tut_map_mode_" + std::to_string(mode->getId());
    return std::get<std::string>(subject);
}

std::string Lesson::getTutorAnimName() const
{
    if (shown)
        return shown->getTutorAnimName();
    return about<LevelObject>() ? getTutorName() : getTutorName().substr(0, LONGEST_ANIM_NAME);
}

std::string Lesson::getTitle() const
{
    if (const auto* boost = about<Item>())
        return boost->getName();
    if (const auto* mode = about<MapMode>())
        return mode->getName();
    return $(getTutorName() + "_title");
}

std::string Lesson::getText() const
{
    const auto* boost = about<Item>();
    return boost ? boost->getDescription() : $(getTutorName());
}

Ref<Clip> Lesson::getTutorAnim() const
{
    Ref<Clip> anim = $anim(getTutorAnimName(), {}, ClipAnim::DEFAULT_ANIM, false);
    if (!anim)
        return make<Clip>();
    anim->setScale(about<Item>() ? BOOST_ANIM_SCALE : ANIM_SCALE);
    return anim;
}

Ref<Clip> Lesson::getTutorIcon() const
{
    constexpr double modeScale = 1.15;
    Ref<Clip> icon;
    if (const auto* piece = about<LevelObject>())
        icon = iconOfPiece(piece->getId());
    else if (const auto* boost = about<Item>())
        icon = boost->getIcon();
    else if (const auto* mode = about<MapMode>())
        icon = mode->getIcon(modeScale);
    else
        icon = iconOfTopic(getTutorName());
    return icon ? icon : make<Clip>();
}

}

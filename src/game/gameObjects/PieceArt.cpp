/*
 * Fetches animations by name and starts, stops or alters them as a piece needs. The pooled getters
 * go through playing, while laidOut builds a clip outside the pool, because showRest takes bones
 * out of it for good. Missing art passes through as null, so callers have to expect it.
 */
#include "game/gameObjects/PieceArt.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<ClipAnim> PieceArt::playing(const std::string& name, const std::string& label)
{
    return $animCache(name, {}, label);
}

Ref<ClipAnim> PieceArt::still(const std::string& name, const std::string& label)
{
    Ref<ClipAnim> clip = playing(name, label);
    if (clip)
        clip->stop();
    return clip;
}

Ref<ClipAnim> PieceArt::fromRandomFrame(const std::string& name, const std::string& label)
{
    Ref<ClipAnim> clip = playing(name, label);
    if (clip)
        clip->gotoRandomFrame();
    return clip;
}

Ref<ClipAnim> PieceArt::entering(const std::string& name)
{
    Ref<ClipAnim> clip = playing(name);
    if (clip)
        clip->playSequence({"in", "idle"});
    return clip;
}

Ref<ClipAnim> PieceArt::enteringOutOfStep(const std::string& name)
{
    Ref<ClipAnim> clip = playing(name);
    if (clip)
        clip->playSequence({"in", "idle"}, false, true);
    return clip;
}

Ref<ClipAnim> PieceArt::holding(Ref<ClipAnim> holder, const std::string& inner, const std::string& bone)
{
    if (!holder)
        return nullptr;
    // Without the inner picture the holder still comes back, with its own bone unchanged.
    if (Ref<ClipAnim> picture = $anim(inner, {}, "idle")) {
        picture->stop();
        holder->replaceBone(bone, picture);
    }
    return holder;
}

void PieceArt::showLevel(Clip* content, int from, int to)
{
    auto* clip = dynamic_cast<ClipAnim*>(content);
    if (!clip)
        return;
    // From 1 to 2 it plays st_1-2 and then st_2. With equal levels there is no way between them,
    // so it goes straight to the level.
    const std::string level = "st_" + std::to_string(to);
    if (from == to)
        clip->gotoAndPlay(level);
    else
        clip->playSequence({"st_" + std::to_string(from) + "-" + std::to_string(to), level});
}

Ref<ClipAnim> PieceArt::laidOut(const std::string& name)
{
    Ref<ClipAnim> clip = $anim(name);
    if (clip)
        clip->stop();
    return clip;
}

void PieceArt::showRest(Clip* content, int count, int maxCount)
{
    auto* clip = dynamic_cast<ClipAnim*>(content);
    // With a maximum of 5 and a count of 3 it empties obj_5 and obj_4. A count at or above the
    // maximum changes nothing.
    for (int number = maxCount; clip && number > count; --number) {
        const std::string bone = "obj_" + std::to_string(number);
        // The width test passes over bones that are missing or already show nothing, such as those
        // emptied by an earlier call.
        if (const DisplayObject* thing = clip->getBoneContent(bone); thing && thing->width() > 0)
            clip->replaceBone(bone, make<Sprite>());
    }
}

}

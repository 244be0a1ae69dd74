#pragma once

#include "customDisplayObjects/ClipAnim.h"

namespace quenbrook {

// Art of pieces, from the pool. None where there is no such animation.
struct PieceArt {
    static Ref<ClipAnim> playing(const std::string& name, const std::string& label = "idle");
    static Ref<ClipAnim> still(const std::string& name, const std::string& label = "idle");
    // Pieces of one kind don't move in step.
    static Ref<ClipAnim> fromRandomFrame(const std::string& name, const std::string& label = "idle");
    // Comes in once, then idles.
    static Ref<ClipAnim> entering(const std::string& name);
    static Ref<ClipAnim> enteringOutOfStep(const std::string& name);
    // The same with a still picture in place of a bone.
    static Ref<ClipAnim> holding(Ref<ClipAnim> holder, const std::string& inner,
                                 const std::string& bone = "object");

    // The way from one level of filling to the next, then the new level.
    static void showLevel(Clip* content, int from, int to);
    // Things laid out as bones "obj_1" and so on, which are taken away for good: not from the pool.
    static Ref<ClipAnim> laidOut(const std::string& name);
    // Those above the count are gone.
    static void showRest(Clip* content, int count, int maxCount);
};

}

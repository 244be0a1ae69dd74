#pragma once

#include "customDisplayObjects/ClipAnim.h"

namespace quenbrook {

// An animation clip that goes back to a pool instead of ending. Board pieces and effects are made of them.
class ClipAnimCached : public ClipAnim {
public:
    using ClipAnim::ClipAnim;

    // None, with a log line, when there is no such armature.
    static Ref<ClipAnimCached> getFromCache(const std::string& className, OnComplete onComplete = {},
                                            const std::string& currentAnim = DEFAULT_ANIM,
                                            bool needCache = true);

    // Puts it into the pool as if it were new: only callbacks of touches and the halt of `stop` stay.
    void dispose() override;

private:
    void reuse(OnComplete onComplete, const std::string& currentAnim);

    bool isCached = false;
};

}

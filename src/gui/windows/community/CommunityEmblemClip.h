#pragma once

#include "customDisplayObjects/Clip.h"
#include "userData/community/CommunitiesEmblem.h"

#include <optional>

namespace quenbrook {

class ClipLoader;

// A community's emblem, its origin in the middle: 224 x 240 at scale 1.
class CommunityEmblemClip : public Clip {
public:
    explicit CommunityEmblemClip(const CommunitiesEmblem& emblem, double scale = 1);
    ~CommunityEmblemClip() override;

    // Draws what has become different.
    void update(const CommunitiesEmblem& emblem);

protected:
    void onMade() override;

private:
    void drawBack(int id);
    void drawIcon(int id);

    CommunitiesEmblem emblem;
    Ref<Clip> content;
    Ref<ClipLoader> back;
    Ref<ClipLoader> icon;
};

}

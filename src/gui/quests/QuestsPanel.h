#pragma once

#include "customDisplayObjects/Clip.h"
#include <vector>

namespace quenbrook {

class QuestIcon;

// The column of quest icons. The play button leads to its first one.
class QuestsPanel : public Clip {
public:
    void onQuestUpdate();
    void onTimer();
    void show();
    void hide();
    void onStageResize();
    std::vector<Ref<QuestIcon>> getIcons() const;
};

}

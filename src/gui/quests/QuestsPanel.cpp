#include "gui/quests/QuestsPanel.h"

#include "gui/quests/QuestIcon.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

void QuestsPanel::onQuestUpdate()
{
    notBuiltYet("QuestsPanel.onQuestUpdate");
}

void QuestsPanel::onTimer()
{
    notBuiltYet("QuestsPanel.onTimer");
}

void QuestsPanel::show()
{
    notBuiltYet("QuestsPanel.show");
}

void QuestsPanel::hide()
{
    notBuiltYet("QuestsPanel.hide");
}

void QuestsPanel::onStageResize()
{
    notBuiltYet("QuestsPanel.onStageResize");
}

std::vector<Ref<QuestIcon>> QuestsPanel::getIcons() const
{
    notBuiltYet("QuestsPanel.getIcons");
    return {};
}

}

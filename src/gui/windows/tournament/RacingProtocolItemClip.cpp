#include "gui/windows/tournament/RacingProtocolItemClip.h"

#include "customDisplayObjects/ClipText.h"
#include "swfParser/Builders.h"
#include "userData/racing/RacingTask.h"

namespace quenbrook {

namespace {

constexpr double ICON_SCALE = 0.7;

}

RacingProtocolItemClip::RacingProtocolItemClip(int row, const RacingTask& task)
{
    const Ref<Clip> content = addChild($clip("finished_task_item"));
    content->need<ClipText>("txt_title").setShrinkingText(task.getTitle());
    content->need<ClipText>("txt_stars").setShrinkingText(std::to_string(task.getAward() + task.getBonus()));
    content->need<Clip>("icon").addChild(task.getIcon(ICON_SCALE));
    const int state = task.state();
    content->need("order_icon_time").setVisible(state == RacingTask::RUNNING);
    content->need("done").setVisible(state == RacingTask::COMPLETE);
    content->need("cancel").setVisible(state == RacingTask::REMOVED || state == RacingTask::FAILED);
    content->need("back").setVisible(row % 2 == 0);
}

}

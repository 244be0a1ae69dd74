/*
 * Opens the mode window and turns a choice made there into a changeMode call on the map.
 */
#include "controllers/ChangeModeController.h"

#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "otherutils/AnimHelper.h"

namespace quenbrook {

void ChangeModeController::showWindow(UserMap& userMap, MapMode* needMode, UserQuestTask* task,
                                      Callback<> onStartShow)
{
    // The Ref keeps the map alive while the window can still ask; a reply counts as success when
    // its `error` isn't set.
    auto change = [userMap = Ref(&userMap)](int type, const Callback<bool>& onReply) {
        userMap->changeMode(type,
                            Callback([onReply](const Value& reply) { onReply(!reply["error"].isSet()); }));
    };
    Ref<ChangeModeWindow2> window =
        ChangeModeWindow2::of(userMap, needMode, task, Callback(this, std::move(change)));
    AnimHelper::waitForStartShow(std::move(onStartShow), window.get());
}

}

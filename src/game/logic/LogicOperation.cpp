/*
 * Turns the result of a step into a short text.
 */
#include "game/logic/LogicOperation.h"

namespace quenbrook {

const char* toString(LogicOperationResult result)
{
    switch (result) {
    case LogicOperationResult::SUCCESS:
        return "success";
    case LogicOperationResult::FAIL:
        return "fail";
    case LogicOperationResult::NONE:
        // Leaves the switch for the return below, which also serves any value outside the enum.
        break;
    }
    return "none";
}

}

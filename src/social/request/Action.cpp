/*
 * Fills in an Action for each kind of target. Fields left out keep the struct's defaults, so named
 * actions are queued and numbered with one attempt, while URL targets take queueing, attempts and
 * fixed arguments from the flags.
 */
#include "social/request/Action.h"

namespace quenbrook {

Action Action::of(std::string name)
{
    return {.action = std::move(name), .needFixedArgs = true};
}

Action Action::ofSignatureOnly(std::string name)
{
    return {.action = std::move(name), .needOnlySignature = true};
}

Action Action::ofSubUrl(std::string path, ActionFlags flags)
{
    return {.sub = std::move(path),
            .queued = flags.queued,
            .attempts = flags.attempts,
            .needFixedArgs = flags.fixedArgs,
            .needSeq = flags.seq};
}

Action Action::ofGlobalUrl(std::string address, ActionFlags flags)
{
    return {.globalUrl = std::move(address),
            .queued = flags.queued,
            .attempts = flags.attempts,
            .needFixedArgs = flags.fixedArgs};
}

}

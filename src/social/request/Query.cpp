/*
 * Answers lookups in a request's variables and lists its GET ones as sorted text.
 */
#include "social/request/Query.h"

#include "platform/base/Text.h"

#include <algorithm>

namespace quenbrook {

Value Arguments::getParam(std::string_view name) const
{
    // GET wins when both sets hold the name.
    Value value = getArgs[name];
    return value.isPresent() ? value : postArgs[name];
}

// `attempts` is declared before `query`, so it is read before the parameter is moved from; 0 or
// less becomes 1.
QueryWrapper::QueryWrapper(Query query, OnReply onComplete, OnError onError)
    : attempts(std::max(1, query.action.attempts)),
      query(std::move(query)),
      completeListener(std::move(onComplete)),
      errorListener(std::move(onError))
{
}

std::string QueryWrapper::getArgsSort() const
{
    std::vector<std::string> names = getArgs().keys();
    std::ranges::sort(names, [](const auto& a, const auto& b) { return compareUnits(a, b) < 0; });
    for (std::string& name : names)
        name += "=" + escape(getArgs()[name].toText());
    return join(names, "&");
}

}

#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "social/SocialError.h"
#include "social/request/Action.h"

namespace quenbrook {

// What a caller sends along. Whoever sends the request writes into the same variables.
struct Arguments {
    explicit Arguments(Value get = Value::record(), Value post = Value::record())
        : getArgs(std::move(get)), postArgs(std::move(post))
    {
    }

    Value getParam(std::string_view name) const;

    Value getArgs;
    // Variables of a form, or bytes as they are.
    Value postArgs;
};

// A request to the game server.
struct Query {
    Action action;
    Arguments args = Arguments();
    // Milliseconds; 0 stands for everybody's.
    int idleTimeout = 0;
};

// An accepted request with those who wait for it.
class QueryWrapper : public Counted {
public:
    using OnReply = Callback<const Bytes&>;
    using OnError = Callback<const SocialError&, const QueryWrapper&>;

    QueryWrapper(Query query, OnReply onComplete, OnError onError);

    void onComplete(const Bytes& reply) const { completeListener(reply); }
    void onError(const SocialError& error) const { errorListener(error, *this); }
    bool hasCompleteListener() const { return bool(completeListener); }

    const Query& getQuery() const { return query; }
    const Action& action() const { return query.action; }
    const Value& getArgs() const { return query.args.getArgs; }
    // "a=1&b=2", sorted by name.
    std::string getArgsSort() const;

    int attempts;

private:
    Query query;
    OnReply completeListener;
    OnError errorListener;
};

}

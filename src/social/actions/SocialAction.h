#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "social/Profile.h"
#include "social/SocialError.h"

#include <functional>

namespace quenbrook {

// Something that the game asks of the platform it runs on. The class says what.
class SocialAction : public Counted {
public:
    explicit SocialAction(std::string name) : name(std::move(name)) {}
    virtual std::string toText() const { return "[SnAction] " + name; }

    // For logs only.
    const std::string name;
};

// What comes back: a person, a page of persons, or a record, flag or bytes.
struct SocialAnswer {
    Value value = {};
    Ref<Profile> profile = {};
    Profiles profiles = {};
};

// An action with those who wait for its answer. Their callbacks run while the application is in front.
class SocialActionWrapper : public Counted {
public:
    using OnComplete = Callback<const SocialAnswer&>;
    using OnError = Callback<const SocialError&>;

    SocialActionWrapper(Ref<SocialAction> action, OnComplete onComplete, OnError onError);

    void onComplete(SocialAnswer answer = {.value = Value::record()}) const;
    void onError(SocialError error) const;

    template <typename Action>
    const Action& actionAs() const
    {
        return dynamic_cast<const Action&>(*action);
    }

    const Ref<SocialAction> action;
    const OnComplete completeListener;
    const OnError errorListener;
};

// Which function of an adapter answers a class of actions.
struct SocialActionHandler {
    using Handler = Callback<const SocialActionWrapper&>;

    template <typename Action>
    static SocialActionHandler of(Handler handler)
    {
        return {[](const SocialAction& action) { return dynamic_cast<const Action*>(&action) != nullptr; },
                std::move(handler)};
    }

    std::function<bool(const SocialAction&)> matches;
    Handler handler;
};

}

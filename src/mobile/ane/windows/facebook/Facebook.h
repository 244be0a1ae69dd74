#pragma once

#include "mobile/ane/facebook/Facebook.h"

namespace quenbrook::windows {

// The same network for the build of a desktop's store. Its game server makes logins last.
class Facebook : public quenbrook::Facebook {
public:
    static Ref<Facebook> getInstance();

    void init(const std::string& appId, const std::string& longLivedTokenUrl, AneHandler success = {},
              AneHandler error = {});
    // The network asks for its usual permissions.
    void login(AneHandler success, AneHandler error, const std::vector<std::string>& = {}) override;
};

}

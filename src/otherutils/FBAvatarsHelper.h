#pragma once

#include "platform/base/Promise.h"
#include "platform/display/Texture.h"

#include <map>
#include <string>

namespace quenbrook {

// Pictures of a social network that only the page around the client can load.
class FBAvatarsHelper {
public:
    // With the page's launch parameters, of which "fb_avatar_js" switches it on.
    static void init(const std::map<std::string, std::string>& params);
    // None where the client has to load the picture itself.
    static Promise<Ref<Texture>> loadFlashImage(const std::string& url);
};

}

#pragma once

#include "mobile/ane/SocialAne.h"

namespace quenbrook {

class Facebook : public SocialAne {
public:
    static Ref<Facebook> getInstance();
};

}

#pragma once

#include "mobile/ane/SocialAne.h"

namespace quenbrook {

class Vkontakte : public SocialAne {
public:
    static Ref<Vkontakte> getInstance();
};

}

#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class NewsWindow2 : public CommonWindow {
public:
    static Ref<NewsWindow2> of();
};

}

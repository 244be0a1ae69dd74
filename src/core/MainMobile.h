#pragma once

#include "core/Main.h"

namespace quenbrook {

// The entry of the mobile builds: describes the build and picks the language.
class MainMobile : public Main {
public:
    explicit MainMobile(NativeStage& nativeStage);

protected:
    void onResize() override;
};

}

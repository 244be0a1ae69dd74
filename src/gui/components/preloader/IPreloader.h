#pragma once

#include "otherutils/IFinalizable.h"

#include <string>

namespace quenbrook {

// What the data loader tells the loading screen.
class IPreloader : public IFinalizable {
public:
    virtual void onProgress(int percent) = 0;
    // The account is known.
    virtual void refreshUid() = 0;

protected:
    ~IPreloader() = default;
};

}

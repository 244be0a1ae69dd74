#pragma once

#include "otherutils/IFinalizable.h"

#include <string>

namespace quenbrook {

// What the data loader tells the loading screen.
class IPreloader : public IFinalizable {
public:
    virtual void onProgress(int percent) = 0;
    // The language is known: the logo may show.
    virtual void updateLocale(const std::string& locale = {}, const std::string& network = {},
                              int clone = 0) = 0;
    // The account is known.
    virtual void refreshUid() = 0;

protected:
    ~IPreloader() = default;
};

}

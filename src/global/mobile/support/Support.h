#pragma once

#include "global/mobile/AbstractMobilePackage.h"

namespace quenbrook {

class SupportKRV;

// The way to the help desk, which opens over the game and knows the player already.
class Support : public AbstractMobilePackage {
public:
    Support();

    // Phones have it, once the server has told where it is.
    bool isSupported() const;
    void redirectToSupport();

    void onAppStart() override;

protected:
    ~Support() override;

private:
    Ref<SupportKRV> ane;
};

}

#pragma once

#include "global/dataLoader/DataLoader.h"

namespace quenbrook {

// Nine steps from a blank screen to a loaded game, each begun on a turn after the one before it has ended.
class DataLoaderMobile : public DataLoader {
public:
    // Drops a load that is still under way.
    void start() override;

private:
    class Load;

    Ref<Disposable> load;
};

}

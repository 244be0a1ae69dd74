#pragma once

#include "global/dataLoader/DataLoader.h"

namespace quenbrook {

class DataLoaderMobile : public DataLoader {
public:
    void start() override;
};

}

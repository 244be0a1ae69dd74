#pragma once

#include "gui/components/LootChest.h"

namespace quenbrook {

// The chest of a won level.
class WinChest : public LootChest {
public:
    // Which one, as the server counts them.
    explicit WinChest(int type);

    void appear();
    void open(int count);

protected:
    void onMade() override;

private:
    Ref<Clip> picture;
};

}

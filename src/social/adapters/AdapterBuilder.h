#pragma once

#include "social/adapters/IAdapter.h"

namespace quenbrook {

// Makes the adapter for the network that the launch parameters name.
class AdapterBuilder {
public:
    // Never calls back for an unknown network.
    static void createAdapter(Callback<IAdapter&> onReady, const Value& flashVars);
};

}

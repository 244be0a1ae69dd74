#include "social/adapters/AdapterBuilder.h"

#include "platform/base/Run.h"
#include "social/Log.h"
#include "social/adapters/MobileServerAdapter.h"

namespace quenbrook {

namespace {

// Nobody else holds an adapter before it is ready.
const PerRun<Ref<IAdapter>> newest;

}

void AdapterBuilder::createAdapter(Callback<IAdapter&> onReady, const Value& flashVars)
{
    std::string network = flashVars["sn"].text().value_or("");
    social::Log::write("SN from flashVars = " + network);
    social::Log::write("uid from flashVars = " + flashVars["uid"].toText());
    if (network == MobileServerAdapter::NAME)
        *newest = make<MobileServerAdapter>(std::move(onReady), flashVars);
    else
        social::Log::write("Wrong Social Network param in FlashVars");
}

}

#include "gui/windows/bank/PayInfoWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void PayInfoWindow::of(const Value&, bool, Callback<> onClose)
{
    notBuiltYet("PayInfoWindow.of", std::move(onClose));
}

void PayInfoWindow::ofDoubleReward(const ItemCounts& rewards)
{
    notBuiltYet("PayInfoWindow.ofDoubleReward");
}

}

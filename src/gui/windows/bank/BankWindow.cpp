#include "gui/windows/bank/BankWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

}

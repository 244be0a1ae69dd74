#include "userData/quests/UserQuest.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

}

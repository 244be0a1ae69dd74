#include "gui/components/TutorBlinds.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void TutorBlinds::show()
{
    notBuiltYet("TutorBlinds.show");
}

void TutorBlinds::hide()
{
    notBuiltYet("TutorBlinds.hide");
}

}

#include "global/dataLoader/DataLoaderMobile.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void DataLoaderMobile::start()
{
    notBuiltYet("DataLoaderMobile.start");
}

}

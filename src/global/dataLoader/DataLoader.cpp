#include "global/dataLoader/DataLoader.h"

#include "gui/components/preloader/IPreloader.h"

namespace quenbrook {

void DataLoader::onProgress(int percent)
{
    progress = percent;
    if (preloader)
        preloader->onProgress(percent);
}

}
